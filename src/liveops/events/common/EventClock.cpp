#include "liveops/events/common/EventClock.h"

#include <algorithm>
#include <utility>

#include "foundation/base/TimeScheduler.h"
#include "server/ITimeManager.h"

namespace {

constexpr std::int64_t DayLength = 24 * 3600;

}  // namespace

EventClock::EventClock(std::string_view offsetKey, std::int64_t originTime, std::int64_t endOfPlay, Callbacks callbacks)
    : offset(offsetKey),
      originTime(originTime),
      endOfPlay(endOfPlay),
      callbacks(std::move(callbacks)),
      lastDay(Day()),
      wasOver(PlayLeft() == TimeSpan()) {
    Tick();
}

std::int64_t EventClock::Now() const { return ServerTime().GetCurrentServerUnixTime() + offset.Get(); }

int EventClock::Day(std::int64_t time) const {
    const std::int64_t passed = time - originTime;
    return passed > 0 ? static_cast<int>(passed / DayLength) : -1;
}

TimeSpan EventClock::Left(std::int64_t time) const {
    return std::max(DateTime::FromUnixSeconds(time) - ServerTime().GetCurrentServerUTCTime(), TimeSpan());
}

void EventClock::Tick() {
    ServiceLocator::Find<TimeScheduler>().Schedule(1, {*this, &EventClock::Tick});
    const int day = Day();
    const bool isOver = PlayLeft() == TimeSpan();
    const bool isNewDay = std::exchange(lastDay, day) != day;
    const bool hasEnded = !std::exchange(wasOver, isOver) && isOver;
    if (isNewDay) callbacks.newDay();
    if (hasEnded) callbacks.playOver();
}
