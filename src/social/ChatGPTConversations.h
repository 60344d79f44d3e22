#pragma once

#include <list>
#include <string>
#include <vector>

#include "foundation/base/ServiceLocator.h"
#include "kit/Describe.h"
#include "kit/Ptr.h"
#include "kit/Signal.h"

struct ChatGPTMessage {
    std::string Role;  // "user" is the player
    std::string Content;

    void Describe(Fields& field);
};

// A service that continues conversations. It brings its own address and key.
class ChatCompletionClient : public virtual Service {
  public:
    // `onAnswer` gets the first answer that the service suggests, or none. It is not called if the service cannot be
    // reached.
    virtual void Complete(std::string_view model, const std::vector<ChatGPTMessage>& messages,
                          Delegate<Ptr<const ChatGPTMessage>> onAnswer) = 0;
};

// The messages of a conversation, oldest first. They are stored with each change.
class ChatGPTConversation : public virtual Living {
  public:
    explicit ChatGPTConversation(std::string id);

    const std::string& ID() const { return id; }
    const std::string& Title() const { return title; }
    void SetTitle(std::string newTitle);
    const std::vector<ChatGPTMessage>& Messages() const { return messages; }
    bool IsEmpty() const { return messages.empty(); }
    void AddMessage(std::string role, std::string content);
    void ClearMessages();

    Signal<> OnMessagesChanged;

  private:
    void Save() const;

    const std::string id;
    std::string title;
    std::vector<ChatGPTMessage> messages;
};

// The player's conversations with a character of the game.
class ChatGPTConversationsHandler : public virtual Service {
  public:
    ChatGPTConversationsHandler();

    const std::list<ChatGPTConversation>& Conversations() const { return conversations; }
    ChatGPTConversation& CreateNewConversation();
    Ptr<ChatGPTConversation> FindConversationByID(std::string_view id);
    void DeleteConversation(std::string_view id);  // its messages stay stored
    void ClearConversations();

    // `onComplete` is called once the answer is part of the conversation. Without a connection it is never called.
    void SendMessageInConversation(std::string_view conversationID, const std::string& message, Delegate<> onComplete);

  private:
    void SaveConversations() const;

    std::list<ChatGPTConversation> conversations;
};
