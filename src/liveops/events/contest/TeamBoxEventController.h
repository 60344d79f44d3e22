#pragma once

#include "liveops/events/contest/ContestEventController.h"
#include "liveops/events/contest/ContestMenu.h"
#include "liveops/events/contest/WonBadges.h"

namespace Contest {

// Only for showing badges in the win popup. The contest adds them to its own count.
struct TeamBoxBadgeReward : RewardKind<TeamBoxBadgeReward> {
    void Apply() override {}
};

// The contest of teams, whose members fill a box with badges. A player who wants to leave his team is warned.
class TeamBoxEventController : public ContestEventController {
  public:
    using ContestEventController::ContestEventController;

  private:
    void OnLeavingTeam(const Clan::OnPopupLeaveTeamOpenedEvent& leaving);

    ContestMenu menu{*this};
    WonBadges wonBadges{*this, std::make_unique<TeamBoxBadgeReward>()};
    Hears<Clan::OnPopupLeaveTeamOpenedEvent> leavingTeam{*this, &TeamBoxEventController::OnLeavingTeam};
};

}  // namespace Contest
