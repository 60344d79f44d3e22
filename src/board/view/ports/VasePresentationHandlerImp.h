/*
 * Declares the handler that shows a vase using up a flower.
 */
#pragma once

#include "board/mechanics/VaseSystem.h"
#include "foundation/platform/Base.h"

class VasePresentationHandlerImp : public Base, public VasePresentationHandler {
  public:
    void OnFlowerConsumed(Vase& vase, VaseFlower& consumedFlower) override;
};
