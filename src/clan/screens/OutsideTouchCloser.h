#pragma once

#include "foundation/platform/Base.h"

namespace Clan {

// Hides its node as soon as anything else is touched.
class OutsideTouchCloser : public Base {
  protected:
    void Update() override;
};

}  // namespace Clan
