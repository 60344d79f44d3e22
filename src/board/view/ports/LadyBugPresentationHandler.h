/*
 * Shows ladybugs on the board as one implementation of the ladybug mechanic's port. Group movement
 * is not done here: Move hands its groups and both callbacks to Climb, inherited from ClimberPort.
 * Placing a new ladybug on a cell stack and removing ladybugs are separate operations, each with a
 * single completion callback.
 */
#pragma once

#include "board/mechanics/LadyBugGenerationSystem.h"
#include "board/view/ports/ClimberPort.h"
#include "board/view/ports/CurvedMovementInfo.h"

class LadyBugElementPresenter;

class LadyBugPresentationHandler : public ClimberPort, public LadyBugPresentationHandlerPort {
  public:
    /* Both delegates are passed by value and then moved into Climb, so this object keeps no copy
       of them once the call is made. */
    void Move(const std::vector<MovementGroup>& movementGroups, Delegate<const MovementGroup&> onMoveCompleted,
              Delegate<> onCompleted) override {
        Climb(movementGroups, std::move(onMoveCompleted), std::move(onCompleted));
    }
    void MoveToBoard(const Type& tileTypeToMove, CellStack& target, Delegate<> onPlacedAction) override;
    void RemoveLadyBugs(const std::vector<Ptr<LadyBug>>& ladyBugs, Delegate<> onRemoveCompleted) override;
    void Describe(Fields& field) override;

  private:
    Ref<Node> effectTarget;
    CurvedMovementInfo movementInfo;
    Ref<LadyBugElementPresenter> ladyBugElementPresenter;
};
