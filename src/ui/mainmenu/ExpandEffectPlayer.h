#pragma once

#include "foundation/platform/Base.h"
#include "runtime/motion/Tween.h"

// Moves things at the edges of its node into the screen and out of it, by making the node smaller and larger. At first
// they are all outside.
class ExpandEffectPlayer : public Base {
  public:
    void PlayShowEffect() { ResizeBy(0); }
    void PlayHideEffect() { ResizeBy(targetOffset); }

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    void ResizeBy(float offset);

    float targetOffset = 0;  // how much larger it gets, in both directions
    float duration = 0.25f;
    Vector2 initialSizeDelta;
    Tween inProgressEffect;
};
