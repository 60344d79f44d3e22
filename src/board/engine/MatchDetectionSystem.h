#pragma once

#include <vector>

#include "board/engine/GameplaySystem.h"

struct CreatedMatchesData;
class MatchingBoard;

// Finds all tiles that match, however they came together: runs of three and more in a row or a column, those that cross
// being one match. A match waits until none of its tiles is on the move or taken by another system.
class MatchDetectionSystem : public GameplaySystem {
  public:
    explicit MatchDetectionSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    using Squares = std::vector<int>;  // places on the matching board

    void FindRuns(int step);
    void PublishMatches();

    MatchingBoard& matchingBoard;
    CreatedMatchesData& createdMatchesData;
    std::vector<Squares> runs;
};
