#pragma once

#include "board/view/screen/RewardLossWarning.h"
#include "liveops/core/LiveEvent.h"
#include "liveops/events/racing/RacingAnalyticsController.h"
#include "liveops/events/racing/RacingHooksHandler.h"
#include "liveops/events/racing/RacingLobbyHandler.h"
#include "liveops/events/racing/RacingMainMenuHandler.h"
#include "liveops/events/racing/RacingStageHandler.h"

namespace Racing {

// A race of boats, karts or rockets, in several stages. A player who has begun it is told when it is over.
class RacingEventController : public Living {
  public:
    explicit RacingEventController(const RacingEventMetaData& data);
    static Standing StandingOf(const RacingEventMetaData& data);

    // The path of a template in the look of this race.
    std::string Look(std::string_view name) const { return std::string(rules.look).append(name); }
    // Call this once the player has seen that the race is over. The event then ends with the next main menu.
    void Finish();

    const RacingEventMetaData& data;
    const RacingRules& rules{RacingRules::Of(data)};
    const RacingProfiler stored{data};
    RacingStageHandler stages{data, rules, stored};
    RacingLobbyHandler lobby{*this};
    RacingMainMenuHandler menu{*this};

  private:
    const RacingHooksHandler hooks{*this};
    const RacingAnalyticsController analytics{rules};
    const RewardLossWarning warning{{.priority = RewardLossWarningsPriorities::Racing,
                                     .atStake = {stages, &RacingStageHandler::AtStake},
                                     .look = Look("RewardLoss")}};
};

}  // namespace Racing
