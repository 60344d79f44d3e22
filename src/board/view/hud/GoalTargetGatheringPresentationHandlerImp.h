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

    // For pieces that give something away and stay: a slice, a letter, a firefly. The counter that it will fly to waits
    // for it from now on; absent when no goal counts it any more.
    Ptr<GoalPresenter> Expect(const GoalObject& object);
    // Leaves for that counter, in an arc that begins with the given force.
    Node& SendCopy(GoalPresenter& goal, const Node& view, Vector3 initialForce, Delegate<> onReached = {});

    // Whose hits a goal still counts: fireflies and slices leave one by one.
    bool IsHitBasedGoalTarget(const Tile& tile) const;
    void HandleHitBasedTarget(const Tile& tile);

    void Describe(Fields& field) override;

  private:
    void MoveToGoal(const GoalObject& object, Node& view, Delegate<> onReached);
    void Arrive(GoalPresenter& goal);

    CurvedMovementInfo targetToGoalMovementInfo;
    Ref<Node> effectContainer;
    Ref<Node> fireflyPresenter;
    Ref<GoalsPresentationController> goalsPresentationController;
};
