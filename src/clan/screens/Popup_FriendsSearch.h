#pragma once

#include "clan/screens/ClanContentContainer.h"
#include "clan/screens/ClanPopup.h"
#include "clan/screens/FriendsPlayerRow.h"
#include "runtime/interface/InputField.h"

namespace Clan {

// Suggests players who might become friends, and finds others by their names.
class Popup_FriendsSearch : public ClanPopup {
  public:
    void SearchPlayers();

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    void Fetch(OnSuccess onSuccess, OnFail onFail);
    void Take(const std::vector<FriendPlayerResponseModel>& players);
    void SendFriendRequest(int playerId, FriendsPlayerRow& row);

    Ref<InputField> friendsSearchInputField;
    Ref<Button> searchButton;
    Ref<ClanContentContainer> searchResultContentContainer;
    Ref<TextAdapter> noContentToShowPresenter;
    Ref<FriendsPlayerRow> searchedFriendRow;  // inactive, to be copied
    Ref<Node> suggestedBanner;                // heads the suggestions; inactive, to be copied
    std::string searchTerm;                   // empty while suggestions are shown
    std::vector<FriendPlayerResponseModel> displayedPlayers;
};

}  // namespace Clan
