#pragma once

#include "clan/screens/TeamAvatarImage.h"
#include "runtime/interface/Control.h"
#include "social/client/Friends.h"
#include "ui/TextAdapter.h"

namespace Clan {

std::string FriendName(const FriendPlayerResponseModel& player);  // a substitute if the player has no name

// A friend, or somebody who may become one.
class FriendsPlayerRow : public Base {
  public:
    void SetupForFriend(const FriendPlayerResponseModel& player);
    // A touch on the row's button passes on the player's id.
    void SetupForSearch(const FriendPlayerResponseModel& player, Delegate<int, FriendsPlayerRow&> newOnFriendRequest);
    void OnAddFriendRequestSuccess();
    void OnAddClick() { onFriendRequest(playerId, *this); }

    void Describe(Fields& field) override;

  private:
    void ShowPlayer(const FriendPlayerResponseModel& player, bool isFriend);

    Ref<TextAdapter> userNameText;
    Ref<TextAdapter> clanNameText;
    Ref<TextAdapter> levelText;
    Ref<TextAdapter> helpPointsText;
    Ref<Image> userAvatarImage;
    Ref<TeamAvatarImage> teamAvatarImage;
    Ref<Button> addButton;
    Ref<TextAdapter> addButtonText;
    int playerId = 0;
    Delegate<int, FriendsPlayerRow&> onFriendRequest;
};

}  // namespace Clan
