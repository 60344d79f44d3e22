#pragma once

#include "foundation/base/Hears.h"
#include "liveops/events/seasonpass/Events.h"

namespace SeasonPass {

class SeasonPassEventController;

// Tells the server who has passed all steps with the golden ticket, and asks how many take part. Only for seasons that
// want it.
class SeasonPassStatisticsHandler : public Living {
  public:
    explicit SeasonPassStatisticsHandler(SeasonPassEventController& season) : season(season) {}

    void GetParticipants(Delegate<int> onSuccess) const;  // nothing comes when they cannot be had

  private:
    void SendAllPremiumRewardsPassedStatistics();  // until it has arrived

    SeasonPassEventController& season;
    Hears<SeasonPassAllNormalPremiumStepsPassedEvent> allPassed{
        *this, &SeasonPassStatisticsHandler::SendAllPremiumRewardsPassedStatistics};
};

}  // namespace SeasonPass
