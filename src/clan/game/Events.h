#pragma once

#include <string>
#include <utility>

#include "foundation/base/EventManager.h"

namespace Clan {

class Popup_LeaveTeam;

// The player has left his team, or has joined or founded one. If he is sent away, only OnMyTeamFetchedEvent tells.
struct OnTeamChangedEvent : GameEvent {};
struct OnTeamInstantlyJoinedEvent : OnTeamChangedEvent {};
struct OnTeamCreatedEvent : OnTeamChangedEvent {};

struct OnTeamJoinRequestSentEvent : GameEvent {};
struct JoinRequestRespondingEvent : GameEvent {};
struct JoinRequestAcceptedEvent : JoinRequestRespondingEvent {};
struct JoinRequestRejectedEvent : JoinRequestRespondingEvent {};
struct OnLeaderKickedATeamPlayer : GameEvent {};
// Other features can use the popup to tell the player what else he would lose with the team.
struct OnPopupLeaveTeamOpenedEvent : GameEvent {
    explicit OnPopupLeaveTeamOpenedEvent(Popup_LeaveTeam& leaveTeamPopup) : leaveTeamPopup(leaveTeamPopup) {}

    Popup_LeaveTeam& leaveTeamPopup;
};

struct OnLifeRequested : GameEvent {};
struct OnLifeDonationRequested : GameEvent {};
struct OnChatMessageReportRequested : GameEvent {};

struct OnClanJoinRewardShownEvent : GameEvent {};  // the player has seen the whole reward

// The player wants to see the clan.
struct OnClanButtonClickedEvent : GameEvent {};
struct OnClanIntroConfirmed : GameEvent {};

struct OnClanMainPopupOpenedEvent : GameEvent {};
struct OnClanTabSwitched : GameEvent {
    explicit OnClanTabSwitched(std::string CurrentTab) : CurrentTab(std::move(CurrentTab)) {}

    const std::string CurrentTab;  // the name of the page's class, such as "ChatTab"
};

}  // namespace Clan
