#include "economy/dailyreward/DailyRewardDayStreakHandler.h"

#include "foundation/base/DeviceClock.h"
#include "server/ITimeManager.h"

namespace {

using std::chrono::sys_days;

int DayOfYear(DateTime time) {
    const std::chrono::year_month_day date = time.Date();
    return static_cast<int>((sys_days(date) - sys_days(date.year() / 1 / 1)).count());
}

// After a clock was set back by a year, the days that were already counted do not count again.
bool IsLaterDay(DateTime time, DateTime last) {
    return last.Date().year() < time.Date().year() || DayOfYear(time) > DayOfYear(last);
}

bool IsNextDay(DateTime time, DateTime last) {
    return sys_days(time.Date()) == sys_days(last.Date()) + std::chrono::days(1);
}

}  // namespace

// Without the server's time, the device's clock may still be as wrong as on the last day, or it may have been set right
// since. The earlier of the two possible times counts, unless its day is already over. But if the corrected time is on
// the day after the last one, that time counts: a clock that is still a day behind shows the last day once more.
DateTime DailyRewardDayStreakHandler::Now() const {
    const ITimeManager& time = ServerTime();
    const DateTime now = time.GetCurrentLocalTimeTime();
    if (time.IsTimeSyncedWithServer() || time.ServerTimeDifference() != 0) return now;
    const DateTime corrected = now + std::chrono::seconds(secondsBehind.Get());
    const DateTime last = lastLoginDate.Get();
    const auto isOver = [last](DateTime time) { return time.Date() < last.Date(); };
    const bool isEarlier = now < corrected && !isOver(now) && !IsNextDay(corrected, last);
    return isOver(corrected) || isEarlier ? now : corrected;
}

// If the clock ran ahead, the last counted day lies in the future. Days count again from tomorrow on, but not today, as
// today's clock may also be the wrong one. A difference of up to 26 hours may come from a journey to another time zone,
// which brings no day twice.
bool DailyRewardDayStreakHandler::IsADayPassed() const {
    constexpr std::chrono::hours FarthestZones(26);
    const DateTime now = Now(), last = lastLoginDate.Get();
    const auto isSetBack = [&] {
        return now < last && clockSetBackOn.Get() != DateTime() && clockSetBackOn.Get() <= now;
    };
    if (last - now > FarthestZones && !isSetBack()) clockSetBackOn.Set(now);
    if (now < last && !isSetBack()) return false;
    if (IsLaterDay(now, last)) return true;
    if (!isSetBack() || !IsLaterDay(now, clockSetBackOn.Get())) return false;
    lastLoginDate.Set(clockSetBackOn.Get());
    return true;
}

void DailyRewardDayStreakHandler::CountDay() const {
    const DateTime now = Now();
    totalLoginDayNumber.Set(TotalLoginDayNumber() + 1);
    continuouslyLoginDayNumber.Set(IsNextDay(now, lastLoginDate.Get()) ? ContinuouslyLoginDayNumber() + 1 : 1);
    lastLoginDate.Set(now);
    secondsBehind.Set((now - UtcNow().ToLocal()) / std::chrono::seconds(1));
    clockSetBackOn.Set({});
}

void DailyRewardDayStreakHandler::Debug_PassOneDay() const {
    totalLoginDayNumber.Set(TotalLoginDayNumber() + 1);
    continuouslyLoginDayNumber.Set(ContinuouslyLoginDayNumber() + 1);
    lastLoginDate.Set(Now());
}

void DailyRewardDayStreakHandler::Debug_Restart() const {
    totalLoginDayNumber.Set(0);
    continuouslyLoginDayNumber.Set(0);
}
