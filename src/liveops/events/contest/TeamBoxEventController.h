#pragma once

#include "liveops/events/contest/ContestEventController.h"
#include "liveops/events/contest/ContestMenu.h"
#include "liveops/events/contest/WonBadges.h"

namespace Contest {

// Badges as the win popup shows them. The contest adds them to its own.
struct TeamBoxBadgeReward : RewardKind<TeamBoxBadgeReward> {
    void Apply() override {}
};

// The contest of teams, whose members fill their box with badges. Whoever wants to leave his team hears what he loses.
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
