/*
 * Lists the invited friends with the rewards for each, and lets the player invite others by
 * sharing or copying a message with his referral code. Friends come from the event's friends
 * handler and the code from the game's referral service; both are asked in Setup, and UpdateData
 * draws whatever is known so far. Inviting goes through WithReferralCode, which fetches the code
 * if it is still missing and then carries on. Claims are passed to the friends handler by the
 * friend's id.
 */
#include "clan/game/ClanAvatarsUtilities.h"
#include "foundation/base/StoreFunctionalityManager.h"
#include "kit/Numbers.h"
#include "kit/ValueType.h"
#include "liveops/events/chickenclicker/ChickenClickerEventController.h"
#include "liveops/events/chickenclicker/ChickenClickerServerModels.h"
#include "liveops/events/chickenclicker/NumberUtility.h"
#include "liveops/events/chickenclicker/lobby/ChickenClickerLobbyPanel.h"
#include "runtime/interface/Image.h"
#include "server/profile/UserProfileNameManager.h"
#include "shell/framework/Localization.h"
#include "social/client/ReferralCenterServerController.h"
#include "social/view/referral/SocialSharing.h"
#include "ui/TextAdapter.h"
#include "ui/menu/ReferralCodeEntry.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/popups/Popup_WaitBox.h"
#include "ui/widgets/RowList.h"

namespace ChickenClicker {

namespace {

// What one row needs. The friend is copied, so a row stays valid when a new answer replaces the
// handler's list.
struct ChickenClickerFriendListItemData {
    Ptr<ChickenClickerEventController> event;
    ChickenClickerFriendModel shown;
};

class ChickenClickerFriendListItem : public Base {
  public:
    void Setup(const ChickenClickerFriendListItemData& newData);
    void OnJoinClick();
    void OnConvertedClick();

    void Describe(Fields& field) override;

  private:
    // Kept for the click methods, which need the id after Setup has returned.
    ChickenClickerFriendListItemData data;
    Ref<Image> avatar;
    Ref<TextAdapter> nameText;  // another player's text, so `marks` is off in its template
    Ref<TextAdapter> joinRewardText;
    Ref<TextAdapter> convertedRewardText;
    Ref<Node> joinButton;
    Ref<Node> joinClaimed;
    Ref<Node> convertedButton;
    // Shown as long as the friend has not paid for anything, so there is no reward to claim yet.
    Ref<Node> convertedNoClaim;
    Ref<Node> convertedClaimed;
};

// The friends whom the player has invited, and ways to invite more.
class ChickenClickerLobbyFriendsPanel : public ChickenClickerLobbyPanel {
  public:
    void Setup(ChickenClickerEventController& newEvent) override;
    void UpdateData() override;

    void Invite();
    void InviteCopy();
    void EnterReferralCode();
    void Reload();

    void Describe(Fields& field) override;

  private:
    void WithReferralCode(Delegate<> goOn);
    std::string GetShareMessage() const;

