#pragma once

#include <span>
#include <vector>

#include "board/engine/GameplaySystem.h"

struct BoardActivity;
struct CreatedMatchesData;
class MatchingBoard;

// Finds all tiles that match, however they came together: runs of three and more in a row or a column, those that cross
// being one match. A match waits until none of its tiles is on the move or taken by another system.
class MatchDetectionSystem : public GameplaySystem {
  public:
    explicit MatchDetectionSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    struct Run {
        int first;  // place on the matching board
        int step;   // from one to the next
        int length;

        bool Crosses(const Run& other) const;
    };

    bool HasRun(int step) const;
    void FindRuns(int step);
    void Publish(std::span<const Run> crossingRuns);

    MatchingBoard& matchingBoard;
    CreatedMatchesData& createdMatchesData;
    std::uint32_t searchedRevision;
    std::vector<Run> runs;
};
