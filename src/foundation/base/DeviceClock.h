#pragma once

#include <cstdint>

#include "foundation/base/ServiceLocator.h"
#include "kit/DateTime.h"

// The time that the device shows. For the server's time, ask the TimeManager.
class DeviceClock : public virtual Service {
  public:
    virtual DateTime UtcNow() const = 0;
};

inline DateTime UtcNow() { return ServiceLocator::Find<DeviceClock>().UtcNow(); }
inline std::int64_t NowTimeUnix() { return UtcNow().UnixSeconds(); }
