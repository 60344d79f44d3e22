#pragma once

#include <map>
#include <vector>

#include "board/model/CellStack.h"

class GameplayCondition;
class GameplayController;
class TargetFinder;

// Chooses the squares to which seeking rockets fly. Each level has one:
// GameplayController::Shared<RocketTargetFinder>().
//
// Targets of rules with a lower priority number are used up first. Among rules with the same number, a random one is
// chosen for each rocket. Every level ends with the rules for beads (99) and for empty squares (100). Table cloths are
// never chosen.
class RocketTargetFinder {
  public:
    explicit RocketTargetFinder(GameplayController& gameplayController);

    void AddTargetingData(int priority, const TargetFinder& targetFinder, const GameplayCondition& condition);

    // Returns distinct squares, or fewer if the board does not have enough.
    std::vector<Ptr<CellStack>> FindTargets(int totalNeeded) const;

  private:
    struct RocketTargetingData {
        const TargetFinder& targetFinder;
        const GameplayCondition& condition;
    };

    std::vector<Ptr<CellStack>> CandidatesOf(const TargetFinder& targetFinder) const;

    GameplayController& gameplayController;
    std::map<int, std::vector<RocketTargetingData>> rocketTargetingDataBuckets;
};
