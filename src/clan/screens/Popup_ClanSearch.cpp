#include "clan/screens/Popup_ClanSearch.h"

#include "clan/client/ClanController.h"
#include "kit/Text.h"
#include "kit/ValueType.h"

namespace Clan {

const Named<Popup_ClanSearch, ClanPopup> named("Popup_ClanSearch");

void Popup_ClanSearch::OnCreated() {
    ClanController& clan = ServiceLocator::Find<ClanController>();
    searchResultContentContainer->Setup(
        {.refresh = {*this,
                     [this, &clan](OnSuccess onSuccess, OnFail onFail) {
                         const std::string wanted(Trimmed(teamSearchInputField->GetText()));  // keyboards add a blank
                         clan.teams.RefreshSearchTeamResult(wanted, std::move(onSuccess), std::move(onFail));
                     }},
         .isAvailable = {*this, [&clan] { return !clan.models.searchTeamResult.empty(); }},
         .fill = {*this, [this, &clan](Node& parent) {
                      for (const Team& team : clan.models.searchTeamResult) AddRow(searchedTeamRow, parent).Setup(team);
                  }}});
}

void Popup_ClanSearch::Describe(Fields& field) {
    ClanPopup::Describe(field);
    field("teamSearchInputField", teamSearchInputField);
    field("searchResultContentContainer", searchResultContentContainer);
    field("searchedTeamRow", searchedTeamRow);
    field.Call("Search", &Popup_ClanSearch::Search);
}

}  // namespace Clan
