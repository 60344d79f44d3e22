#include "foundation/base/InfinityItem.h"

#include <algorithm>
#include <fmt/format.h>
#include <limits>

#include "foundation/base/DeviceClock.h"

namespace {

int Saturated(std::int64_t seconds) {
    using Limits = std::numeric_limits<int>;
    return static_cast<int>(std::clamp<std::int64_t>(seconds, Limits::min(), Limits::max()));
}

}  // namespace

InfinityItem::InfinityItem(std::string_view itemId)
    : itemId(itemId),
      persistentStartTime(fmt::format("InfinityItem_{}_StartTime", itemId)),
      persistentDurationTime(fmt::format("InfinityItem_{}_DurationTime", itemId)) {}

void InfinityItem::AddInfinityDuration(int durationInSecond) {
    if (persistentStartTime.Get() > NowTimeUnix()) BeginNow();
    if (IsAvailable()) {
        persistentDurationTime.Set(Saturated(std::int64_t(persistentDurationTime.Get()) + durationInSecond));
    } else {
        BeginNow();
        persistentDurationTime.Set(durationInSecond);
    }
}

void InfinityItem::BeginNow() const { persistentStartTime.Set(NowTimeUnix()); }

bool InfinityItem::IsAvailable() const { return NowTimeUnix() >= persistentStartTime.Get() && SecondsLeft() > 0; }

int InfinityItem::RemainingDuration() const { return Saturated(SecondsLeft()); }

std::int64_t InfinityItem::SecondsLeft() const { return persistentStartTime + persistentDurationTime - NowTimeUnix(); }
