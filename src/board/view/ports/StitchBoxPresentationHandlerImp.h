/*
 * Declares the handler that plays a stitch box's destruction, with a delay between boxes that is
 * set through `Describe`.
 */
#pragma once

#include "board/mechanics/StitchBoxSystem.h"
#include "foundation/platform/Base.h"

class StitchBoxPresentationHandlerImp : public Base, public StitchBoxPresentationHandler {
  public:
    void Destroy(StitchBox& stitchBox, Delegate<> onWaitingCompleted, Delegate<> onAnimationCompleted) override;
    void Describe(Fields& field) override;

  private:
    float destroyDelay = 0;  // until the next one goes
};
