#pragma once

#include "foundation/platform/Base.h"
#include "runtime/motion/Tween.h"

// A rocket that finds its target by itself. It starts the way it looks, and comes down from above.
class SeekingRocketPresenter : public Base {
  public:
    // It is gone by the time it tells.
    void Move(Vector3 targetPosition, UnitsPerSecond movementSpeed, Delegate<> onReached);

    void Describe(Fields& field) override;

  private:
    float initialForce = 0;  // how far it flies before it bends
};
