/*
 * Follows a player's cohort from the first request to the server, through the local fallback, to
 * its effect on authored configuration. A start has two steps that must run in order: the cohort
 * is settled first, then the server's document is requested for it. The requests recorded by the
 * game server show which cohort the client reported and how often. The store outlives a restart of
 * the game, so calling Start again shows what a returning player would get.
 */
#include <gmock/gmock.h>

#include "foundation/base/Authored.h"
#include "kit/ValueType.h"
#include "server/client/UserCohortAssignmentManager.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/client/OnlineGame.h"

namespace {

using testing::ElementsAre;

struct Tuning {
    int price = 0;

    void Describe(Fields& field) { field("price", price); }
};
// Ties the "$type" used in the texts below to this configurer. As a namespace-scope constant it
// exists before the tests run.
const Named<SettingsConfigurer<Tuning>, AuthoredConfiguration> named("CohortTestTuning");

struct UserCohortAssignmentManagerTest : testing::Test, Living {
    OnlineGame game;

    UserCohortAssignmentManagerTest() {
        auto& texts = game.services.assets.texts;
        texts["cohorts"] = R"({"$type": "UserCohortAssignmentManagerConfigurer",
            "cohortConfigs": ["Offline_1", "blue"], "availableCohortConfigsForOfflineAssignment": ["Offline_1"]})";
        // Price 5 holds until the cohort "blue" is assigned; the text under cohorts/blue then puts
        // 9 in its place.
        texts["usual"] = R"({"$type": "CohortTestTuning", "price": 5})";
        texts["cohorts/blue/Tuning"] = R"({"$type": "CohortTestTuning", "price": 9})";
        game.Configure("cohorts");
        game.Configure("usual");
        game.Start();
    }
    // Asks for the cohort and then for the document, as the game does when it starts.
    void Assign() {
        bool isDone = false;
        game.lines->cohorts->ManageUserCohort({*this, [&isDone] { isDone = true; }});
        game.RunUntil([&] { return isDone; });
        // Without the reset the second wait would end at once, on the answer to the first step.
        isDone = false;
        game.lines->configRequest->CheckForFirstUpdate({*this, [&isDone] { isDone = true; }});
        game.RunUntil([&] { return isDone; });
    }
    // The cohorts in the requests since the last call, "-" for none.
    std::vector<std::string> Reported() {
        std::vector<std::string> cohorts;
        for (const gameserver::Request& request : std::exchange(game.server.requests, {})) {
            const std::size_t at = request.body.find("\"cohort\":\"");
            // The marker has 10 characters and the closing quote and brace take 2 more, so the
            // cohort must be the last field. In {"cohort":"blue"}, 17 characters long with the
            // marker at 1, this takes 17 - 1 - 12 = 4 characters from 11 on: blue.
            cohorts.push_back(at == std::string::npos ? "-"
                                                      : request.body.substr(at + 10, request.body.size() - at - 12));
        }
        return cohorts;
    }
    std::string Cohort() { return game.lines->cohorts->AssignedCohortID(); }
};

TEST_F(UserCohortAssignmentManagerTest, TakesCohortAndDocumentFromOneServerAnswer) {
    game.server.newPlayersCohort = "blue";
    game.server.config["settings"] = R"({"price": 7})";
    EXPECT_EQ(Authored<Tuning>().price, 5);
    Assign();
    EXPECT_EQ(Cohort(), "blue");
    // One request served both steps of the start: the document that came with the cohort is used
    // and not asked for again.
    EXPECT_THAT(Reported(), ElementsAre("-"));
    EXPECT_EQ(Authored<Tuning>().price, 9);
    // The server's block is separate from the authored configuration, so 7 and 9 stand side by
    // side.
    EXPECT_EQ(ServerConfig::Block<Tuning>("settings").price, 7);
    EXPECT_TRUE(game.lines->time->IsTimeSyncedWithServer());
    EXPECT_EQ(game.lines->time->GetCurrentServerUnixTime(), game.server.time);

    game.Start();
    Assign();
    EXPECT_EQ(Cohort(), "blue");
    EXPECT_THAT(Reported(), ElementsAre("blue")) << "known cohort is not requested again";
}

TEST_F(UserCohortAssignmentManagerTest, HasTheRightTimeWhenTheFirstAnswerComesLate) {
    game.server.Next("POST /game/info", {.late = 3600});
    bool isDone = false;
    game.lines->cohorts->ManageUserCohort({*this, [&isDone] { isDone = true; }});
    // The request must have reached the server before the clocks move, or the hour would not fall
    // between question and answer.
    game.RunUntil([this] { return !game.server.Asked("POST /game/info").empty(); });
    game.services.clock.Pass(std::chrono::hours(1));
    game.server.MoveTime(3600);
    game.RunUntil([&isDone] { return isDone; });
    isDone = false;
    game.lines->configRequest->CheckForFirstUpdate({*this, [&isDone] { isDone = true; }});
    game.RunUntil([&isDone] { return isDone; });
    EXPECT_EQ(game.lines->time->GetCurrentServerUnixTime(), game.server.time);
    EXPECT_TRUE(game.lines->time->IsTimeSyncedWithServer());
}

