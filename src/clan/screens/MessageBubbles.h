#pragma once

#include "clan/client/ModelsContainer.h"
#include "clan/client/RequestController.h"
#include "foundation/platform/Base.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/Image.h"
#include "ui/TextAdapter.h"

namespace Clan {

// A message that somebody has written. Other players may report it.
class DefaultMessageBubble : public Base {
  public:
    void Setup(const Message& message);
    void OpenReportBubble() { reportBubble->SetActive(true); }
    void Report();

    void Describe(Fields& field) override;

  private:
    Ref<TextAdapter> senderNameText;
    Ref<TextAdapter> timeText;
    Ref<TextAdapter> messageText;
    Ref<Image> senderAvatar;
    Ref<Node> onlineFlag;
    Ref<Node> reportBubble;  // closes by itself; the player's own have none
    std::string messageId;
};

// A request to join the team.
class JoinRequestMessageBubble : public Base {
  public:
    // `newMayBeHandled` outlives the bubble, which is made anew with each look at the chat.
    // `newOnRefused` is called if the server refuses the answer.
    void Setup(const Message& message, bool& newMayBeHandled, Delegate<> newOnJoinRequestHandled, OnFail newOnRefused);
    void Accept();
    void Reject();

    void Describe(Fields& field) override;

  private:
    template <class Event>
    OnSuccess Handled(const Event& event) const;
    OnFail UnlessHandled(const OnSuccess& handled);
    void SetButtonsInteractable(bool interactable);
    void Fail(const ClanFailureResponse& error);

    Ref<TextAdapter> requesterNameText;
    Ref<TextAdapter> levelNumberText;
    Ref<Image> requesterAvatar;
    Ref<Button> acceptButton;
    Ref<Button> rejectButton;
    Ref<Node> errorsParent;
    std::string messageId;
    std::string requesterId;
    Delegate<> onJoinRequestHandled;
    OnFail onRefused;
    Ptr<bool> mayBeHandled;  // by the player himself, who has tried before
};

// Tells that a player came or went.
class AutomatedMessageBubble : public Base {
  public:
    void Setup(const Message& message);

    void Describe(Fields& field) override;

  private:
    Ref<TextAdapter> text;
    std::string term;  // the words around the name
};

}  // namespace Clan
