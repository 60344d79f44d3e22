/*
 * Declares the port that moves views along the river and reports once, when movementDuration has
 * passed.
 */
#pragma once

#include "board/mechanics/RiverMovementSystem.h"
#include "foundation/platform/Base.h"

class RiverMovementPresentationHandlerImp : public Base, public RiverMovementPresentationHandler {
  public:
    void MoveRiverCells(const std::vector<Ptr<RiverCell>>& riverCells, Delegate<> onCompleted) override;
    void Describe(Fields& field) override;

  private:
    float movementDuration = 0;
};
