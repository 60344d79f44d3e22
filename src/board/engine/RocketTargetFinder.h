#pragma once

#include <map>
#include <vector>

#include "board/model/CellStack.h"

class GameplayCondition;
class GameplayController;
class TargetFinder;

// Says where seeking rockets fly. The level has one, GameplayController::Shared<RocketTargetFinder>().
//
// Rules with a lower priority are used up first; those with the same one take turns by chance. Every level ends with
// beads (99) and empty squares (100). Table cloths are never chosen.
class RocketTargetFinder {
  public:
    explicit RocketTargetFinder(GameplayController& gameplayController);

    void AddTargetingData(int priority, const TargetFinder& targetFinder, const GameplayCondition& condition);

    // Distinct ones, fewer when the board has no more.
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
