#include "board/engine/GoalTargetGatheringDestructionHandler.h"

#include "board/engine/GoalTracker.h"
#include "board/engine/LevelStoppingSystem.h"
#include "board/model/Cell.h"
#include "board/model/Tile.h"

GoalTargetGatheringDestructionHandler::GoalTargetGatheringDestructionHandler(GameplayController& gameplayController)
    : gameplayController(gameplayController),
      presentationHandler(gameplayController.GetPresentationHandler<GoalTargetGatheringPresentationHandler>()) {}

void GoalTargetGatheringDestructionHandler::Initialize() {
    if (const Ptr<LevelStoppingSystem> levelStoppingSystem = gameplayController.GetSystem<LevelStoppingSystem>())
        for (GoalTracker* tracker : levelStoppingSystem->AllGoals()) goals.push_back({tracker});
}

void GoalTargetGatheringDestructionHandler::Clear() {
    for (Goal& goal : goals) goal.pending = 0;
}

bool GoalTargetGatheringDestructionHandler::TryTake(Tile& tile, const Delegate<>& onLeft) {
    if (!TryAssignToGoal(As<GoalObject>(tile))) return false;
    presentationHandler->GatherOnDestruction(tile, onLeft);
    return true;
}

bool GoalTargetGatheringDestructionHandler::TryTakeCell(Cell& cell) {
    if (!TryAssignToGoal(As<GoalObject>(cell))) return false;
    presentationHandler->GatherOnDestruction(cell);
    return true;
}

bool GoalTargetGatheringDestructionHandler::TryAssignToGoal(Ptr<GoalObject> object) {
    if (!object) return false;
    for (Goal& goal : goals)
        if (goal.tracker->goalType.Includes(*object)) return goal.tracker->RemainingAmount() > goal.pending++;
    return false;
}
