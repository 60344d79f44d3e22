#pragma once

#include "foundation/platform/Base.h"
#include "runtime/motion/Tween.h"

// Moves what hangs at the edges of its node out of the screen, by making the node larger, and back.
class ExpandEffectPlayer : public Base {
  public:
    void PlayShowEffect() { ResizeBy(0); }
    void PlayHideEffect() { ResizeBy(targetOffset); }

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override { initialSizeDelta = GetNode().SizeDelta(); }

  private:
    void ResizeBy(float offset);

    float targetOffset = 0;  // how much larger it gets, in both directions
    float duration = 0.25f;
    Vector2 initialSizeDelta;
    Tween inProgressEffect;
};
