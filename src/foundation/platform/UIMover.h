#pragma once

#include "foundation/platform/Base.h"
#include "runtime/motion/Curve.h"
#include "runtime/motion/Tween.h"

// Moves its node to wherever it is sent, always in the same time.
class UIMover : public Base {
  public:
    void SetDestination(Vector3 anchoredPosition);
    void Setup(Vector3 anchoredPosition);  // places it there at once

    void Describe(Fields& field) override;

  private:
    float totalTime = 1;
    Curve movement = Curve::Smooth();  // the share of the way that is done, over a time from 0 to 1
    Tween move;
};
