/*
 * Shows a team's details in a popup, for any team by its id or for the player's own. The first
 * popup works in two stages: its team container loads the target team, and a successful answer
 * starts the members container, whose request needs that team. The target team and the player's
 * own are separate entries in the shared models, and the fills read from there. The join button is
 * closed for the player's own team and after a request was sent.
 */
#include "clan/screens/Popup_AboutTeam.h"

#include "clan/client/ClanController.h"
#include "clan/game/ClanErrorUtilities.h"
#include "clan/game/ClanJoiningHandler.h"
#include "clan/screens/Popup_LeaveTeam.h"
#include "foundation/platform/ButtonEx.h"
#include "kit/ValueType.h"
#include "shell/framework/Localization.h"

namespace Clan {

const Named<Popup_AboutTeam, ClanPopup> namedAboutTeam("Popup_AboutTeam");
const Named<Popup_AboutMyTeam, ClanPopup> namedAboutMyTeam("Popup_AboutMyTeam");

// The members are asked for once the team is there.
void Popup_AboutTeam::Setup(const std::string& newTargetTeamId) {
    // Stored first, as both the join button and the refresh below read it.
    targetTeamId = newTargetTeamId;
    SetupJoinButton();
    const auto refresh = [this](OnSuccess onSuccess, OnFail onFail) {
        const auto succeed = [this, onSuccess] {
            // The team's container is told first, and only then does the member list start. This
            // happens on each successful refresh, so the members are asked for again along with
            // the team.
            onSuccess();
            StartUpdatingTeamMembers();
        };
        Clan().teams.RefreshTargetTeam(targetTeamId, {*this, succeed}, std::move(onFail));
    };
    teamInfoContainer->Setup({.refresh = {*this, refresh},
                              .isAvailable = {*this, [] { return bool(Clan().models.targetTeam); }},
                              .fill = {*this, [this](Node&) { teamInfoSection->Show(Clan().models.targetTeam); }},
                              .keepsRows = true});
}

void Popup_AboutTeam::StartUpdatingTeamMembers() {
    teamMembersContainer->SetVisible(true);
    const auto refresh = [](OnSuccess onSuccess, OnFail onFail) {
        // Uses the target team from the models, so it may run only after that team has been
        // loaded.
        Clan().teams.RefreshTeamMembers(Clan().models.targetTeam, std::move(onSuccess), std::move(onFail));
    };
    const auto fill = [this](Node& parent) {
        const ModelsContainer& models = Clan().models;
        int rank = 0;
        // Ranks are counted from 1 in list order. The rows also get the player himself, beside the
        // team, for comparison.
        for (const User& member : models.targetTeam.members)
            AddRow(memberRowMolde, parent).Setup(member, models.targetTeam, models.me, ++rank);
    };
    // These rows are appended with AddRow, so keepsRows is left out here, unlike for the team's
    // details above.
    teamMembersContainer->Setup({.refresh = {*this, refresh},
                                 .isAvailable = {*this, [] { return !Clan().models.targetTeam.members.empty(); }},
                                 .fill = {*this, fill}});
}

void Popup_AboutTeam::SetupJoinButton() {
    // Compared only if the player has a team. For other teams the button is left as it is, even if
    // he can't join them yet.
    if (Clan().models.myTeam && Clan().models.myTeam.id == targetTeamId)
        RefuseToJoin("Clan/Error/Joining/ThisIsYourTeam");
}

void Popup_AboutTeam::RefuseToJoin(const std::string& reason) {
    // Also used after a request was sent, since both cases need a new label and a button that no
    // longer reacts.
    joinButtonText->SetText(Localized(reason));
    ButtonEx::SetInteractable(*joinButton, false);
}

void Popup_AboutTeam::OnJoinClick() {
    // Checked at the touch and not at Setup, so it goes by the team he has at that moment. A
    // member of one team who looks at another finds the button live, but gets this message and no
    // request is sent.
    if (Clan().models.myTeam)
        return ClanErrorUtilities::ShowAnimatedError(Localized("Clan/Error/Joining/FirstLeaveYourOwnTeam"),
                                                     *animatedErrorsParent);
    // On success the button stays closed under its new label. On failure it is untouched, so he
    // can try again.
    ClanJoiningHandler::TryJoiningTeam(targetTeamId,
                                       {*this, [this] { RefuseToJoin("Clan/Shared/Joining/RequestSent"); }},
                                       {*this, [this](const ClanFailureResponse& error) {
                                            ClanErrorUtilities::ShowAnimatedError(error, *animatedErrorsParent);
                                        }});
}

void Popup_AboutTeam::Describe(Fields& field) {
    ClanPopup::Describe(field);
    field("teamInfoContainer", teamInfoContainer);
    field("teamInfoSection", teamInfoSection);
    field("teamMembersContainer", teamMembersContainer);
    field("memberRowMolde", memberRowMolde);
    field("joinButton", joinButton);
    field("joinButtonText", joinButtonText);
    field("animatedErrorsParent", animatedErrorsParent);
    field.Call("OnJoinClick", &Popup_AboutTeam::OnJoinClick);
}

// Needs no id, so the content is set up on creation. A single refresh serves the whole popup, as
// it has no member list.
void Popup_AboutMyTeam::OnCreated() {
    const auto refresh = [](OnSuccess onSuccess, OnFail onFail) {
        Clan().teams.RefreshMyTeam(std::move(onSuccess), std::move(onFail));
    };
    contentContainer->Setup({.refresh = {*this, refresh},
                             .isAvailable = {*this, [] { return bool(Clan().models.myTeam); }},
                             .fill = {*this, [this](Node&) { teamInfoSection->Show(Clan().models.myTeam); }},
                             .keepsRows = true});
}

void Popup_AboutMyTeam::OnLeaveClick() { GameManager::Instance()->OpenPopup<Popup_LeaveTeam>(); }

void Popup_AboutMyTeam::Describe(Fields& field) {
    ClanPopup::Describe(field);
    field("contentContainer", contentContainer);
    field("teamInfoSection", teamInfoSection);
    field.Call("OnLeaveClick", &Popup_AboutMyTeam::OnLeaveClick);
}

}  // namespace Clan
