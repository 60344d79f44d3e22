#pragma once

#include "board/view/screen/RewardLossWarning.h"
#include "liveops/events/contest/ContestEventController.h"
#include "liveops/events/contest/ContestMenu.h"
#include "liveops/events/contest/WonBadges.h"

namespace Contest {

// Badges as the win popup shows them. The contest adds them to its own.
struct ArcheryBadgeReward : RewardKind<ArcheryBadgeReward> {
    void Apply() override {}
};

// The contest of single players, who shoot for badges.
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
