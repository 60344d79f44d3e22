#pragma once

#include <optional>

#include "foundation/platform/Base.h"

// Is as wide as the share that is done of its first width.
class UIProgressBar : public Base {
  public:
    void Setup();  // takes the width that it has now for the full one
    void Set(float value, float maxValue);

  protected:
    void Start() override;

  private:
    std::optional<float> initwidth;
};