TEST_F(UserCohortAssignmentManagerTest, UnknownCohortIsReplacedAndReported) {
    // This name is not among the configured cohorts, so the client can't use it and falls back to
    // the only one open to offline assignment.
    game.server.newPlayersCohort = "later";
    Assign();
    EXPECT_EQ(Cohort(), "Offline_1");
    // The first request asks for a cohort and the second tells the server which one replaced its
    // choice.
    EXPECT_THAT(Reported(), ElementsAre("-", "Offline_1"));

    // A saved cohort is checked as well: one that is no longer configured is refused with an error
    // and replaced.
    game.services.store.SetString("CohortID", "former");
    game.Start();
    ExpectError("Assigning an invalid Cohort : former");
    Assign();
    EXPECT_EQ(Cohort(), "Offline_1");
}

TEST_F(UserCohortAssignmentManagerTest, AssignsACohortItselfWhenTheServerFails) {
    // Scripts are used up in order: the first answer names no cohort, the second fails, and later
    // requests get the server's usual answer.
    game.server.Next("POST /game/info", {.status = 200, .body = R"({"data": {"config": {}}})"});
    game.server.Next("POST /game/info", {.status = 500});
    ExpectError("The server's answer names no cohort");
    ExpectError("ResponseCode: 500");
    Assign();
    EXPECT_EQ(Cohort(), "Offline_1");
    EXPECT_THAT(Reported(), ElementsAre("-", "Offline_1", "Offline_1"));
    game.Start();
    Assign();
    // A returning player normally makes one request, as "blue" does in the first test. The second
    // one here repeats the report that failed.
    EXPECT_THAT(Reported(), ElementsAre("Offline_1", "Offline_1")) << "failed report of the cohort is sent again";
}

TEST_F(UserCohortAssignmentManagerTest, LateFailureDoesNotReplaceTheServersCohort) {
    game.server.newPlayersCohort = "blue";
    // The failure is held back until the server's time has moved by one second, which leaves room
    // for a later request to be answered first.
    game.server.Next("POST /game/info", {.status = 500, .late = 1});
    // The local cohort in this message is empty, because none has been assigned when the server's
    // "blue" arrives.
    ExpectError("Mismatch between Local and Server Cohort. Local: Server:blue");
    ExpectError("ResponseCode: 500");
    game.lines->cohorts->ManageUserCohort({});
    const auto ask = [this] {
        bool isDone = false;
        game.lines->configRequest->CheckForUpdate({*this, [&isDone](const std::string&) { isDone = true; }});
        game.RunUntil([&isDone] { return isDone; });
    };
    // The scripted failure goes to the next request, so the first one must have arrived before
    // another is sent.
    game.RunUntil([this] { return !game.server.requests.empty(); });
    ask();
    game.server.MoveTime(1);
    // MoveTime has released the held failure; another full request gives the game time to receive
    // it before the cohort is checked.
    ask();
    EXPECT_EQ(Cohort(), "blue");
}

TEST_F(UserCohortAssignmentManagerTest, ServerCanChangeTheCohortLater) {
    Assign();
    Reported();
    const auto answer = [](const std::string& cohort) {
        return R"({"msg": "OK", "data": {"status": "UPDATE", "config": {}, "cohort": ")" + cohort + "\"}}";
    };
    // An empty cohort, "DEF" and the current cohort leave the assignment alone. "blue" comes last
    // because it changes the cohort that the other cases expect.
    const std::pair<std::string, std::string> cases[] = {
        {"", "Offline_1"}, {"DEF", "Offline_1"}, {"Offline_1", "Offline_1"}, {"blue", "blue"}};
    for (const auto& [server, expected] : cases) {
        if (server == "blue") ExpectError("Mismatch between Local and Server Cohort. Local:Offline_1 Server:blue");
        game.server.Next("POST /game/info", {.body = answer(server)});
        std::string result;
        game.lines->configRequest->CheckForUpdate({*this, [&result](const std::string& status) { result = status; }});
        game.RunUntil([&] { return !result.empty(); });
        EXPECT_EQ(result, "UPDATE");
        EXPECT_EQ(Cohort(), expected);
    }
    // The new cohort is noted as sent some time after the answer, so the test waits for the store.
    // This wait is itself the check.
    game.RunUntil([this] { return game.services.store.GetString("BrisquelCohortManagement_SentCohort") == "blue"; });
}

}  // namespace
