#pragma once

#include "foundation/platform/Base.h"
#include "runtime/motion/Tween.h"

// A rocket that finds its target by itself. It starts in the direction in which it points, and comes down from above.
class SeekingRocketPresenter : public Base {
  public:
    // The rocket is already gone when `onReached` is called.
    void Move(Vector3 targetPosition, UnitsPerSecond movementSpeed, Delegate<> onReached);

    void Describe(Fields& field) override;

  private:
    float initialForce = 0;  // how far it flies before it bends
};
