#include "foundation/platform/SystemClock.h"

DateTime SystemClock::UtcNow() const {
    const auto sinceEpoch = std::chrono::system_clock::now().time_since_epoch();
    return DateTime::FromUnixSeconds(0) + std::chrono::floor<TimeSpan>(sinceEpoch);
}
