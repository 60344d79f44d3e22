#include <algorithm>
#include <map>
#include <optional>
#include <set>
#include <utility>

#include "clan/client/ClanController.h"
#include "clan/game/ClanErrorUtilities.h"
#include "clan/game/ClanServerConfig.h"
#include "clan/game/Events.h"
#include "clan/game/Keys.h"
#include "clan/screens/ClanSubTab.h"
#include "clan/screens/FriendsPlayerRow.h"
#include "clan/screens/LifeRequestMessageBubble.h"
#include "clan/screens/Popup_FriendsSearch.h"
#include "clan/screens/TimerButton.h"
#include "foundation/base/DeviceClock.h"
#include "foundation/platform/ButtonEx.h"
#include "kit/Text.h"
#include "kit/ValueType.h"
#include "server/client/UnlessDone.h"
#include "shell/framework/Localization.h"
#include "social/client/FriendsService.h"
#include "ui/widgets/RowList.h"

namespace Clan {

namespace {

using FriendsInbox = std::vector<FriendInboxMessageResponseModel>;

// After a failure the player's inbox tells whether the server has done what it was asked for.
FriendsService::OnFail UnlessInbox(auto showsIt, Delegate<> onSuccess, FriendsService::OnFail onFail) {
    const auto isDone = [showsIt](const FriendInboxResponseBody& inbox) { return showsIt(inbox.results); };
    return UnlessDone<BrisquelJWTFailureResponse, FriendInboxResponseBody>(Friends(), &FriendsService::GetInbox, isDone,
                                                                           std::move(onSuccess), std::move(onFail));
}

// A message that has left the inbox was answered.
FriendsService::OnFail UnlessGone(int messageId, Delegate<> onSuccess, FriendsService::OnFail onFail) {
    const auto isGone = [messageId](const FriendsInbox& inbox) {
        return std::ranges::count(inbox, messageId, &FriendInboxMessageResponseModel::id) == 0;
    };
    return UnlessInbox(isGone, std::move(onSuccess), std::move(onFail));
}

// For a first attempt: if the server refuses it, somebody else may have answered, so the player reads why.
FriendsService::OnFail UnlessAnswered(int messageId, Delegate<> onSuccess, FriendsService::OnFail onFail) {
    const FriendsService::OnFail failUnlessGone = UnlessGone(messageId, std::move(onSuccess), onFail);
    return {Friends(), [failUnlessGone, onFail](const BrisquelJWTFailureResponse& failure) {
                failure.IsRefusal() ? onFail(failure) : failUnlessGone(failure);
            }};
}

// A request to become the player's friend.
class FriendRequestView : public Base {
  public:
    // `newMayBeAnswered` outlives the view, which is made anew with each look at the inbox.
    // `newOnRefused` is called if the server refuses the answer.
    void Setup(const FriendInboxMessageResponseModel& newRequest, bool& newMayBeAnswered,
               Delegate<> newOnRequestHandled, Delegate<> newOnRefused) {
        request = newRequest;
        mayBeAnswered = newMayBeAnswered;
        onRequestHandled = std::move(newOnRequestHandled);
        onRefused = std::move(newOnRefused);
        usernameText->SetText(FriendName(request.sender));
    }
    // If both have asked each other, the other one may have accepted first. Then this request is gone, as they are
    // friends already.
    void Accept() {
        const auto areFriends = [id = request.sender.id](const GetFriendsResponseBody& answer) {
            return std::ranges::count(answer.friends, id, &FriendPlayerResponseModel::id) > 0;
        };
        const FriendsService::OnFail fail = UnlessHandled();
        const FriendsService::OnFail failUnlessFriends = UnlessDone<BrisquelJWTFailureResponse, GetFriendsResponseBody>(
            Friends(), &FriendsService::GetFriends, areFriends, onRequestHandled, fail);
        const auto decide = [fail, failUnlessFriends](const BrisquelJWTFailureResponse& failure) {
            failure.IsRefusal() ? failUnlessFriends(failure) : fail(failure);
        };
        SetButtonsInteractable(false);
        Friends().AcceptFriendRequest(request.sender.id, Handled(), {Friends(), decide});
    }
    void Reject() {
        SetButtonsInteractable(false);
        Friends().RejectFriendRequest(request.sender.id, Handled(), UnlessHandled());
    }

    void Describe(Fields& field) override {
        Base::Describe(field);
        field("usernameText", usernameText);
        field("acceptButton", acceptButton);
        field("rejectButton", rejectButton);
        field.Call("Accept", &FriendRequestView::Accept);
        field.Call("Reject", &FriendRequestView::Reject);
    }

