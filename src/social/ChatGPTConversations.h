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

// A service that goes on with conversations. Its address and key are its own settings.
class ChatCompletionClient : public virtual Service {
  public:
    // Told the first thing that it would say, or none. Not told when it cannot be reached.
    virtual void Complete(std::string_view model, const std::vector<ChatGPTMessage>& messages,
                          Delegate<Ptr<const ChatGPTMessage>> onAnswer) = 0;
};

// What was said, oldest first. It is stored with each change.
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

// The player's conversations with somebody of the game.
class ChatGPTConversationsHandler : public virtual Service {
  public:
    ChatGPTConversationsHandler();

    const std::list<ChatGPTConversation>& Conversations() const { return conversations; }
    ChatGPTConversation& CreateNewConversation();
    Ptr<ChatGPTConversation> FindConversationByID(std::string_view id);
    void DeleteConversation(std::string_view id);  // what was said in it stays stored
    void ClearConversations();

    // The answer is part of the conversation when `onComplete` comes. It does not come without a connection.
    void SendMessageInConversation(std::string_view conversationID, const std::string& message, Delegate<> onComplete);

  private:
    void SaveConversations() const;

    std::list<ChatGPTConversation> conversations;
};
