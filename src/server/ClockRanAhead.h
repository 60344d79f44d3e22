#pragma once

#include "foundation/base/DeviceClock.h"
#include "server/ITimeManager.h"

// Whether the device's clock was ahead when it gave this time, in Unix seconds. Only a server's time can tell: without
// it, today's clock may just as well be behind.
inline bool ClockRanAhead(std::int64_t storedTime) {
    if (storedTime <= NowTimeUnix() || !ServiceLocator::Has<ITimeManager>()) return false;
    const ITimeManager& time = ServerTime();
    return time.IsSurelySyncedWithServer() && storedTime > time.GetCurrentServerUnixTime();
}
