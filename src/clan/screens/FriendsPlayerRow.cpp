/*
 * Fills one row of the friends page in one of two forms: a friend with level and help points, or a
 * search result with a button for a friend request. Both forms pass through ShowPlayer, which sets
 * the shared parts and hides those of the other form. A search row keeps the caller's delegate,
 * and OnAddClick hands it the player's id and the row itself, so that the caller can report back
 * through OnAddFriendRequestSuccess.
 */
#include "clan/screens/FriendsPlayerRow.h"

#include "foundation/platform/ButtonEx.h"
#include "kit/ValueType.h"
#include "server/profile/UserProfileNameManager.h"
#include "shell/framework/Localization.h"

namespace Clan {

const Named<FriendsPlayerRow, Base> named("FriendsPlayerRow");

std::string FriendName(const FriendPlayerResponseModel& player) { return ShownName(player.profileName); }

void FriendsPlayerRow::ShowPlayer(const FriendPlayerResponseModel& player, bool isFriend) {
    // Kept for OnAddClick, which runs long after `player` was passed in.
    playerId = player.id;
    userNameText->SetText(FriendName(player));
    clanNameText->SetText(player.teamName);
    userAvatarImage->SetSprite(ClanAvatarsUtilities::GetPlayerAvatarSpriteFromServerPlayerAvatar(player.avatar));
    teamAvatarImage->SetVisible(!player.teamName.empty());
    // Without a team the avatar keeps its former content, which does no harm as it was hidden just
    // above.
    if (!player.teamName.empty()) teamAvatarImage->SetupBasedFromServerResponse(player.teamAvatar);
    levelText->GetNode().SetActive(isFriend);
    helpPointsText->GetNode().SetActive(isFriend);
    // Shown only for players who aren't friends, as only SetupForSearch sets the delegate that a
    // click calls.
    addButton->GetNode().SetActive(!isFriend);
}

void FriendsPlayerRow::SetupForFriend(const FriendPlayerResponseModel& player) {
    ShowPlayer(player, true);
    levelText->SetText(std::to_string(player.level));
    helpPointsText->SetText(std::to_string(player.helpPoints));
}

void FriendsPlayerRow::SetupForSearch(const FriendPlayerResponseModel& player,
                                      Delegate<int, FriendsPlayerRow&> newOnFriendRequest) {
    ShowPlayer(player, false);
    addButtonText->SetText(Localized("Clan/Tab/Friends/Invite"));
    onFriendRequest = std::move(newOnFriendRequest);
}

void FriendsPlayerRow::OnAddFriendRequestSuccess() {
    addButtonText->SetText(Localized("UI/Friends/FriendRequestSent"));
    // The row stays in place with its new text, but can't send a second request.
    ButtonEx::SetInteractable(*addButton, false);
}

void FriendsPlayerRow::Describe(Fields& field) {
    Base::Describe(field);
    field("userNameText", userNameText);
    field("clanNameText", clanNameText);
    field("levelText", levelText);
    field("helpPointsText", helpPointsText);
    field("userAvatarImage", userAvatarImage);
    field("teamAvatarImage", teamAvatarImage);
    field("addButton", addButton);
    field("addButtonText", addButtonText);
    field.Call("OnAddClick", &FriendsPlayerRow::OnAddClick);
}

}  // namespace Clan
