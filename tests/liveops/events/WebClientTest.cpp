/*
 * Checks how WebClient treats requests that run, fail or overlap, with an AnswerScript standing in
 * for the server. Ask builds a request whose two callbacks append to outcomes. Nothing scripted
 * arrives until the game is stepped, so the tests send, run until outcomes has the expected size,
 * and then look at the texts, the wait box or the message.
 */
#include <gmock/gmock.h>

#include "foundation/base/RetrierManager.h"
#include "kit/ValueType.h"
#include "liveops/events/common/WebClient.h"
#include "server/client/AnswerScript.h"
#include "tests/support/client/OnlineStage.h"

namespace {

using testing::ElementsAre;

struct Ticket {
    void Describe(Fields& field) { field("ticket", ticket); }
    std::string ticket;
};

struct WebClientTest : testing::Test, Living {
    OnlineStage game;
    WebClient client;
    std::vector<std::string> outcomes;
    std::string said = R"({"ticket": "gold"})";

    std::string Say(const HttpRequest<>&) { return said; }
    AnswerScript Script(float successRate) { return {"r1", {{"ticket/", {*this, &WebClientTest::Say}}}, successRate}; }
    WebClient::RequestWrapper Ask() {
        return client.CreateRequest<Ticket>(
            HttpRequest<>("player_event/r1/ticket/?key=" + std::to_string(outcomes.size())),
            {*this, [this](const Ticket& answer) { outcomes.push_back(answer.ticket); }},
            {*this, [this](const BrisquelJWTFailureResponse& failure) {
                 outcomes.push_back(fmt::format("{} {}", failure.statusCode, failure.message));
             }});
    }
};

TEST_F(WebClientTest, RejectsASecondRequestWhileTheFirstIsRunning) {
    const AnswerScript script = Script(1);
    Ask().Send();
    EXPECT_TRUE(game.IsOpen<Popup_WaitBox>());
    Ask().Send();
    // The refusal reaches the failure callback inside Send, before the game has made a step.
    EXPECT_THAT(outcomes, ElementsAre("400 Request already running"));
    Ask().RunInBackground().AllowMultipleRequest().Send();
    // The path is asked for without the key that the running requests carry.
    EXPECT_TRUE(client.IsWaiting("player_event/r1/ticket/"));
    game.RunUntil([this] { return outcomes.size() == 3; });
    game.Run(0.5f);
    EXPECT_THAT(outcomes, ElementsAre("400 Request already running", "gold", "gold"));
    EXPECT_FALSE(game.IsOpen<Popup_WaitBox>());
    EXPECT_FALSE(client.IsWaiting("player_event/r1/ticket/"));
}

TEST_F(WebClientTest, ShowsAFailureUnlessTheRequestRanInTheBackground) {
    const AnswerScript failing = Script(0);
    Ask().RunInBackground().Send();
    game.RunUntil([this] { return outcomes.size() == 1; });
    EXPECT_EQ(game.TakeMessage(), "");
    Ask().Send();
    game.RunUntil([this] { return outcomes.size() == 2; });
    game.Run(0.5f);
    EXPECT_NE(game.TakeMessage(), "");
    EXPECT_THAT(outcomes, testing::Each("400 MockServer here, Request failed, for whatever reason"));
}

TEST_F(WebClientTest, AnswersARunningRequestAfterItsScriptIsGone) {
    {
        // The script dies before any step, while the request is still running. Only the arrival of
        // one outcome is required, not its text.
        const AnswerScript script = Script(1);
        Ask().Send();
    }
    game.RunUntil([this] { return outcomes.size() == 1; });
    game.Run(0.5f);
    EXPECT_FALSE(game.IsOpen<Popup_WaitBox>());
}

TEST_F(WebClientTest, EmptyAnswerIsASuccessIfNothingIsExpected) {
    struct Done {
        void Describe(Fields&) {}
    };
    const AnswerScript script = Script(1);
    // Say reads this text when it answers, so both requests below get an empty body.
    said = "";
    client.SendRequest<Done>(HttpRequest<>("player_event/r1/ticket/"),
                             {*this, [this](const Done&) { outcomes.emplace_back("done"); }},
                             {*this, [this](const BrisquelJWTFailureResponse&) { outcomes.emplace_back("failed"); }});
    game.RunUntil([this] { return outcomes.size() == 1; });
    Ask().RunInBackground().Send();
    game.RunUntil([this] { return outcomes.size() == 2; });
    // Done describes no fields and accepts the empty body. Ticket expects one, so the same body
    // becomes a failure with status 200 and an empty message, hence the trailing space.
    EXPECT_THAT(outcomes, ElementsAre("done", "200 "));
}

TEST_F(WebClientTest, RetriedRequestsShowNoWaitBox) {
    const AnswerScript script = Script(1);
    RetrierManager manager("Event_Main");
    auto& runner = manager.CreateWebRunner<Ticket>(
        client, [](const RetriableArgs&) { return HttpRequest<>("player_event/r1/ticket/"); });
    runner.onSuccess.Add({*this, [this](const Ticket& answer) { outcomes.push_back(answer.ticket); }});
    runner.Run();
    // A plain Send opens the box at once, so this check needs no step before it.
    EXPECT_FALSE(game.IsOpen<Popup_WaitBox>());
    game.RunUntil([this] { return outcomes.size() == 1; });
}

}  // namespace
