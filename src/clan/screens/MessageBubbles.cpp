/*
 * Fills the chat's bubbles from messages and sends off what the player does with them: reporting a
 * message, or answering a request to join. Answers from the server may come after a bubble is
 * gone, so the callbacks belong to the clan and carry copies of what they need. For a join
 * request, Accept and Reject lock the buttons, build one success callback and pass it both to the
 * request and to the failure path. That path may find that the request was handled after all and
 * then ends in the same success callback.
 */
#include "clan/screens/MessageBubbles.h"

#include <algorithm>
#include <utility>

#include "clan/client/ClanController.h"
#include "clan/game/ClanAvatarsUtilities.h"
#include "clan/game/ClanErrorUtilities.h"
#include "clan/game/ClanLogTag.h"
#include "clan/game/Events.h"
#include "foundation/platform/ButtonEx.h"
#include "foundation/platform/TextEx.h"
#include "kit/ValueType.h"
#include "server/client/UnlessDone.h"
#include "shell/framework/Localization.h"

namespace Clan {

const Named<DefaultMessageBubble, Base> namedDefault("DefaultMessageBubble");
const Named<JoinRequestMessageBubble, Base> namedJoinRequest("JoinRequestMessageBubble");
const Named<AutomatedMessageBubble, Base> namedAutomated("AutomatedMessageBubble");

// --- Written messages

void DefaultMessageBubble::Setup(const Message& message) {
    messageId = message.id;
    if (senderNameText) senderNameText->SetText(message.sender.profileName);
    timeText->SetText(message.time);
    messageText->SetText(message.text);
    senderAvatar->SetSprite(ClanAvatarsUtilities::GetPlayerAvatarSpriteFromServerPlayerAvatar(message.sender.avatar));
    onlineFlag->SetActive(message.sender.isOnline);
}

void DefaultMessageBubble::Report() {
    // Both outcomes are only logged, as the bubble no longer exists when the answer comes.
    const auto say = [] { DebugPro::LogInfo<ClanLogTag>("Message Reported Successfully"); };
    const auto fail = [](const ClanFailureResponse& error) {
        DebugPro::LogError<ClanLogTag>("Message Report Failed: " + error.ToString());
    };
    // The clan is the owner of both callbacks, because this bubble is destroyed a few lines below.
    Clan().chat.ReportMessage(messageId, {Clan(), say}, {Clan(), fail});
    Events().Propagate(OnChatMessageReportRequested());
    // Has to stay last: the node takes this bubble with it, so no member may be used afterwards.
    GetNode().DestroyNow();
}

void DefaultMessageBubble::Describe(Fields& field) {
    Base::Describe(field);
    field("senderNameText", senderNameText, {.optional = true});
    field("timeText", timeText);
    field("messageText", messageText);
    field("senderAvatar", senderAvatar);
    field("onlineFlag", onlineFlag);
    field("reportBubble", reportBubble, {.optional = true});
    field.Call("OpenReportBubble", &DefaultMessageBubble::OpenReportBubble);
    field.Call("Report", &DefaultMessageBubble::Report);
}

// --- Requests to join

void JoinRequestMessageBubble::Setup(const Message& message, bool& newMayBeHandled, Delegate<> newOnJoinRequestHandled,
                                     OnFail newOnRefused) {
    messageId = message.id;
    // Points to the caller's flag and does not copy it, so an attempt noted by this bubble is
    // known to the next bubble for the same request.
    mayBeHandled = newMayBeHandled;
    requesterId = message.sender.id;
    onJoinRequestHandled = std::move(newOnJoinRequestHandled);
    onRefused = std::move(newOnRefused);
    requesterNameText->SetText(message.sender.profileName);
    levelNumberText->SetText(std::to_string(message.sender.level));
    requesterAvatar->SetSprite(
        ClanAvatarsUtilities::GetPlayerAvatarSpriteFromServerPlayerAvatar(message.sender.avatar));
}

// Owned by the clan, as the chat may have been made anew when the answer comes.
template <class Event>
OnSuccess JoinRequestMessageBubble::Handled(const Event& event) const {
    // The callback and the event are copied into the closure, so neither depends on this bubble.
    // The owner's callback runs before the event goes out.
    return {Clan(), [handled = onJoinRequestHandled, event] {
                handled();
                Events().Propagate(event);
            }};
}

void JoinRequestMessageBubble::Accept() {
    // Both buttons are locked, so that a request can't be accepted and rejected at once. Fail
    // unlocks them.
    SetButtonsInteractable(false);
    const OnSuccess handled = Handled(JoinRequestAcceptedEvent());
    // UnlessHandled is evaluated as an argument, so the attempt is already noted when the request
    // is sent.
    Clan().teams.Accept(requesterId, handled, UnlessHandled(handled));
}

void JoinRequestMessageBubble::Reject() {
    SetButtonsInteractable(false);
    const OnSuccess handled = Handled(JoinRequestRejectedEvent());
    Clan().teams.Reject(requesterId, handled, UnlessHandled(handled));
}

void JoinRequestMessageBubble::SetButtonsInteractable(bool interactable) {
    ButtonEx::SetInteractable(*acceptButton, interactable);
    ButtonEx::SetInteractable(*rejectButton, interactable);
}

// A request that has left the chat was handled. If the server refuses the first attempt, that may have been somebody
// else, so the player reads why. An attempt counts from its beginning, as the chat may be drawn anew before it ends.
OnFail JoinRequestMessageBubble::UnlessHandled(const OnSuccess& handled) {
    // Holds a copy of the id, as the test runs after a later refresh of the chat, when the bubble
    // may be gone.
    const auto isGone = [id = messageId] {
        return std::ranges::count(Clan().models.chat.messages, id, &Message::id) == 0;
    };
    // A refusal goes to the owner's callback, which works without the bubble. Other errors are
    // shown on the bubble itself, and dropped if it no longer exists.
    const auto tell = [bubble = Ref(*this), refused = onRefused](const ClanFailureResponse& error) {
        if (error.IsRefusal()) return refused(error);
        if (bubble) bubble->Fail(error);
    };
    const OnFail fail(Clan(), tell);
    const OnFail failUnlessGone =
        UnlessDone<ClanFailureResponse>(Clan().chat, &ChatController::RefreshMessages, isGone, handled, fail);
    // The exchange returns the old flag and sets it in one step. On the first attempt it was
    // false, so a refusal is told at once and only other errors, such as a lost answer, lead to a
    // look at the chat. On a second attempt it is true, and even a refusal is checked first, since
    // the earlier try may have succeeded.
    if (std::exchange(*mayBeHandled, true)) return failUnlessGone;
    return {Clan(), [failUnlessGone, fail](const ClanFailureResponse& error) {
                error.IsRefusal() ? fail(error) : failUnlessGone(error);
            }};
}

void JoinRequestMessageBubble::Fail(const ClanFailureResponse& error) {
    SetButtonsInteractable(true);
    ClanErrorUtilities::ShowAnimatedError(error, *errorsParent);
}

void JoinRequestMessageBubble::Describe(Fields& field) {
    Base::Describe(field);
    field("requesterNameText", requesterNameText);
    field("levelNumberText", levelNumberText);
    field("requesterAvatar", requesterAvatar);
    field("acceptButton", acceptButton);
    field("rejectButton", rejectButton);
    field("errorsParent", errorsParent);
    field.Call("Accept", &JoinRequestMessageBubble::Accept);
    field.Call("Reject", &JoinRequestMessageBubble::Reject);
}

// --- Players who came or went

void AutomatedMessageBubble::Setup(const Message& message) {
    // The term comes in through Describe and not from the message, so the same code serves
    // arrivals and departures.
    text->SetText(Localized(term, TextEx::AsWritten(message.sender.profileName)));
}

void AutomatedMessageBubble::Describe(Fields& field) {
    Base::Describe(field);
    field("text", text);
    field("term", term);
}

}  // namespace Clan
