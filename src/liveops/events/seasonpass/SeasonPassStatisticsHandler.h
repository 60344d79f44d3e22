#pragma once

#include "foundation/base/Hears.h"
#include "liveops/events/seasonpass/Events.h"
#include "liveops/events/seasonpass/SeasonPassEventMetaData.h"
#include "liveops/events/seasonpass/SeasonPassProfiler.h"

namespace SeasonPass {

// Tells the server when the player has passed all steps with the golden ticket, and asks how many players take part in
// the lottery. Only seasons whose data ask for it use this.
class SeasonPassStatisticsHandler : public Living {
  public:
    SeasonPassStatisticsHandler(const SeasonPassEventMetaData& data, const SeasonPassProfiler& stored)
        : data(data), stored(stored) {}

    void GetParticipants(Delegate<int> onSuccess) const;  // `onSuccess` is not called if the number is unavailable

  private:
    void SendAllPremiumRewardsPassedStatistics();  // does nothing once it has arrived

    const SeasonPassEventMetaData& data;
    const SeasonPassProfiler& stored;
    Hears<SeasonPassAllNormalPremiumStepsPassedEvent> allPassed{
        *this, &SeasonPassStatisticsHandler::SendAllPremiumRewardsPassedStatistics};
};

}  // namespace SeasonPass
