/*
 * Keeps conversations in persistent strings and sends their messages to the completion service.
 * One key holds the list of ids; from its id each conversation loads its own title and messages,
 * and it writes both back when either changes. Sending adds the player's message first and then
 * passes on the whole history. The answer is added when it arrives, after a new search for the
 * conversation.
 */
#include "social/ChatGPTConversations.h"

#include <algorithm>

#include "foundation/base/Guid.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/Json.h"
#include "kit/Log.h"
#include "kit/Text.h"
#include "kit/ValueType.h"

namespace {

constexpr const char* Starter = "Assume your name is BRQ-GPT. Do not break character\n";
constexpr const char* PlayerRole = "user";
constexpr const char* Model = "gpt-3.5-turbo-0301";

// All keys get the same prefix; changing it or a key's name would cut the player off from what is
// already stored.
PersistentString Stored(const std::string& key) { return PersistentString("CHAT_GPT_" + key); }

template <class T>
std::vector<T> LoadList(const std::string& key) {
    std::vector<T> list;
    // An empty text means that nothing is stored yet, so the list stays empty and nothing is
    // parsed.
    if (const std::string text = Stored(key).Get(); !text.empty()) FromJson(text, list);
    return list;
}

}  // namespace

void ChatGPTMessage::Describe(Fields& field) {
    field("Role", Role);
    field("Content", Content);
}

// The id is declared first, so it is ready when the title and messages build their keys from it;
// newId has been moved from by then.
ChatGPTConversation::ChatGPTConversation(std::string newId)
    : id(std::move(newId)),
      title(Stored("Title_" + id).Get()),
      messages(LoadList<ChatGPTMessage>("ChatMessages_" + id)) {
    // This default is not written until the next Save.
    if (title.empty()) title = "Conversation_" + id;
}

void ChatGPTConversation::SetTitle(std::string newTitle) {
    title = std::move(newTitle);
    Save();
}

void ChatGPTConversation::AddMessage(std::string role, std::string content) {
    messages.push_back({std::move(role), std::move(content)});
    Save();
    // Raised after saving, so listeners find the new message both in the list and in the store.
    OnMessagesChanged.Raise();
}

void ChatGPTConversation::ClearMessages() {
    messages.clear();
    Save();
    OnMessagesChanged.Raise();
}

void ChatGPTConversation::Save() const {
    Stored("ChatMessages_" + id).Set(ToJson(messages));
    Stored("Title_" + id).Set(title);
}

ChatGPTConversationsHandler::ChatGPTConversationsHandler() {
    for (std::string& id : LoadList<std::string>("CONVERSATIONS")) conversations.emplace_back(std::move(id));
}

ChatGPTConversation& ChatGPTConversationsHandler::CreateNewConversation() {
    // The list never moves its elements, so the returned reference stays valid until this
    // conversation is removed. Only its id is saved now; its title and messages follow with the
    // first change.
    ChatGPTConversation& conversation = conversations.emplace_back(NewGuid());
    SaveConversations();
    return conversation;
}

Ptr<ChatGPTConversation> ChatGPTConversationsHandler::FindConversationByID(std::string_view id) {
    const auto found = std::ranges::find(conversations, id, &ChatGPTConversation::ID);
    return found == conversations.end() ? nullptr : &*found;
}

void ChatGPTConversationsHandler::DeleteConversation(std::string_view id) {
    std::erase_if(conversations, [id](const ChatGPTConversation& one) { return one.ID() == id; });
    SaveConversations();
}

void ChatGPTConversationsHandler::ClearConversations() {
    conversations.clear();
    SaveConversations();
}

void ChatGPTConversationsHandler::SaveConversations() const {
    std::vector<std::string> ids;
    for (const ChatGPTConversation& conversation : conversations) ids.push_back(conversation.ID());
    Stored("CONVERSATIONS").Set(ToJson(ids));
}

void ChatGPTConversationsHandler::SendMessageInConversation(std::string_view conversationID, const std::string& message,
                                                            Delegate<> onComplete) {
    // The id must belong to an existing conversation, since the result is used without a test.
    ChatGPTConversation& conversation = *FindConversationByID(conversationID);
    // The starter text becomes part of the first stored message, so it goes out again with each
    // later request. After ClearMessages the next message gets it anew.
    conversation.AddMessage(PlayerRole, (conversation.IsEmpty() ? Starter : "") + message);
    // The id is copied instead of the reference, because the conversation may be deleted before
    // the answer arrives.
    const auto take = [this, id = conversation.ID(), onComplete](Ptr<const ChatGPTMessage> answer) {
        if (!answer) LogError("ChatGPT Didn't respond, is she/he asleep?");
        // Without an answer or a conversation nothing is added, but onComplete still runs.
        if (const auto asked = FindConversationByID(id); asked && answer)
            asked->AddMessage(answer->Role, std::string(Trimmed(answer->Content)));
        SaveConversations();
        onComplete();
    };
    ServiceLocator::Find<ChatCompletionClient>().Complete(Model, conversation.Messages(), {*this, take});
}
