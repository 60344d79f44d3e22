#include <algorithm>
#include <map>
#include <optional>
#include <set>

#include "clan/client/ClanController.h"
#include "clan/game/ClanErrorUtilities.h"
#include "clan/game/ClanServerConfig.h"
#include "clan/game/Events.h"
#include "clan/game/Keys.h"
#include "clan/screens/ClanContentContainer.h"
#include "clan/screens/ClanTabPage.h"
#include "clan/screens/LifeRequestMessageBubble.h"
#include "clan/screens/MessageBubbles.h"
#include "clan/screens/Popup_AboutTeam.h"
#include "clan/screens/TimerButton.h"
#include "economy/Events.h"
#include "economy/GameProfiler.h"
#include "foundation/base/DeviceClock.h"
#include "foundation/base/KeyValueStore.h"
#include "kit/ValueType.h"
#include "runtime/interface/Input.h"
#include "runtime/interface/InputField.h"
#include "server/client/UnlessDone.h"

namespace Clan {

namespace {

// Remembers a life that the player gives in answer to a message, until he has been paid for it.
AskedFor<bool> HelpFor(const std::string& messageId) { return AskedFor<bool>("Clan_AskedToHelp_" + messageId); }

// Pays only once, whether the answer or the chat tells that the life was given.
void PayForHelp(const std::string& messageId) {
    if (!HelpFor(messageId).Open()) return;
    KeyValues().Together([&messageId] {
        HelpFor(messageId).Settle();
        Profile().ChangeCoin(ClanServerConfig::Current().helpCoinAmount, "Clan");
    });
    Events().Propagate(UpdateGUIEvent());
}

// Whether the player is among those who have answered this request for lives.
bool HasHelped(const std::string& messageId) {
    const std::vector<Message>& messages = Clan().models.chat.messages;
    const auto request = std::ranges::find(messages, messageId, &Message::id);
    return request != messages.end() && std::ranges::count(request->sender.donors, Clan().models.me.id) > 0;
}

// The player's own latest message of this type.
Message OwnLast(std::string_view type) {
    const auto isOwn = [type](const Message& message) {
        return message.type == type && message.sender.Is(Clan().models.me.id);
    };
    const std::vector<Message>& messages = Clan().models.chat.messages;
    const auto newest = std::ranges::find_if(messages, isOwn);
    return newest == messages.end() ? Message() : *newest;
}

// Whether the player has written this text after the message `since`.
bool HasSaid(const std::string& text, const std::string& since) {
    for (const Message& message : Clan().models.chat.messages) {
        if (message.id == since) return false;
        if (message.type == "Conversation" && message.text == text && message.sender.Is(Clan().models.me.id))
            return true;
    }
    return false;
}

// Where a team talks and asks for lives.
class ChatTab : public ClanTabPage {
  public:
    void RefreshVisual() override;
    void OnTeamAvatarClick() { GameManager::Instance()->OpenPopup<Popup_AboutMyTeam>(); }
    void OnMessageEnded();
    void OnSendClick() { messageInput->GetText().empty() ? messageInput->Focus() : SendMessage(); }
    void SendMessage();

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;
    void OnFocusChanged(bool focused) override;

  private:
    void RefreshMessages(OnSuccess onSuccess, OnFail onFail);
    void CheckTeam();
    void ShowRefusal(const ClanFailureResponse& error);
    void FillVisualFromCache(Node& parent);
    void AddBubble(const Message& message, Node& parent);
    void AddLifeRequest(const Message& message, Node& parent);
    void AskForLives();
    void DonateHeart(LifeRequestMessageBubble& bubble);