  private:
    void SetButtonsInteractable(bool interactable) {
        ButtonEx::SetInteractable(*acceptButton, interactable);
        ButtonEx::SetInteractable(*rejectButton, interactable);
    }
    // Owned by the service, as the list may have been made anew when the answer comes.
    FriendsService::OnAction Handled() const {
        return {Friends(), [handled = onRequestHandled](const FriendActionResponseBody&) { handled(); }};
    }
    FriendsService::OnFail UnlessHandled() {
        const auto unless = std::exchange(*mayBeAnswered, true) ? UnlessGone : UnlessAnswered;
        return unless(request.id, onRequestHandled, {*this, &FriendRequestView::Fail});
    }
    void Fail(const BrisquelJWTFailureResponse& failure) {
        SetButtonsInteractable(true);
        ClanErrorUtilities::OpenErrorConfirmPopup(ClanFailureResponse(failure));
        const Delegate<> refused = onRefused;  // the view may be gone before it ends
        if (failure.IsRefusal()) refused();
    }

    Ref<TextAdapter> usernameText;
    Ref<Button> acceptButton;
    Ref<Button> rejectButton;
    FriendInboxMessageResponseModel request;
    Delegate<> onRequestHandled;
    Delegate<> onRefused;
    Ptr<bool> mayBeAnswered;  // by the player himself, who has tried before
};
const Named<FriendRequestView, Base> namedRequest("FriendRequestView");

// One of the page's lists. It reports whenever it has been fetched.
class FriendsSubTab : public ClanSubTab {
  public:
    void SetOnContentChanged(Delegate<> told) { onContentChanged = std::move(told); }
    bool IsKnown() const { return isKnown; }  // whether it has ever been fetched
    virtual bool HasContent() const = 0;

  protected:
    void TellContentChanged() {
        isKnown = true;
        onContentChanged();
    }

  private:
    Delegate<> onContentChanged;
    bool isKnown = false;
};

class FriendsListSubTab : public FriendsSubTab {
  public:
    bool HasContent() const override { return !friends.empty(); }

    void Describe(Fields& field) override {
        FriendsSubTab::Describe(field);
        field("rowMolde", rowMolde);
    }

  protected:
    ClanContentContainer::Content GetContent() override {
        return {.refresh = {*this, &FriendsListSubTab::RefreshContent},
                .isAvailable = {*this, &FriendsListSubTab::HasContent},
                .fill = {*this, &FriendsListSubTab::Fill},
                .keepsRows = true};
    }

  private:
    void Fill(Node& list) { list.Get<RowList>()->Show(*rowMolde, friends, &FriendsPlayerRow::SetupForFriend); }
    void RefreshContent(OnSuccess onSuccess, OnFail onFail) {
        const auto take = [this, onSuccess](const GetFriendsResponseBody& answer) {
            friends = answer.friends;
            TellContentChanged();
            onSuccess();
        };
        const auto fail = [onFail](const BrisquelJWTFailureResponse& error) { onFail(ClanFailureResponse(error)); };
        Friends().GetFriends({*this, take}, {*this, fail});
    }

    std::vector<FriendPlayerResponseModel> friends;
    Ref<FriendsPlayerRow> rowMolde;  // inactive, to be copied
};
const Named<FriendsListSubTab, ClanSubTab> namedList("FriendsListSubTab");

// The player's own latest request for lives, 0 if there is none.
int OwnLifeRequestIn(const FriendsInbox& inbox) {
    int latest = 0;
    for (const FriendInboxMessageResponseModel& message : inbox)
        if (message.sender.id != 0 && Lowered(message.type) == "myliferequest") latest = std::max(latest, message.id);
    return latest;
}

// Requests from friends, and from players who want to become friends.
class FriendsRequestsSubTab : public FriendsSubTab {
  public:
    bool HasContent() const override { return !requests.empty(); }
    const FriendsInbox& Requests() const { return requests; }
    void SetOnFriendRequestHandled(Delegate<> told) { onFriendRequestHandled = std::move(told); }

  protected:
    ClanContentContainer::Content GetContent() override {
        return {.refresh = {*this, &FriendsRequestsSubTab::RefreshContent},
                .isAvailable = {*this, &FriendsRequestsSubTab::HasContent},
                .fill = {*this, &FriendsRequestsSubTab::FillRequests}};
    }

  private:
    static bool IsSupported(const FriendInboxMessageResponseModel& message) {
        const std::string type = Lowered(message.type);
        return message.sender.id != 0 && (type == "friendrequest" || type == "liferequest" || type == "myliferequest");
    }

    // Drops the requests that the player has answered. The server may still report them if it was asked before.
    void KeepOpenRequests() {
        std::erase_if(requests, [this](const auto& message) {
            return !IsSupported(message) || handledRequests.contains(message.id);
        });
    }

