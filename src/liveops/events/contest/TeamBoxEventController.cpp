/*
 * Changes the message of the popup for leaving a team to one that names the contest, unless the
 * contest is already finished for this player.
 */
#include "liveops/events/contest/TeamBoxEventController.h"

#include "clan/screens/Popup_LeaveTeam.h"
#include "kit/ValueType.h"
#include "shell/framework/Localization.h"

namespace Contest {

const Named<TeamBoxBadgeReward, Reward> named("TeamBoxBadgeReward");

void TeamBoxEventController::OnLeavingTeam(const Clan::OnPopupLeaveTeamOpenedEvent& leaving) {
    if (Stored().isFinished.Get()) return;
    leaving.leaveTeamPopup.OverrideMessageText(Localized("TeamBox/Message/ClanLeaveTeam", Data().title.GetValue()));
}

}  // namespace Contest
