#pragma once

#include "foundation/base/DeviceClock.h"
#include "server/ITimeManager.h"

// Whether the device's clock ran ahead when it gave this time, in Unix seconds, as the present. Only a server can tell:
// where none has done so, the clock of today may as well be behind.
inline bool ClockRanAhead(std::int64_t storedTime) {
    if (storedTime <= NowTimeUnix() || !ServiceLocator::Has<ITimeManager>()) return false;
    const ITimeManager& time = ServiceLocator::Find<ITimeManager>();
    return time.IsTimeSyncedWithServer() && storedTime > time.GetCurrentServerUnixTime();
}