    void RefreshContent(OnSuccess onSuccess, OnFail onFail) {
        const auto take = [this, onSuccess](const FriendInboxResponseBody& answer) {
            requests = answer.results;
            KeepOpenRequests();
            TellContentChanged();
            onSuccess();
        };
        const auto fail = [onFail](const BrisquelJWTFailureResponse& error) { onFail(ClanFailureResponse(error)); };
        Friends().GetInbox({*this, take}, {*this, fail});
    }

    void FillRequests(Node& parent) {
        for (const FriendInboxMessageResponseModel& message : requests)
            if (Lowered(message.type) == "friendrequest")
                AddFriendRequest(message, parent);
            else
                AddLifeRequest(message, parent);
    }

    void AddFriendRequest(const FriendInboxMessageResponseModel& message, Node& parent) {
        const auto handle = [this, id = message.id] {
            handledRequests.insert(id);
            KeepOpenRequests();
            ShowContent();  // at once, even if the requests are being fetched already
            onFriendRequestHandled();
        };
        Template::Find("Moldes/clan/FriendRequestView")
            ->Place<FriendRequestView>(parent)
            ->Setup(message, perhapsAnswered[message.id], {*this, handle},
                    {*this, [this] { RefreshAfterChange(); }});  // the request may have been taken back
    }

    // A request asks each friend for one life. Once the player has given it, it counts as given, even if the server
    // still reports the request. How many friends have helped the player himself is not known here.
    void AddLifeRequest(const FriendInboxMessageResponseModel& message, Node& parent) {
        const std::string senderId = std::to_string(message.sender.id);
        const bool isMine = ServiceLocator::Find<ClanController>().models.me.Is(senderId);
        const Ptr<const Template> molde =
            Template::Find(isMine ? "Moldes/clan/chat/MyLifeRequestToFriends" : "Moldes/clan/chat/LifeExchangeMessage");
        const bool isGiven = givenLives.contains(message.id);
        molde->Place<LifeRequestMessageBubble>(parent)->Setup(
            {.requester = {.id = senderId,
                           .profileName = FriendName(message.sender),
                           .avatar = message.sender.avatar,
                           .isOnline = message.sender.isOnline},
             .donatedHeartsCount = isGiven ? 1 : 0,
             .canDonate = !isGiven},
            {*this, [this, messageId = message.id, friendId = message.sender.id](LifeRequestMessageBubble& touched) {
                 DonateHeart(messageId, friendId, touched);
             }});
    }

    void DonateHeart(int messageId, int friendId, LifeRequestMessageBubble& touched) {
        const Ref<LifeRequestMessageBubble> bubble = touched;
        const auto succeed = [this, bubble] {
            if (bubble) bubble->OnDonated(0);
            if (IsActive()) DelayCall(Seconds(0.5f), [this] { Refresh(); });  // otherwise it refreshes when opened
        };
        const auto fail = [this, bubble, messageId](const BrisquelJWTFailureResponse& error) {
            givenLives.erase(messageId);
            if (!error.IsRefusal()) perhapsAnswered[messageId] = true;
            if (bubble)
                bubble->OnDonationFailed(ClanErrorUtilities::ExtractErrorMessage(ClanFailureResponse(error)));
            else
                Refresh();  // which shows the request anew
        };
        givenLives.insert(messageId);
        const auto unless = perhapsAnswered[messageId] ? UnlessGone : UnlessAnswered;
        Friends().DonateLives(friendId, {*this, [succeed](const FriendActionResponseBody&) { succeed(); }},
                              unless(messageId, {*this, succeed}, {*this, fail}));
        Events().Propagate(OnLifeDonationRequested());
    }

    FriendsInbox requests;
    std::set<int> givenLives;             // by message
    std::set<int> handledRequests;        // friend requests, by message
    std::map<int, bool> perhapsAnswered;  // both, if an attempt may have worked
    Delegate<> onFriendRequestHandled;
};
const Named<FriendsRequestsSubTab, ClanSubTab> namedRequests("FriendsRequestsSubTab");

// The player's friends, in a team or not.
class FriendsTab : public ClanTabPage {
  public:
    void RefreshVisual() override;
    void OnInviteClick() { GameManager::Instance()->OpenPopup<Popup_FriendsSearch>(); }

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    void SwitchTo(FriendsSubTab& target);
    void OnContentChanged();
    void RefreshFriendsAndRequests();
    void RequestHearts();

