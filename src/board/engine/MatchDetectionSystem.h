#pragma once

#include <span>
#include <vector>

#include "board/engine/GameplaySystem.h"

struct BoardActivity;
struct CreatedMatchesData;
class MatchingBoard;

// Finds all matching tiles, whether a move or gravity brought them together. A match is a run of three or more in a row
// or a column, and runs that cross form one match. A match waits while any of its tiles is moving or locked by another
// system.
class MatchDetectionSystem : public GameplaySystem {
  public:
    explicit MatchDetectionSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    struct Run {
        int first;  // place on the matching board
        int step;   // from one tile of the run to the next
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
