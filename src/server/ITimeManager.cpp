#include "server/ITimeManager.h"

#include "foundation/base/DeviceClock.h"

std::int64_t ITimeManager::GetCurrentServerUnixTime() const { return NowTimeUnix() + ServerTimeDifference(); }