    Ref<Node> noFriendsContainer;
    Ref<Node> friendsAndRequestsContainer;
    Ref<FriendsListSubTab> friendsList;
    Ref<FriendsRequestsSubTab> requests;
    Ref<Node> inviteButton;
    Ref<TimerButton> requestHeartButton;
    Ref<Node> requestHeartErrorTextParent;
    Ref<FriendsSubTab> currentSubTab;
    // The player's last request for lives (0 if none) before he asked for more. Kept until the server has surely got
    // the new one, which may have arrived although it seemed to fail.
    std::optional<int> lastRequest;
    DateTime firstAsked;  // for the new one, see ChatTab
};
const Named<FriendsTab, ClanTabPage> namedTab("FriendsTab");

void FriendsTab::OnCreated() {
    requestHeartButton->SetupOnClick({*this, &FriendsTab::RequestHearts});
    requestHeartButton->RefreshButton(LifeRequests::EndOfWait(FriendsLifeRequestEndTime));
    requests->SetOnFriendRequestHandled({*this, &FriendsTab::RefreshFriendsAndRequests});
    for (const Ref<FriendsSubTab>& subTab : {Ref<FriendsSubTab>(friendsList), Ref<FriendsSubTab>(requests)}) {
        subTab->SetOnContentChanged({*this, &FriendsTab::OnContentChanged});
        subTab->Setup({*this, [this, subTab] { SwitchTo(*subTab); }});
    }
    SwitchTo(*friendsList);
}

void FriendsTab::SwitchTo(FriendsSubTab& target) {
    currentSubTab = target;
    friendsList->SetActivenessState(&target == friendsList.Get());
    requests->SetActivenessState(&target == requests.Get());
    inviteButton->SetActive(&target == friendsList.Get());
    if (&target == requests.Get())
        requestHeartButton->RefreshButton(LifeRequests::EndOfWait(FriendsLifeRequestEndTime));
}

// If the player has neither friends nor requests, he is shown the way to new friends, which is beside the list of
// friends. A list that could not be fetched stays visible and says why.
void FriendsTab::OnContentChanged() {
    const bool isKnown = friendsList->IsKnown() && requests->IsKnown();
    const bool hasAny = !isKnown || friendsList->HasContent() || requests->HasContent();
    requestHeartButton->SetVisible(friendsList->HasContent());
    noFriendsContainer->SetActive(!hasAny);
    friendsAndRequestsContainer->SetActive(hasAny);
    if (!hasAny && currentSubTab.Get() != friendsList.Get()) SwitchTo(*friendsList);
}

// Without friends or requests, the page has no button that would show a first request.
void FriendsTab::RefreshVisual() {
    currentSubTab->Refresh();
    if (noFriendsContainer->IsActive()) requests->Refresh();
}

void FriendsTab::RefreshFriendsAndRequests() {
    friendsList->RefreshAfterChange();
    requests->RefreshAfterChange();
}

// The player waits as in the chat, even if he has left the page by then.
void FriendsTab::RequestHearts() {
    const Ref<FriendsTab> self = *this;
    const auto succeed = [self](DateTime asked, const FriendActionResponseBody& answer) {
        LifeRequests::BeginWait(FriendsLifeRequestEndTime, asked);
        if (!self) return;
        self->lastRequest.reset();
        self->requestHeartButton->ExitPendingMode();
        self->requestHeartButton->RefreshButton(LifeRequests::EndOfWait(FriendsLifeRequestEndTime));
        if (!answer.detail.empty())
            ClanErrorUtilities::ShowAnimatedError(answer.detail, *self->requestHeartErrorTextParent);
        self->RefreshFriendsAndRequests();  // the next request for lives is compared with this one
    };
    const auto fail = [this](const BrisquelJWTFailureResponse& error) {
        requestHeartButton->ExitPendingMode();
        ClanErrorUtilities::ShowAnimatedError(ClanFailureResponse(error), *requestHeartErrorTextParent);
    };
    const DateTime now = UtcNow();
    if (!lastRequest && requests->IsKnown()) {
        lastRequest = OwnLifeRequestIn(requests->Requests());
        firstAsked = now;
    }
    const auto hasArrived = [before = lastRequest](const FriendsInbox& inbox) {
        return before && OwnLifeRequestIn(inbox) > *before;
    };
    requestHeartButton->GoToPendingMode();
    Friends().RequestLives(
        {Friends(), [succeed, now](const FriendActionResponseBody& answer) { succeed(now, answer); }},
        UnlessInbox(hasArrived, {Friends(), [succeed, asked = firstAsked] { succeed(asked, {}); }}, {*this, fail}));
}

void FriendsTab::Describe(Fields& field) {
    ClanTabPage::Describe(field);
    field("noFriendsContainer", noFriendsContainer);
    field("friendsAndRequestsContainer", friendsAndRequestsContainer);
    field("friendsList", friendsList);
    field("requests", requests);
    field("inviteButton", inviteButton);
    field("requestHeartButton", requestHeartButton);
    field("requestHeartErrorTextParent", requestHeartErrorTextParent);
    field.Call("OnInviteClick", &FriendsTab::OnInviteClick);
}

}  // namespace

}  // namespace Clan
