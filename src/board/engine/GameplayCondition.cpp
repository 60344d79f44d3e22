#include "board/engine/GameplayCondition.h"

#include <algorithm>

#include "board/engine/GameplayController.h"
#include "board/engine/GoalTracker.h"
#include "board/engine/LevelStoppingSystem.h"

bool GoalNotReachedGameplayCondition::IsSatisfied(const GameplayController& gameplayController) const {
    return std::ranges::none_of(
        gameplayController.GetSystem<LevelStoppingSystem>()->AllGoals(),
        [this](const GoalTracker* tracker) { return tracker->goalType.Is(goalTarget) && tracker->IsGoalReached(); });
}
