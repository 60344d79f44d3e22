/*
 * Founds a team and takes the price once the team is known to exist. CreateTeam checks coins and
 * name locally, notes the attempt in OwnTeam and OwnTeamName, and then asks the server. After a
 * failure it fetches the player's team, since a lost answer may hide a success. The note stays
 * open while the outcome is unknown, so that the next attempt counts as a repeated one.
 */
#include "clan/client/ClanController.h"
#include "clan/game/ClanErrorUtilities.h"
#include "clan/game/ClanJoiningHandler.h"
#include "clan/game/ClanServerConfig.h"
#include "clan/game/Events.h"
#include "clan/game/Keys.h"
#include "clan/screens/ClanPopup.h"
#include "clan/screens/ClanTabPage.h"
#include "clan/screens/TeamFormView.h"
#include "economy/GameProfiler.h"
#include "economy/view/Purchase.h"
#include "foundation/base/NameSelectionValidator.h"
#include "kit/ValueType.h"
#include "shell/framework/Localization.h"

namespace Clan {

namespace {

// Where a player without a team founds one, for coins.
class CreateTeamTab : public ClanTabPage {
  public:
    void CreateTeam();

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    Ref<TeamFormView> form;
    Ref<InputField> teamNameInput;
    Ref<TextAdapter> priceText;
    Ref<Node> teamNameErrorParent;
};

const Named<CreateTeamTab, ClanTabPage> named("CreateTeamTab");

void CreateTeamTab::OnCreated() {
    const ClanAvatarsUtilities::TeamAvatarSprites first{ClanAvatarsUtilities::AllTeamAvatarsBackgroundSprites().at(0),
                                                        ClanAvatarsUtilities::AllTeamAvatarsLogoSprites().at(0)};
    Team team;
    team.avatar = ClanAvatarsUtilities::ConvertSpriteNamesToServerAvatarPath(first);
    team.minLevelToJoin = ClanUnlocknessUtilities::GetLastUnlockedLevel();
    form->Setup(team);
    priceText->SetText(std::to_string(ClanServerConfig::Current().createTeamCoinCost));
}

void CreateTeamTab::CreateTeam() {
    // Only a check. The coins are taken in `succeed`, by PayForOwnTeam.
    if (Profile().CoinCount() < ClanServerConfig::Current().createTeamCoinCost)
        return Purchase::TellOfMissingCoins("Clan");
    TeamForm team = form->GetForm();
    team.name = teamNameInput->GetText();
    if (team.name.empty())
        return ClanErrorUtilities::ShowAnimatedError(Localized("Clan/Error/CreateTeam/EmptyTeamName"),
                                                     *teamNameErrorParent);
    if (!NameSelectionValidator::IsSelectedNameValid(team.name, 3))
        return ClanErrorUtilities::ShowAnimatedError(Localized("Clan/Error/CreateTeam/InvalidTeamName"),
                                                     *teamNameErrorParent);

    ClanController& clan = ServiceLocator::Find<ClanController>();
    // Opened after the local checks, which return early and would leave it open. Each path below
    // ends it, through `succeed` or `tell`.
    const ClanWaiting waiting;
    const auto succeed = [this, waiting] {
        waiting.End();
        ClanJoiningHandler::PayForOwnTeam();
        Events().Propagate(OnTeamCreatedEvent(), this);
    };
    // Read before the two Ask calls, which change what it compares. If "Lions" is still open and
    // the player now types "Tigers", either team may come to exist, so no single name is kept;
    // typing "Lions" again keeps it.
    const bool hasOtherName = OwnTeam.Open() && OwnTeamName.Open() != team.name;
    OwnTeamName.Ask(hasOtherName ? "" : team.name);
    const bool isRepeated = OwnTeam.Ask(true);
    // The team may exist although the request failed. The player's team may also be another one that has just let him
    // in, so its owner is checked.
    const auto fail = [this, &clan, waiting, succeed, isRepeated](const ClanFailureResponse& error) {
        // A refused first attempt has founded nothing, so it is settled before the fetch, which
        // may itself fail. A refused repetition proves less, as the earlier attempt may have
        // founded the team.
        if (!isRepeated && error.IsRefusal()) OwnTeam.Settle();
        const auto tell = [waiting, error] {
            waiting.End();
            ClanErrorUtilities::OpenErrorConfirmPopup(error);
        };
        const auto checkMyTeam = [succeed, tell, isRepeated, isRefused = error.IsRefusal()] {
            // Skipped for a refused first attempt, so that a team the player already has is not
            // taken for the new one. After a timeout, or a refused repetition, finding his own
            // team counts as success and is paid for.
            if ((isRepeated || !isRefused) && ClanJoiningHandler::IsInOwnTeam()) return succeed();
            if (isRefused) OwnTeam.Settle();  // else it may still be founded
            tell();
        };
        // If this fetch fails too, nothing more is settled, and the player is told the error of
        // the founding, not that of the fetch.
        clan.teams.RefreshMyTeam({*this, checkMyTeam}, {*this, [tell](const ClanFailureResponse&) { tell(); }});
    };
    clan.teams.CreateTeam(team, {*this, succeed}, {*this, fail});
}

void CreateTeamTab::Describe(Fields& field) {
    ClanTabPage::Describe(field);
    field("form", form);
    field("teamNameInput", teamNameInput);
    field("priceText", priceText);
    field("teamNameErrorParent", teamNameErrorParent);
    field.Call("CreateTeam", &CreateTeamTab::CreateTeam);
}

}  // namespace

}  // namespace Clan
