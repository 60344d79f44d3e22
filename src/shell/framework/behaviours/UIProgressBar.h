#pragma once

#include <optional>

#include "foundation/platform/Base.h"

// A bar that grows with the share that is done. Its first width stands for the whole.
class UIProgressBar : public Base {
  public:
    void Setup();  // takes the current width as the full one
    void Set(float value, float maxValue);

  protected:
    void Start() override;

  private:
    std::optional<float> initwidth;
};
