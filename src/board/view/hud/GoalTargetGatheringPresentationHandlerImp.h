#pragma once

#include "board/engine/GoalTargetGatheringDestructionHandler.h"
#include "board/view/hud/GoalsPresentationController.h"
#include "board/view/ports/CurvedMovementInfo.h"

// Sends the pieces that the level's goals ask for to their counters. Heavy ones stay where they are, and only the
// counter flashes.
class GoalTargetGatheringPresentationHandlerImp : public Base, public GoalTargetGatheringPresentationHandler {
  public:
    void GatherOnDestruction(Tile& tile, Delegate<> onTileDestroyed) override;
    void GatherOnDestruction(Cell& cell) override;

    // For pieces that give something away and stay: a slice, a letter, a firefly. Returns the counter that it will fly
    // to, which waits for it from now on, or nothing when no goal needs it any more.
    Ptr<GoalPresenter> Expect(const GoalObject& object);
    // Lets a copy of the view fly to that counter, in an arc that begins with the given force.
    Node& SendCopy(GoalPresenter& goal, const Node& view, Vector3 initialForce, Delegate<> onReached = {});

    // Whether a goal still counts hits on this tile. Fireflies and slices, for example, leave one by one.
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
