#pragma once

#include "foundation/base/Hears.h"
#include "liveops/events/seasonpass/Events.h"
#include "liveops/events/seasonpass/SeasonPassEventMetaData.h"
#include "liveops/events/seasonpass/SeasonPassProfiler.h"

namespace SeasonPass {

// Tells the server who has passed all steps with the golden ticket, and asks how many take part. Only for seasons that
// want it.
class SeasonPassStatisticsHandler : public Living {
  public:
    SeasonPassStatisticsHandler(const SeasonPassEventMetaData& data, const SeasonPassProfiler& stored)
        : data(data), stored(stored) {}

    void GetParticipants(Delegate<int> onSuccess) const;  // nothing comes when they cannot be had

  private:
    void SendAllPremiumRewardsPassedStatistics();  // until it has arrived

    const SeasonPassEventMetaData& data;
    const SeasonPassProfiler& stored;
    Hears<SeasonPassAllNormalPremiumStepsPassedEvent> allPassed{
        *this, &SeasonPassStatisticsHandler::SendAllPremiumRewardsPassedStatistics};
};

}  // namespace SeasonPass
