/*
 * Fetches what the clan shows first, one request after another behind a waiting popup, and then
 * opens the clan's popup. Each step passes the next one on as its success callback: the profile
 * name, the player, his team, the messages. A failure leads to Fail, except that a player without
 * a team may still get to Finish when the messages are turned down. Finish and Fail both end the
 * flow before they open a popup of their own. The steps are bound to the flow, so they need the
 * one that TryOpen creates.
 */
#include "clan/game/ClanMainPopupManager.h"

#include "clan/game/ClanErrorUtilities.h"
#include "clan/game/ClanJoiningHandler.h"
#include "clan/game/ClanServerConfig.h"
#include "clan/game/Keys.h"
#include "clan/screens/Popup_ClanMain.h"
#include "foundation/base/DeviceClock.h"
#include "foundation/platform/DeviceService.h"
#include "server/profile/UserProfileNameManager.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_ConfirmBox.h"

namespace Clan {

// Binds the step to the flow instead of the manager, so it is dropped together with the flow. Call
// it only while there is a flow, as the pointer is dereferenced at once.
Delegate<> ClanMainPopupManager::Then(void (ClanMainPopupManager::*step)()) {
    return {*flow, [this, step] { (this->*step)(); }};
}

void ClanMainPopupManager::TryOpen() {
    // Comes before the check of the connection, so that a second click ends the former flow and
    // its waiting popup even when the device is offline.
    EndFlow();
    if (!ServiceLocator::Find<Device>().IsOnline())
        return Popup_ConfirmBox::Tell(Localized("Message/Network/AskForInternet"));
    flow = std::make_unique<Living>();
    // The waiting popup is not open yet while the name is asked for. If the player cancels,
    // EndFlow only has the flow to drop.
    if (ClanUnlocknessUtilities::IsClanUnlocked() && !Names().IsProfileNameEverSet())
        return Names().AskForUserProfileName(Then(&ClanMainPopupManager::SynchronizeName),
                                             Then(&ClanMainPopupManager::EndFlow));
    SynchronizeName();
}

// --- One request after another, behind one waiting popup

void ClanMainPopupManager::SynchronizeName() {
    waitingPopup = GameManager::Instance()->OpenPopup<Popup_ClanWaiting>().Get();
    // Below the unlock level no name has been asked for, so the step that sends it to the server
    // is left out.
    if (!ClanUnlocknessUtilities::IsClanUnlocked()) return RefreshMe();
    const auto fail = [this](const BrisquelJWTFailureResponse& failure) { Fail(ClanFailureResponse(failure)); };
    Names().ServerSynchronizer().TryToUpdateServerFromLocal(Then(&ClanMainPopupManager::RefreshMe), {*flow, fail});
}

void ClanMainPopupManager::RefreshMe() {
    clan.users.RefreshMe(Then(&ClanMainPopupManager::RefreshMyTeam),
                         {*flow, [this](const ClanFailureResponse& error) { Fail(error); }});
}

void ClanMainPopupManager::RefreshMyTeam() {
    clan.teams.RefreshMyTeam(Then(&ClanMainPopupManager::RefreshMessages),
                             {*flow, [this](const ClanFailureResponse& error) { Fail(error); }});
}

// A player without a team has no chat. He comes in even if this request is refused, or the server is too busy for it.
void ClanMainPopupManager::RefreshMessages() {
    const auto fail = [this](const ClanFailureResponse& error) {
        // With a team, a refusal ends in Fail, as the chat would be the first page. Without one,
        // the same refusal ends in Finish. Other errors, such as a lost connection, fail in both
        // cases.
        const bool isTurnedAway = error.IsRefusal() || error.IsTooBusy();
        isTurnedAway && !clan.models.myTeam ? Finish() : Fail(error);
    };
    clan.chat.RefreshMessages(Then(&ClanMainPopupManager::Finish), {*flow, fail});
}

void ClanMainPopupManager::Finish() {
    EndFlow();
    OpenClanMainPopup();
}

void ClanMainPopupManager::Fail(const ClanFailureResponse& error) {
    EndFlow();
    ClanErrorUtilities::OpenErrorConfirmPopup(error);
}

void ClanMainPopupManager::EndFlow() {
    // Dropping the flow first keeps a late answer from starting another step. The popup is checked
    // because there is none before SynchronizeName, so this can be called at any time.
    flow.reset();
    if (waitingPopup) waitingPopup->Close();
    waitingPopup = nullptr;
}

// --- The clan's popup itself

void ClanMainPopupManager::OpenClanMainPopup() {
    GameManager& screens = *GameManager::Instance();
    const bool isInTeam = bool(clan.models.myTeam);
    // The level counts before the team: at level 20, with an unlock level of 36, even a member of
    // a team gets the first set of pages.
    if (!ClanUnlocknessUtilities::IsClanUnlocked())
        screens.OpenPopup<Popup_ClanMain>(std::vector<std::string>{"AboutClanTab", "LeaderboardTab", "FriendsTab"},
                                          "AboutClanTab");
    else if (isInTeam)
        screens.OpenPopup<Popup_ClanMain>(
            std::vector<std::string>{"ChatTab", "MyTeamTab", "LeaderboardTab", "FriendsTab"}, "ChatTab");
    else
        screens.OpenPopup<Popup_ClanMain>(
            std::vector<std::string>{"CreateTeamTab", "JoinATeamTab", "LeaderboardTab", "FriendsTab"}, "JoinATeamTab");
    // Comes after the popup has been opened, so that the gift appears above it. It is asked for at
    // each opening, as TryToGiveReward itself sees to it that the coins are given once.
    if (isInTeam && ClanUnlocknessUtilities::IsClanUnlocked()) ClanJoiningHandler::TryToGiveReward();
    Events().Propagate(OnClanMainPopupOpenedEvent(), this);
}

void ClanMainPopupManager::OnTeamChanged() {
    // An end that is now ends the wait, so the player may ask his new team for lives at once. This
    // happens even if no popup is open.
    ClanLifeRequestEndTime.Set(ServiceLocator::Find<DeviceClock>().UtcNow());
    OpenAnew();
}

void ClanMainPopupManager::OpenAnew() {
    const std::vector<Ref<ClanPopup>> popups = GameManager::Instance()->GetAllPopup<ClanPopup>();
    if (popups.empty()) return;
    for (const Ref<ClanPopup>& popup : popups)
        if (popup) popup->Close();
    // Goes through the whole chain again instead of calling OpenClanMainPopup, as the models may
    // still hold the former team's data.
    TryOpen();
}

}  // namespace Clan
