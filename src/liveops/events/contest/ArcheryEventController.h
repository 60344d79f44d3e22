#pragma once

#include "board/view/screen/RewardLossWarning.h"
#include "liveops/events/contest/ContestEventController.h"
#include "liveops/events/contest/ContestMenu.h"
#include "liveops/events/contest/WonBadges.h"

namespace Contest {

// Only for showing badges in the win popup. The contest adds them to its own count.
struct ArcheryBadgeReward : RewardKind<ArcheryBadgeReward> {
    void Apply() override {}
};

// The archery contest, in which players compete on their own.
class ArcheryEventController : public ContestEventController {
  public:
    using ContestEventController::ContestEventController;

  private:
    ContestMenu menu{*this};
    WonBadges wonBadges{*this, std::make_unique<ArcheryBadgeReward>()};
    RewardLossWarning warning{{.priority = RewardLossWarningsPriorities::Archery,
                               .atStake = {*this, &ContestEventController::AtStake},
                               .look = Look("RewardLoss"),
                               .show = {*this, &ArcheryEventController::ShowAtStake}}};

    static void ShowAtStake(Node& popup, int badges);
};

}  // namespace Contest