    Ref<InputField> messageInput;
    Ref<Node> sendMessageErrorTextParent;
    Ref<TimerButton> requestHeartButton;
    Ref<Node> requestHeartErrorTextParent;
    Ref<TextAdapter> teamNameText;
    Ref<TeamAvatarImage> teamAvatarImage;
    Ref<ClanContentContainer> contentContainer;
    // By message: lives given by the player, which the chat may not list yet. 0 while the server is being asked.
    std::map<std::string, int> helpedRequests;
    std::set<std::string> handledJoinRequests;   // the server may still report them
    std::map<std::string, bool> perhapsHandled;  // true once the player has tried
    // What the player has tried to say in vain, each with his last message until then.
    std::map<std::string, std::string> unsaid;
    // The player's last request for lives ("" if none) before he asked for more. Kept until the server has surely got
    // the new one, which may have arrived although it seemed to fail.
    std::optional<std::string> lastRequest;
    // When he first asked for the new one. If the answer was lost, the wait counts from then, even if only a later
    // attempt has arrived: too short a wait ends with a refusal, but too long a wait costs him lives.
    DateTime firstAsked;
};

const Named<ChatTab, ClanTabPage> named("ChatTab");

void ChatTab::OnCreated() {
    teamNameText->SetText(Clan().models.myTeam.name);
    teamAvatarImage->SetupBasedFromServerResponse(Clan().models.myTeam.avatar);
    requestHeartButton->SetupOnClick({*this, &ChatTab::AskForLives});
    contentContainer->Setup({.refresh = {*this, &ChatTab::RefreshMessages},
                             .isAvailable = {*this, [] { return !Clan().models.chat.messages.empty(); }},
                             .fill = {*this, &ChatTab::FillVisualFromCache}});
}

void ChatTab::RefreshVisual() {
    teamAvatarImage->SetupBasedFromServerResponse(Clan().models.myTeam.avatar);
    contentContainer->TryRefreshContent();
}

// Others may have written while the game was in the background.
void ChatTab::OnFocusChanged(bool focused) {
    if (focused) RefreshVisual();
}

void ChatTab::RefreshMessages(OnSuccess onSuccess, OnFail onFail) {
    const auto succeed = [this, onSuccess] {
        if (Clan().models.chat.messages.empty()) CheckTeam();
        onSuccess();
    };
    const auto fail = [this, onFail](const ClanFailureResponse& error) {
        if (error.IsRefusal()) CheckTeam();
        onFail(error);
    };
    requestHeartButton->RefreshButton(LifeRequests::EndOfWait(ClanLifeRequestEndTime));
    Clan().chat.RefreshMessages({*this, succeed}, {*this, fail});
}

// If the team has sent the player away, he has no chat, and the server refuses what he does here. The popup around this
// page acts once his team has been fetched.
void ChatTab::CheckTeam() { Clan().teams.RefreshMyTeam({}, {}); }

// Somebody else may have answered the request that the player has touched. The reason stands outside the chat, which is
// drawn anew.
void ChatTab::ShowRefusal(const ClanFailureResponse& error) {
    ClanErrorUtilities::ShowAnimatedError(error, *sendMessageErrorTextParent);
    contentContainer->RefreshAfterChange();
    CheckTeam();
}

// --- Messages, the newest at the bottom

void ChatTab::FillVisualFromCache(Node& parent) {
    const std::vector<Message>& messages = Clan().models.chat.messages;
    std::for_each(messages.rbegin(), messages.rend(), [&](const Message& message) { AddBubble(message, parent); });
    // What has arrived after all leaves the input, and he can say the same once more.
    std::erase_if(unsaid, [this](const auto& message) {
        const auto& [text, before] = message;
        if (!HasSaid(text, before)) return false;
        if (messageInput->GetText() == text) messageInput->SetText("");
        return true;
    });
}

// Types of messages that only newer servers know are skipped.
void ChatTab::AddBubble(const Message& message, Node& parent) {
    const std::string& type = message.type;
    if (message.sender.id.empty()) return;
    if (type == "Conversation") {
        const bool isMine = message.sender.Is(Clan().models.me.id);
        Template::Find(isMine ? "Moldes/clan/chat/MyDefaultMessage" : "Moldes/clan/chat/DefaultMessage")
            ->Place<DefaultMessageBubble>(parent)
            ->Setup(message);
    } else if (type == "JoinRequest") {
        if (handledJoinRequests.contains(message.id)) return;
        const auto handle = [this, id = message.id] {
            handledJoinRequests.insert(id);
            contentContainer->UpdateVisualState();  // at once, even if the chat is being fetched already
            RefreshVisual();
        };
        Template::Find("Moldes/clan/chat/JoinRequestMessage")
            ->Place<JoinRequestMessageBubble>(parent)
            ->Setup(message, perhapsHandled[message.id], {*this, handle}, {*this, &ChatTab::ShowRefusal});
    } else if (type == "LifeRequest") {
        AddLifeRequest(message, parent);
    } else if (type == "Join" || type == "Leave" || type == "Kick") {
        Template::Find("Moldes/clan/chat/" + type + "Message")->Place<AutomatedMessageBubble>(parent)->Setup(message);
    }
}

void ChatTab::AddLifeRequest(const Message& message, Node& parent) {
    const User& me = Clan().models.me;
    const bool isMine = message.sender.Is(me.id);
    const bool isHelpListed = std::ranges::count(message.sender.donors, me.id) > 0;
    if (isHelpListed) PayForHelp(message.id);
    const auto unlistedHelp = isHelpListed ? helpedRequests.end() : helpedRequests.find(message.id);
    const bool hasUnlistedHelp = unlistedHelp != helpedRequests.end();
    const Ptr<const Template> molde =
        Template::Find(isMine ? "Moldes/clan/chat/MyLifeExchangeMessage" : "Moldes/clan/chat/LifeExchangeMessage");
    molde->Place<LifeRequestMessageBubble>(parent)->Setup(
        {.messageId = message.id,
         .requester = message.sender,
         .donatedHeartsCount = message.sender.donationsCount + (hasUnlistedHelp ? unlistedHelp->second : 0),
         .maxHeartsCount = ClanServerConfig::Current().maxHeartsToBeDonatedCount,
         .canDonate = !isHelpListed && !hasUnlistedHelp},
        {*this, &ChatTab::DonateHeart});
}

// --- Writing

// Enter sends the message. A touch elsewhere leaves it in the input.
void ChatTab::OnMessageEnded() {
    if (Input::WentDown(Key::Enter)) SendMessage();
}

// The input is emptied at once, so that nobody sends a message twice. One that has not arrived is put back. If it is
// sent again, the chat is looked at first, as it may have arrived all the same.
void ChatTab::SendMessage() {
    const std::string text = messageInput->GetText();
    if (text.empty()) return;
    messageInput->SetText("");
    const auto former = unsaid.extract(text);
    const std::string before = former ? former.mapped() : OwnLast("Conversation").id;
    const auto fail = [this, text, before](const ClanFailureResponse& error) {
        if (messageInput->GetText().empty()) messageInput->SetText(text);
        unsaid[text] = before;
        ClanErrorUtilities::ShowAnimatedError(error, *sendMessageErrorTextParent);
        if (error.IsRefusal()) CheckTeam();
    };
    const auto hasArrived = [text, before] { return HasSaid(text, before); };
    const auto show = [this] {
        contentContainer->UpdateVisualState();  // at once, even if the chat is being fetched already
        contentContainer->RefreshAfterChange();
    };
    const OnSuccess succeed(*this, show);
    const OnFail look = UnlessDone<ClanFailureResponse>(Clan().chat, &ChatController::RefreshMessages, hasArrived,
                                                        succeed, {*this, fail});
    const auto send = [text, succeed, look] { Clan().chat.SendMessage(text, succeed, look); };
    if (!former) return send();
    Clan().chat.RefreshMessages({Clan(), [hasArrived, succeed, send] { hasArrived() ? succeed() : send(); }},
                                {*this, fail});
}

// --- Lives

// Once the server has agreed, the player waits, even if he has left the chat by then. If he has put his phone away, the
// answer is read much later, so the time since he asked counts.
void ChatTab::AskForLives() {
    const Ref<ChatTab> self = *this;
    const auto succeed = [self](DateTime asked) {
        LifeRequests::BeginWait(ClanLifeRequestEndTime, asked);
        if (!self) return;
        self->lastRequest.reset();
        self->requestHeartButton->ExitPendingMode();
        self->requestHeartButton->RefreshButton(LifeRequests::EndOfWait(ClanLifeRequestEndTime));
        self->contentContainer->RefreshAfterChange();
        Events().Propagate(OnLifeRequested(), self.Get());
    };
    const auto fail = [this](const ClanFailureResponse& error) {
        requestHeartButton->ExitPendingMode();
        RefreshVisual();
        ClanErrorUtilities::ShowAnimatedError(error, *requestHeartErrorTextParent);
        if (error.IsRefusal()) CheckTeam();
    };
    const DateTime now = UtcNow();
    if (!lastRequest) {
        lastRequest = OwnLast("LifeRequest").id;
        firstAsked = now;
    }
    const auto hasArrived = [before = *lastRequest] {
        const std::string last = OwnLast("LifeRequest").id;  // empty if the former one has left the chat
        return !last.empty() && last != before;
    };
    requestHeartButton->GoToPendingMode();
    Clan().donations.AskForDonation(
        {Clan(), [succeed, now] { succeed(now); }},
        UnlessDone<ClanFailureResponse>(Clan().chat, &ChatController::RefreshMessages, hasArrived,
                                        {Clan(), [succeed, asked = firstAsked] { succeed(asked); }}, {*this, fail}));
}

// The player gets the coins for helping even if the bubble is gone by then.
void ChatTab::DonateHeart(LifeRequestMessageBubble& touched) {
    const Ref<ChatTab> self = *this;
    const Ref<LifeRequestMessageBubble> bubble = touched;
    const std::string messageId = touched.GetRequest().messageId;
    const auto succeed = [self, bubble, messageId] {
        PayForHelp(messageId);
        if (self) self->helpedRequests[messageId] = 1;
        if (bubble) bubble->OnDonated(ClanServerConfig::Current().helpCoinAmount);
    };
    const auto fail = [self, bubble, messageId](const ClanFailureResponse& error) {
        if (!self) return;
        self->helpedRequests.erase(messageId);
        if (error.IsRefusal()) return self->ShowRefusal(error);
        if (bubble)
            bubble->OnDonationFailed(ClanErrorUtilities::ExtractErrorMessage(error));
        else
            self->contentContainer->TryRefreshContent();
    };
    const OnFail failUnlessHelped = UnlessDone<ClanFailureResponse>(Clan().chat, &ChatController::RefreshMessages,
                                                                    [messageId] { return HasHelped(messageId); },
                                                                    {Clan(), succeed}, {Clan(), fail});
    // If the first attempt is refused, this help brings nothing: the player may have been paid on another phone.
    const bool isRepeated = HelpFor(messageId).Ask(true);
    const auto decide = [messageId, isRepeated, fail, failUnlessHelped](const ClanFailureResponse& error) {
        if (isRepeated || !error.IsRefusal()) return failUnlessHelped(error);
        HelpFor(messageId).Settle();
        fail(error);
    };
    helpedRequests[messageId] = 0;
    Clan().donations.Donate(touched.GetRequest().requester.id, {Clan(), succeed}, {Clan(), decide});
    Events().Propagate(OnLifeDonationRequested());
}

void ChatTab::Describe(Fields& field) {
    ClanTabPage::Describe(field);
    field("messageInput", messageInput);
    field("sendMessageErrorTextParent", sendMessageErrorTextParent);
    field("requestHeartButton", requestHeartButton);
    field("requestHeartErrorTextParent", requestHeartErrorTextParent);
    field("teamNameText", teamNameText);
    field("teamAvatarImage", teamAvatarImage);
    field("contentContainer", contentContainer);
    field.Call("OnTeamAvatarClick", &ChatTab::OnTeamAvatarClick);
    field.Call("OnMessageEnded", &ChatTab::OnMessageEnded);
    field.Call("OnSendClick", &ChatTab::OnSendClick);
}

}  // namespace

}  // namespace Clan
