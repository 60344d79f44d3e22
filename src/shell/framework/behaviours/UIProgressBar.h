#pragma once

#include <optional>

#include "foundation/platform/Base.h"

// A bar whose width is the share that is done of its first width.
class UIProgressBar : public Base {
  public:
    void Setup();  // takes the current width as the full one
    void Set(float value, float maxValue);

  protected:
    void Start() override;

  private:
    std::optional<float> initwidth;
};
