#pragma once

#include "foundation/platform/Base.h"
#include "kit/Delegate.h"
#include "runtime/motion/Particles.h"

// Carries moves from the board to their counter. It destroys itself when its trail has faded.
class ExtraMoveFlowEffect : public Base {
  public:
    void Play(Vector3 from, Vector3 to, Delegate<> onReached);

    void Describe(Fields& field) override;

  private:
    Ref<Particles> effectParticelSystem;
    float movementSpeed = 0;  // units a second
    float startDelay = 0;     // seconds
    float destructionDelay = 0;
};
