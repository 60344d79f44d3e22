/*
 * Declares the lobby panel for invited friends and the row that shows one of them. The panel takes
 * the event's controller in Setup, and each row is given a small struct that pairs that controller
 * with one friend's model.
 */
#pragma once

#include "liveops/events/chickenclicker/ChickenClickerServerModels.h"
#include "liveops/events/chickenclicker/lobby/ChickenClickerLobbyPanel.h"
#include "runtime/interface/Image.h"
#include "ui/TextAdapter.h"
#include "ui/popups/Popup_WaitBox.h"
#include "ui/widgets/RowList.h"

namespace ChickenClicker {

struct ChickenClickerFriendListItemData {
    // Holds the event's controller despite its name, not a ChickenClickerFarm.
    Ptr<ChickenClickerEventController> farm;
    ChickenClickerFriendModel shown;
};

class ChickenClickerFriendListItem : public Base {
  public:
    void Setup(const ChickenClickerFriendListItemData& newData);
    void OnJoinClick();
    void OnConvertedClick();

    void Describe(Fields& field) override;

  private:
    // The row keeps its own copy, since its click methods take no arguments and have to know which
    // friend they are for.
    ChickenClickerFriendListItemData data;
    Ref<Image> avatar;
    Ref<TextAdapter> nameText;  // another player's, and so without marks
    Ref<TextAdapter> joinRewardText;
    Ref<TextAdapter> convertedRewardText;
    Ref<Node> joinButton;
    Ref<Node> joinClaimed;
    Ref<Node> convertedButton;
    Ref<Node> convertedNoClaim;
    Ref<Node> convertedClaimed;
};

// Whom the player has invited, and the ways to invite more.
class ChickenClickerLobbyFriendsPanel : public ChickenClickerLobbyPanel {
  public:
    void Setup(ChickenClickerEventController& newFarm) override;
    void UpdateData() override;

    void Invite();
    void InviteCopy();
    void EnterReferralCode();
    void Reload();

    void Describe(Fields& field) override;

  private:
    // Takes the rest of the work as a callback instead of returning a code, so callers must put
    // whatever needs the code into goOn.
    void WithReferralCode(Delegate<> goOn);
    std::string GetShareMessage() const;

    Ptr<ChickenClickerEventController> farm;
    Ref<ChickenClickerFriendListItem> friendMolde;
    Ref<RowList> friends;
    Ref<Node> nobody;
    Ref<Node> loading;
    Ref<TextAdapter> joinRewardText;
    Ref<TextAdapter> convertedRewardText;
    Ref<Node> enterCodeButton;  // in place of the other until a friend's code was entered
    Ref<Node> copyButton;
    WaitingScreenController waiting;
};

}  // namespace ChickenClicker
