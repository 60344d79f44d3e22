#pragma once

#include "board/engine/GoalTargetGatheringDestructionHandler.h"
#include "board/view/hud/GoalsPresentationController.h"
#include "board/view/ports/CurvedMovementInfo.h"

// Sends what the level's goals ask for to their counters. Heavy things stay where they are, and only the counter
// flashes.
class GoalTargetGatheringPresentationHandlerImp : public Base, public GoalTargetGatheringPresentationHandler {
  public:
    void GatherOnDestruction(Tile& tile, Delegate<> onTileDestroyed) override;
    void GatherOnDestruction(Cell& cell) override;

    // For pieces that give something away and stay: a slice, a letter, a firefly. A copy of the view leaves in an arc
    // that begins with the given force; the counter lowers its number when it arrives.
    void SendCopy(const GoalObject& object, const Node& view, Vector3 initialForce);

    void Describe(Fields& field) override;

  private:
    void MoveToGoal(const GoalObject& object, Node& view, Delegate<> onReached);
    void Arrive(GoalPresenter& goal);

    CurvedMovementInfo targetToGoalMovementInfo;
    Ref<Node> effectContainer;
    Ref<GoalsPresentationController> goalsPresentationController;
};
