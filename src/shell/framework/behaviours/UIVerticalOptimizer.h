#pragma once

#include "runtime/scene/Script.h"

// In a long list, only the children that can be seen through the node around it are active.
class UIVerticalOptimizer : public Script {
  protected:
    void Update() override;
};
