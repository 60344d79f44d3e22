/*
 * Two popups that ask before a player leaves his team or a member is removed, and send the request
 * only when the answer is yes. Both hold a ClanWaiting until the server answers, and both leave
 * failures to TellFailure, which shows the error without closing the popup that asked. Success
 * differs: leaving announces a changed team, while kicking runs the callback from Setup, raises
 * its own event and closes.
 */
#include "clan/screens/Popup_LeaveTeam.h"

#include "clan/client/ClanController.h"
#include "clan/game/ClanErrorUtilities.h"
#include "clan/game/Events.h"
#include "foundation/platform/TextEx.h"
#include "kit/ValueType.h"
#include "shell/framework/Localization.h"

namespace Clan {

const Named<Popup_LeaveTeam, ClanPopup> namedLeave("Popup_LeaveTeam");
const Named<Popup_KickPlayerFromTeam, ClanPopup> namedKick("Popup_KickPlayerFromTeam");

namespace {

OnFail TellFailure(ClanPopup& popup, const ClanWaiting& waiting) {
    // The waiting is captured by copy, as the caller's local one is gone when the answer comes.
    return {popup, [waiting](const ClanFailureResponse& error) {
                waiting.End();
                ClanErrorUtilities::OpenErrorConfirmPopup(error);
            }};
}

}  // namespace

void Popup_LeaveTeam::OnCreated() {
    messageText->SetText(Localized("Clan/LeaveTeam/Message"));
    // The event carries this popup, so a listener can replace the message through
    // OverrideMessageText. It has to follow the default text, which would otherwise overwrite the
    // replacement.
    Events().Propagate(OnPopupLeaveTeamOpenedEvent(*this), this);
}

void Popup_LeaveTeam::TryLeaveTeam() {
    const ClanWaiting waiting;
    const auto onLeft = [this, waiting] {
        waiting.End();
        Events().Propagate(OnTeamChangedEvent(), this);
    };
    Clan().teams.LeaveTeam({*this, onLeft}, TellFailure(*this, waiting));
}

void Popup_LeaveTeam::Describe(Fields& field) {
    ClanPopup::Describe(field);
    field("messageText", messageText);
    field.Call("TryLeaveTeam", &Popup_LeaveTeam::TryLeaveTeam);
}

void Popup_KickPlayerFromTeam::Setup(const std::string& newPlayerIdToKick, const std::string& playerNameToKick,
                                     Delegate<> newOnKickConfirmed) {
    // TryKick sends this id, so Setup has to run before it.
    playerIdToKick = newPlayerIdToKick;
    onKickConfirmed = std::move(newOnKickConfirmed);
    areYouSureText->SetText(Localized("Clan/KickPlayer/Message", TextEx::AsWritten(playerNameToKick)));
}

void Popup_KickPlayerFromTeam::TryKick() {
    const ClanWaiting waiting;
    const auto onKicked = [this, waiting] {
        waiting.End();
        onKickConfirmed();
        Events().Propagate(OnLeaderKickedATeamPlayer());
        Close();
    };
    Clan().teams.KickUserFromTeam(playerIdToKick, {*this, onKicked}, TellFailure(*this, waiting));
}

void Popup_KickPlayerFromTeam::Describe(Fields& field) {
    ClanPopup::Describe(field);
    field("areYouSureText", areYouSureText);
    field.Call("TryKick", &Popup_KickPlayerFromTeam::TryKick);
}

}  // namespace Clan
