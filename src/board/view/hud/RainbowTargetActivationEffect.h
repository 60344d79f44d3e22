#pragma once

#include "foundation/platform/Base.h"
#include "runtime/motion/Particles.h"

// A beam of a rainbow. It flies to its target, hovers there, and bursts together with all others.
class RainbowTargetActivationEffect : public Base {
  public:
    void Setup(Vector3 targetPosition, Color trailColor);
    void ActivateHovering();
    void Explode();  // destroys itself when the burst is over

    void Describe(Fields& field) override;

  private:
    float movementSpeed = 0;  // units a second
    Ref<Particles> trailParticleSystem;
    Ref<Particles> hoveringParticleSystem;
    Ref<Particles> explosionParticle;
};
