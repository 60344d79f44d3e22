#pragma once

#include "liveops/events/seasonpass/SeasonPassEventMetaData.h"
#include "liveops/events/seasonpass/SeasonPassProfiler.h"

namespace SeasonPass {

// Says when special offers are open, by the player's local time. The first cycle after the season has begun for him has
// none. Each further cycle begins with some hours in which another group of packages is on sale.
class SeasonPassSpecialOffersProfiler {
  public:
    SeasonPassSpecialOffersProfiler(const SeasonPassSpecialOffersData& data, const SeasonPassProfiler& stored)
        : data(data), stored(stored) {}

    void StartOnce() const;
    int GetCurrentCycleIndex() const;    // -1 in the first cycle, 1 in the second
    int GetCurrentPackageIndex() const;  // of the group; -1 without any
    bool IsCycleReached() const;         // an offer is open, and nothing of it was bought
    bool ShouldShowPopup() const;        // the same, and it was not shown in this cycle
    TimeSpan GetRemainedTime() const;

  private:
    TimeSpan TimeUntilCycle(int index) const { return std::chrono::days(data.cycleDurationInDays) * index; }
    static DateTime Now();

    const SeasonPassSpecialOffersData& data;
    const SeasonPassProfiler& stored;
};

}  // namespace SeasonPass
