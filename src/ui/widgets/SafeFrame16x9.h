#pragma once

#include "foundation/platform/Base.h"

// Fills its parent, and on screens wider than 16:9 leaves a margin at both sides: there are cameras and round corners.
class SafeFrame16x9 : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void OnEnabled() override;
    void OnSizeChanged() override;

  private:
    void UpdateSafeFrame();

    float safeInset = 55;  // of each margin, on a screen that is 630 units high
};
