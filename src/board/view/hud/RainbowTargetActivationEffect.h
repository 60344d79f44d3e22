#pragma once

#include "foundation/platform/Base.h"
#include "runtime/motion/Particles.h"

// A ray of a rainbow: flies to its target, hovers there, and bursts with all others.
class RainbowTargetActivationEffect : public Base {
  public:
    void Setup(Vector3 targetPosition, Color trailColor);
    void ActivateHovering();
    void Explode();  // and is gone when the burst is over

    void Describe(Fields& field) override;

  private:
    float movementSpeed = 0;  // units a second
    Ref<Particles> trailParticleSystem;
    Ref<Particles> hoveringParticleSystem;
    Ref<Particles> explosionParticle;
};
