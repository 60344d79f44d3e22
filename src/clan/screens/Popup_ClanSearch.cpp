/*
 * Searches for teams by name and lists them in a content container, which is given Fetch to ask
 * the server, a test for whether anything was found, and a way to fill in the rows. The teams
 * found are kept in the shared models, not in this popup.
 */
#include "clan/screens/Popup_ClanSearch.h"

#include "clan/client/ClanController.h"
#include "kit/Text.h"
#include "kit/ValueType.h"

namespace Clan {

const Named<Popup_ClanSearch, ClanPopup> named("Popup_ClanSearch");

void Popup_ClanSearch::OnCreated() {
    searchResultContentContainer->Setup({.refresh = {*this, &Popup_ClanSearch::Fetch},
                                         .isAvailable = {*this, [] { return !Clan().models.searchTeamResult.empty(); }},
                                         .fill = {*this, [this](Node& parent) {
                                                      for (const Team& team : Clan().models.searchTeamResult)
                                                          AddRow(searchedTeamRow, parent).Setup(team);
                                                  }}});
}

void Popup_ClanSearch::Search() {
    // Set before the container is asked. If that leads to Fetch, the flag is cleared there; if
    // not, it stays until the running request is answered, and the search then starts with the
    // text that is in the field by that time.
    isSearchWanted = true;
    searchResultContentContainer->TryRefreshContent();
}

void Popup_ClanSearch::Fetch(OnSuccess onSuccess, OnFail onFail) {
    isSearchWanted = false;
    const auto succeed = [this, onSuccess] {
        // The container hears of the answer first, so that it can finish this request before
        // Search asks it for another.
        onSuccess();
        if (isSearchWanted) Search();
    };
    const auto fail = [this, onFail](const ClanFailureResponse& error) {
        onFail(error);
        if (isSearchWanted) Search();
    };
    const std::string wanted(Trimmed(teamSearchInputField->GetText()));  // keyboards add a blank
    Clan().teams.RefreshSearchTeamResult(wanted, {*this, succeed}, {*this, fail});
}

void Popup_ClanSearch::Describe(Fields& field) {
    ClanPopup::Describe(field);
    field("teamSearchInputField", teamSearchInputField);
    field("searchResultContentContainer", searchResultContentContainer);
    field("searchedTeamRow", searchedTeamRow);
    field.Call("Search", &Popup_ClanSearch::Search);
}

}  // namespace Clan