    Ptr<ChickenClickerEventController> event;
    Ref<ChickenClickerFriendListItem> friendMolde;
    Ref<RowList> friends;
    Ref<Node> nobody;
    Ref<Node> loading;
    Ref<TextAdapter> joinRewardText;
    Ref<TextAdapter> convertedRewardText;
    Ref<Node> enterCodeButton;  // instead of copyButton, until the player has entered a friend's code
    Ref<Node> copyButton;
    // Covers the time in which WithReferralCode asks the server.
    WaitingScreenController waiting;
};

const Named<ChickenClickerLobbyFriendsPanel, Base> named("ChickenClickerLobbyFriendsPanel");
const Named<ChickenClickerFriendListItem, Base> namedItem("ChickenClickerFriendListItem");

}  // namespace

// Runs for the rows on each UpdateData of the panel, so it sets every node both ways instead of
// relying on what was shown before.
void ChickenClickerFriendListItem::Setup(const ChickenClickerFriendListItemData& newData) {
    data = newData;
    const ChickenClickerFriendsPanelHandler& friends = data.event->FriendsPanel();
    const bool isJoinClaimed = friends.IsJoinClaimed(data.shown.Id);
    const bool isConvertedClaimed = friends.IsConvertedClaimed(data.shown.Id);
    avatar->SetSprite(Clan::ClanAvatarsUtilities::GetPlayerAvatarSpriteFromServerPlayerAvatar(data.shown.Avatar));
    nameText->SetText(ShownName(data.shown.Username));
    joinRewardText->SetText("+" + NumberUtility::Simplify(data.event->Data().friends.joinReward));
    convertedRewardText->SetText("+" + NumberUtility::Simplify(data.event->Data().friends.convertedReward));
    // Being in the list is enough for the join reward, so two states suffice here.
    joinButton->SetActive(!isJoinClaimed);
    joinClaimed->SetActive(isJoinClaimed);
    // Exactly one of these three is active. A friend who has not paid shows convertedNoClaim
    // whatever is stored as claimed; one who has paid shows the button first, and convertedClaimed
    // after the claim.
    convertedButton->SetActive(data.shown.Converted && !isConvertedClaimed);
    convertedNoClaim->SetActive(!data.shown.Converted);
    convertedClaimed->SetActive(data.shown.Converted && isConvertedClaimed);
}

// Neither click redraws the row. The new state appears with the panel's next UpdateData.
void ChickenClickerFriendListItem::OnJoinClick() { data.event->FriendsPanel().ClaimJoin(data.shown.Id); }
void ChickenClickerFriendListItem::OnConvertedClick() { data.event->FriendsPanel().ClaimConverted(data.shown.Id); }

void ChickenClickerFriendListItem::Describe(Fields& field) {
    Base::Describe(field);
    field("avatar", avatar);
    field("nameText", nameText);
    field("joinRewardText", joinRewardText);
    field("convertedRewardText", convertedRewardText);
    field("joinButton", joinButton);
    field("joinClaimed", joinClaimed);
    field("convertedButton", convertedButton);
    field("convertedNoClaim", convertedNoClaim);
    field("convertedClaimed", convertedClaimed);
    field.Call("OnJoinClick", &ChickenClickerFriendListItem::OnJoinClick);
    field.Call("OnConvertedClick", &ChickenClickerFriendListItem::OnConvertedClick);
}

// The server has to be asked for the player's own code, and whether he has entered a friend's.
void ChickenClickerLobbyFriendsPanel::Setup(ChickenClickerEventController& newEvent) {
    event = newEvent;
    joinRewardText->SetText("+" + GroupedText(event->Data().friends.joinReward));
    convertedRewardText->SetText("+" + GroupedText(event->Data().friends.convertedReward));
    // Asked on each Setup. Until the answer is there, UpdateData shows the friends already known
    // along with the loading sign.
    event->FriendsPanel().LoadFriends();
    // A failure is passed over silently here, because the player has not asked for anything yet.
    // WithReferralCode tries again when he wants to invite, and then tells him what went wrong.
    if (!Referrals().IsInitialized())
        ServiceLocator::Find<ReferralCenterServerController>().Refresh(
            {*this, &ChickenClickerLobbyFriendsPanel::UpdateData}, {});
}

void ChickenClickerLobbyFriendsPanel::UpdateData() {
    std::vector<ChickenClickerFriendListItemData> items;
    // Each item takes the event along, since the row's Setup gets nothing but its item.
    for (const ChickenClickerFriendModel& one : event->FriendsPanel().Friends()) items.push_back({event, one});
    friends->Show(*friendMolde, items, &ChickenClickerFriendListItem::Setup);
    const bool isLoading = event->FriendsPanel().IsLoading();
    // An empty list means "no friends" only when no request is running; otherwise the player would
    // read that he has none while they are being fetched.
    nobody->SetActive(items.empty() && !isLoading);
    loading->SetActive(isLoading);
    // Until the service has answered, it is unknown whether a code was entered, so copyButton is
    // shown. With an answer and no code used, enterCodeButton replaces it.
    const bool canEnterCode = Referrals().IsInitialized() && !Referrals().IsReferralCodeUsed();
    enterCodeButton->SetActive(canEnterCode);
    copyButton->SetActive(!canEnterCode);
}

void ChickenClickerLobbyFriendsPanel::Reload() { event->FriendsPanel().LoadFriends(); }

// Reads the code as it is now, so it should be called from within WithReferralCode, when the code
// is known.
std::string ChickenClickerLobbyFriendsPanel::GetShareMessage() const {
    return Localized("ChickenClicker/Friends/Invitation", Referrals().ReferralCode(),
                     ServiceLocator::Find<StoreFunctionalityManager>().GamePageURL());
}

// Asks for the code first if necessary: an invitation without a code would bring nobody anything.
void ChickenClickerLobbyFriendsPanel::WithReferralCode(Delegate<> goOn) {
    // With the code at hand, goOn runs at once, before this method returns, and no waiting screen
    // appears.
    if (Referrals().IsInitialized()) return goOn();
    waiting.BegingWaiting();
    // Holds its own copy of goOn, as the answer comes after this method has returned. The panel is
    // updated first because the answer also decides between enterCodeButton and copyButton.
    const auto onKnown = [this, goOn] {
        waiting.CloseWaiting();
        UpdateData();
        goOn();
    };
    // The waiting screen has to be closed on this path too, or it would stay in front of the
    // player. goOn is dropped, so nothing is shared or copied without a code.
    const auto onFailure = [this](InitializeFailureReason reason) {
        waiting.CloseWaiting();
        // A missing connection gets its own message, as the player can do something about it. All
        // other reasons count as a server error.
        const bool isOffline = reason == InitializeFailureReason::NetworkConnectionError;
        Popup_ConfirmBox::Tell(
            Localized(isOffline ? "Message/Network/InternetIsNotConnect" : "Message/Network/ServerError"));
    };
    ServiceLocator::Find<ReferralCenterServerController>().Refresh({*this, onKnown}, {*this, onFailure});
}

void ChickenClickerLobbyFriendsPanel::Invite() {
    // The message is put together inside the callback. Built before, it could lack a code that is
    // still being fetched.
    WithReferralCode({*this, [this] { SocialSharing::Share({.text = GetShareMessage()}); }});
}

void ChickenClickerLobbyFriendsPanel::InviteCopy() {
    const auto copy = [this] {
        // The player is told of the copy only if the clipboard has accepted the text.
        if (ServiceLocator::Find<Device>().SetClipboard(GetShareMessage()))
            Popup_ConfirmBox::Tell(Localized("Message/ReferralMarketing/Copied"));
    };
    WithReferralCode({*this, copy});
}

void ChickenClickerLobbyFriendsPanel::EnterReferralCode() {
    // Once a code has been entered, UpdateData can swap enterCodeButton for copyButton.
    ServiceLocator::Find<ReferralCodeEntry>().EnterCode(
        Delegate<>(*this, &ChickenClickerLobbyFriendsPanel::UpdateData));
}

void ChickenClickerLobbyFriendsPanel::Describe(Fields& field) {
    Base::Describe(field);
    field("friendMolde", friendMolde);
    field("friends", friends);
    field("nobody", nobody);
    field("loading", loading);
    field("joinRewardText", joinRewardText);
    field("convertedRewardText", convertedRewardText);
    field("enterCodeButton", enterCodeButton);
    field("copyButton", copyButton);
    field.Call("Invite", &ChickenClickerLobbyFriendsPanel::Invite);
    field.Call("InviteCopy", &ChickenClickerLobbyFriendsPanel::InviteCopy);
    field.Call("EnterReferralCode", &ChickenClickerLobbyFriendsPanel::EnterReferralCode);
    field.Call("Reload", &ChickenClickerLobbyFriendsPanel::Reload);
}

}  // namespace ChickenClicker
