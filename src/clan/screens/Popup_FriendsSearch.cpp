/*
 * Lists players to befriend: suggestions as long as searchTerm is empty, search results after
 * that. Fetch picks the request by searchTerm, Take stores the answer in displayedPlayers, and the
 * container's fill callback makes the rows from there. The search button is off from the start of
 * a fetch until its answer, good or bad. Friend requests are sent from the rows and leave the list
 * as it is.
 */
#include "clan/screens/Popup_FriendsSearch.h"

#include "clan/game/ClanErrorUtilities.h"
#include "foundation/platform/ButtonEx.h"
#include "kit/Text.h"
#include "kit/ValueType.h"
#include "shell/framework/Localization.h"
#include "social/client/FriendsService.h"

namespace Clan {

const Named<Popup_FriendsSearch, ClanPopup> named("Popup_FriendsSearch");

void Popup_FriendsSearch::OnCreated() {
    const auto fill = [this](Node& parent) {
        // Added before the rows, so that it stands above them. The copy comes from an inactive
        // original and has to be switched on.
        if (searchTerm.empty()) suggestedBanner->Copy(parent).SetActive(true);
        for (const FriendPlayerResponseModel& player : displayedPlayers)
            AddRow(searchedFriendRow, parent).SetupForSearch(player, {*this, &Popup_FriendsSearch::SendFriendRequest});
    };
    searchResultContentContainer->Setup({.refresh = {*this, &Popup_FriendsSearch::Fetch},
                                         .isAvailable = {*this, [this] { return !displayedPlayers.empty(); }},
                                         .fill = {*this, fill}});
}

void Popup_FriendsSearch::SearchPlayers() {
    const std::string_view wanted = Trimmed(friendsSearchInputField->GetText());
    // Blank input only puts the focus back into the field and leaves the list alone. As searchTerm
    // is therefore never set back to empty, the popup does not return to suggestions after a
    // search.
    if (wanted.empty()) return friendsSearchInputField->Focus();
    searchTerm = wanted;
    // Without this, isAvailable would still say yes because of the former players if the new
    // request failed.
    displayedPlayers.clear();
    noContentToShowPresenter->SetText(Localized("Clan/Search/NoPlayer"));
    searchResultContentContainer->TryRefreshContent();
}

void Popup_FriendsSearch::Fetch(OnSuccess onSuccess, OnFail onFail) {
    ButtonEx::SetInteractable(*searchButton, false);
    const auto fail = [this, onFail](const BrisquelJWTFailureResponse& error) {
        ButtonEx::SetInteractable(*searchButton, true);
        onFail(ClanFailureResponse(error));
    };
    if (searchTerm.empty()) {
        const auto take = [this, onSuccess](const FriendSuggestionsResponseBody& answer) {
            // Has to come before onSuccess, because isAvailable and fill read displayedPlayers.
            // Take also turns the search button on again.
            Take(answer.suggestions);
            onSuccess();
        };
        Friends().GetSuggestions({*this, take}, {*this, fail});
    } else {
        const auto take = [this, onSuccess](const FriendSearchResponseBody& answer) {
            Take(answer.results);
            onSuccess();
        };
        Friends().SearchPlayers(searchTerm, {*this, take}, {*this, fail});
    }
}

void Popup_FriendsSearch::Take(const std::vector<FriendPlayerResponseModel>& players) {
    displayedPlayers = players;
    ButtonEx::SetInteractable(*searchButton, true);
}

void Popup_FriendsSearch::SendFriendRequest(int playerId, FriendsPlayerRow& touched) {
    // The row may be gone by the time the answer comes, for example when the list has been filled
    // anew. So it is held as a Ref and tested before use.
    const auto succeed = [row = Ref<FriendsPlayerRow>(touched)](const FriendActionResponseBody&) {
        if (row) row->OnAddFriendRequestSuccess();
    };
    const auto fail = [](const BrisquelJWTFailureResponse& error) {
        ClanErrorUtilities::OpenErrorConfirmPopup(ClanFailureResponse(error));
    };
    // If no answer came, the request is sent again. Asking twice does no harm, unless the server is asked too often.
    const auto repeat = [this, playerId, succeed, fail](const BrisquelJWTFailureResponse& error) {
        // A refusal or a busy server is reported at once. After other failures the second request
        // gets fail as its handler, not repeat, so this method sends two at most.
        if (error.IsRefusal() || error.IsTooBusy()) return fail(error);
        Friends().SendFriendRequest(playerId, {*this, succeed}, {*this, fail});
    };
    Friends().SendFriendRequest(playerId, {*this, succeed}, {*this, repeat});
}

void Popup_FriendsSearch::Describe(Fields& field) {
    ClanPopup::Describe(field);
    field("friendsSearchInputField", friendsSearchInputField);
    field("searchButton", searchButton);
    field("searchResultContentContainer", searchResultContentContainer);
    field("noContentToShowPresenter", noContentToShowPresenter);
    field("searchedFriendRow", searchedFriendRow);
    field("suggestedBanner", suggestedBanner);
    field.Call("SearchPlayers", &Popup_FriendsSearch::SearchPlayers);
}

}  // namespace Clan
