/*
 * Checks that a conversation and its answers outlive the handler that made them. Parrot stands in
 * for the chat client and answers during the call, so each send is complete when it returns.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "social/ChatGPTConversations.h"
#include "tests/support/TestServices.h"

namespace {

// A client that repeats each message.
struct Parrot : ChatCompletionClient {
    void Complete(std::string_view, const std::vector<ChatGPTMessage>& messages,
                  Delegate<Ptr<const ChatGPTMessage>> onAnswer) override {
        heard = messages.back().Content;
        // The padding, which includes a no-break space, must be trimmed before the answer is
        // stored. The message is a local, so it is valid only during the callback.
        const ChatGPTMessage answer{"assistant", "\n " + heard + "\u00a0\n"};
        onAnswer(answer);
    }
    std::string heard;
};

TEST(ChatGPTConversationsTest, AreStoredWithTheirAnswers) {
    const TestServices services;
    Parrot parrot;
    ServiceLocator::Register(parrot);
    ChatGPTConversationsHandler handler;
    const std::string id = handler.CreateNewConversation().ID();
    handler.SendMessageInConversation(id, "Hello", {});
    EXPECT_TRUE(parrot.heard.starts_with("Assume your name is"));
    handler.SendMessageInConversation(id, "Who are you?", {});
    EXPECT_EQ(parrot.heard, "Who are you?");

    // A new handler knows only what was stored. Two sends make four messages, a question and an
    // answer each.
    ChatGPTConversationsHandler restarted;
    const Ptr<ChatGPTConversation> kept = restarted.FindConversationByID(id);
    ASSERT_TRUE(kept);
    EXPECT_EQ(kept->Title(), "Conversation_" + id);
    ASSERT_EQ(kept->Messages().size(), 4u);
    EXPECT_EQ(kept->Messages().back().Content, "Who are you?");
    restarted.DeleteConversation(id);
    EXPECT_FALSE(ChatGPTConversationsHandler().FindConversationByID(id));
    EXPECT_EQ(ChatGPTConversation(id).Messages().size(), 4u);  // its messages stay stored
}

}  // namespace
