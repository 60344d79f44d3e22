/*
 * Declares the view side of blankets and stitch boxes, whose destruction is spread over time by a
 * delay set through `Describe`. Both report back through delegates, so the rules can go on at the
 * right moment.
 */
#pragma once

#include "board/mechanics/BlanketSystem.h"
#include "board/mechanics/StitchBoxSystem.h"
#include "foundation/platform/Base.h"

// What goes together, because it is sewn together.

class BlanketPresentationHandlerImp : public Base, public BlanketPresentationHandler {
  public:
    void PlayRopeHitAnimation(Blanket& blanket, BlanketRopeDirection hitDirection, Delegate<> onCompleted) override;
    void Destroy(const Rows& blankets, Delegate<> onAnimationCompleted) override;
    void Describe(Fields& field) override;

  private:
    void DestroyFrom(std::size_t row, const Rows& blankets, const Delegate<>& onAnimationCompleted);

    float destroyDelay = 0;  // seconds for each row
};

class StitchBoxPresentationHandlerImp : public Base, public StitchBoxPresentationHandler {
  public:
    // Takes two delegates because the wait for the next box and this box's own animation end
    // independently.
    void Destroy(StitchBox& stitchBox, Delegate<> onWaitingCompleted, Delegate<> onAnimationCompleted) override;
    void Describe(Fields& field) override;

  private:
    float destroyDelay = 0;  // until the next one goes
};
