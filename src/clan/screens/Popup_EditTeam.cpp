/*
 * Fills a form from the player's stored team and sends the edited values to the server. Setup has
 * to come before EditTeam, as it loads the form and keeps the callback that is run on success.
 * After a failure the popup is not closed and the form is not reset, so the player can correct his
 * input and try again.
 */
#include "clan/screens/Popup_EditTeam.h"

#include "clan/client/ClanController.h"
#include "clan/game/ClanErrorUtilities.h"
#include "kit/ValueType.h"

namespace Clan {

const Named<Popup_EditTeam, ClanPopup> named("Popup_EditTeam");

void Popup_EditTeam::Setup(Delegate<> newOnTeamEdited) {
    onTeamEdited = std::move(newOnTeamEdited);
    const Team& myTeam = ServiceLocator::Find<ClanController>().models.myTeam;
    teamNameText->SetText(myTeam.name);
    form->Setup(myTeam);
}

void Popup_EditTeam::EditTeam() {
    // Both callbacks hold a copy, and whichever runs ends the wait before it does anything else.
    const ClanWaiting waiting;
    ServiceLocator::Find<ClanController>().teams.EditTeam(form->GetForm(),
                                                          {*this,
                                                           [this, waiting] {
                                                               waiting.End();
                                                               // Called before Close, since the delegate is a
                                                               // member of this popup.
                                                               onTeamEdited();
                                                               Close();
                                                           }},
                                                          {*this, [this, waiting](const ClanFailureResponse& error) {
                                                               waiting.End();
                                                               ClanErrorUtilities::ShowAnimatedError(
                                                                   error, *editTeamFailureErrorParent);
                                                           }});
}

void Popup_EditTeam::Describe(Fields& field) {
    ClanPopup::Describe(field);
    field("form", form);
    field("teamNameText", teamNameText);
    field("editTeamFailureErrorParent", editTeamFailureErrorParent);
    field.Call("EditTeam", &Popup_EditTeam::EditTeam);
}

}  // namespace Clan
