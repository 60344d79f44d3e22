/*
 * Shows a league as a shield with an optional name, and what a change of league leads to.
 * LeagueChangeView works out the new league, passes it to the PlayerLeagueView that it holds, and
 * switches on the matching sign.
 */
#include "liveops/events/league/PlayerLeagueView.h"

#include <fmt/format.h>

#include "kit/EnumNames.h"
#include "kit/ValueType.h"
#include "shell/framework/Localization.h"

namespace ObjectiveLeague {

const Named<PlayerLeagueView, Base> namedLeague("PlayerLeagueView");
const Named<LeagueChangeView, Base> namedChange("LeagueChangeView");

void PlayerLeagueView::Setup(PlayerLeague league) {
    const int number = int(league);  // 0 for a player who is in no league yet
    const bool hasShield = number >= 1 && number <= std::ssize(sprites);
    SetVisible(hasShield);
    if (!hasShield) return;
    // No sprite stands for 0, so the list is shifted by one: league 1 takes sprites[0].
    shield->SetSprite(sprites[number - 1]);
    if (nameText) nameText->SetText(Localized(fmt::format("League/Name/{}", NameOf(league))));
}

void PlayerLeagueView::Describe(Fields& field) {
    Base::Describe(field);
    field("sprites", sprites);
    field("shield", shield);
    field("nameText", nameText, {.optional = true});
}

void LeagueChangeView::Setup(PlayerLeague league, LeagueChange change) {
    leagueView->Setup(LeagueUtility::CalculateNewLeague(league, change));
    leagueUp->SetActive(change == LeagueChange::Up);
    leagueDown->SetActive(change == LeagueChange::Down);
    // Any value besides Up and Down counts as staying, so exactly one of the three signs is
    // active.
    leagueStay->SetActive(change != LeagueChange::Up && change != LeagueChange::Down);
}

void LeagueChangeView::Describe(Fields& field) {
    Base::Describe(field);
    field("leagueView", leagueView);
    field("leagueUp", leagueUp);
    field("leagueDown", leagueDown);
    field("leagueStay", leagueStay);
}

}  // namespace ObjectiveLeague
