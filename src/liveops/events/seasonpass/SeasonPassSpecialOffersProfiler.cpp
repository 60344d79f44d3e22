/*
 * Works out from the stored start and the device's local time which cycle is running, which group
 * it sells and how long that sale lasts. Nothing but the start is written here, and it must be set
 * by StartOnce before the other answers mean anything.
 */
#include "liveops/events/seasonpass/SeasonPassSpecialOffersProfiler.h"

#include "foundation/base/DeviceClock.h"
#include "server/ClockRanAhead.h"

namespace SeasonPass {

DateTime SeasonPassSpecialOffersProfiler::Now() { return UtcNow().ToLocal(); }

// Starts once more if the clock ran ahead the first time.
void SeasonPassSpecialOffersProfiler::StartOnce() const {
    const DateTime start = stored.offersStart.Get();
    // The start is stored in local time, but the check takes UTC: at two hours ahead of UTC, 14:00
    // becomes 12:00.
    const TimeSpan zone = Now() - UtcNow();
    if (start == DateTime() || ClockRanAhead((start - zone).UnixSeconds())) stored.offersStart.Set(Now());
}

int SeasonPassSpecialOffersProfiler::GetCurrentCycleIndex() const {
    const auto days = std::chrono::duration_cast<std::chrono::days>(Now() - stored.offersStart.Get()).count();
    // The first test also keeps the division below from dividing by zero. With cycles of 3 days,
    // day 2 gives -1 and day 7 gives 2.
    if (data.cycleDurationInDays < 1 || days < data.cycleDurationInDays) return -1;
    return static_cast<int>(days / data.cycleDurationInDays);
}

// Each cycle sells the next group of packages. After the last group, further cycles sell that one again.
int SeasonPassSpecialOffersProfiler::GetCurrentPackageIndex() const {
    const int last = static_cast<int>(data.offers.size()) - 1;
    // The index moves on when a sale closes, not when a cycle begins. With cycles of 3 days and
    // sales of 24 hours, group 0 lasts until day 4 and group 1 until day 7.
    const DateTime start = stored.offersStart.Get() + std::chrono::hours(data.durationInHours);
    int index = 0;
    while (index < last && Now() >= start + TimeUntilCycle(index + 1)) ++index;
    // Without groups `last` is -1, and so is the result.
    return std::min(index, last);
}

bool SeasonPassSpecialOffersProfiler::IsCycleReached() const {
    // Without groups both sides of the comparison are -1, so nothing opens.
    if (data.cycleDurationInDays < 1 || stored.lastBoughtOffer.Get(-1) >= GetCurrentPackageIndex()) return false;
    const DateTime opens = stored.offersStart.Get() + TimeUntilCycle(GetCurrentCycleIndex());
    return Now() > opens && GetRemainedTime() > TimeSpan();
}

bool SeasonPassSpecialOffersProfiler::ShouldShowPopup() const {
    return stored.lastOfferCycle.Get(-1) != GetCurrentCycleIndex() && IsCycleReached();
}

TimeSpan SeasonPassSpecialOffersProfiler::GetRemainedTime() const {
    const DateTime opens = stored.offersStart.Get() + TimeUntilCycle(GetCurrentCycleIndex());
    // Negative once the sale is over, which is how IsCycleReached notices the pause until the next
    // cycle.
    return opens + std::chrono::hours(data.durationInHours) - Now();
}

}  // namespace SeasonPass
