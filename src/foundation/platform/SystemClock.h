#pragma once

#include "foundation/base/DeviceClock.h"

class SystemClock : public DeviceClock {
  public:
    DateTime UtcNow() const override;
};
