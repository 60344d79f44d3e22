/*
 * Declares the port that passes a new direction to the presenters of the compasses.
 */
#pragma once

#include "board/mechanics/CompassRotationSystem.h"
#include "foundation/platform/Base.h"

class CompassPresentHandlerImp : public Base, public CompassPresentationPort {
  public:
    void Rotate(const Compasses& allCompassBoard, Direction currentDirection) override;
};
