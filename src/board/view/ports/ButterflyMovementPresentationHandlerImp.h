/*
 * Adapts the butterfly movement interface to ClimberPort, so Move only has to pass its groups and
 * delegates on to Climb.
 */
#pragma once

#include "board/mechanics/ButterflyBoardMovementSystem.h"
#include "board/view/ports/ClimberPort.h"

class ButterflyMovementPresentationHandlerImp : public ClimberPort, public ButterflyMovementPresentationHandler {
  public:
    void Move(const std::vector<MovementGroup>& movementGroups, Delegate<const MovementGroup&> onMoveCompleted,
              Delegate<> onCompleted) override {
        Climb(movementGroups, std::move(onMoveCompleted), std::move(onCompleted));
    }
};
