#include <fmt/format.h>
#include <gmock/gmock.h>

#include "foundation/base/KeyValueStore.h"
#include "liveops/core/BrisquelLiveOpsServerCommunicationPort.h"
#include "liveops/core/BrisquelLiveOpsServerCommunicationPortV2.h"
#include "liveops/core/Leaderboards.h"
#include "liveops/core/LifeTimesReader.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/client/OnlineGame.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

struct TestTourData : BrisquelEventMetaData {
    int stages = 0;

    void Describe(Fields& field) override {
        BrisquelEventMetaData::Describe(field);
        field("stages", stages);
    }
};
const Named<TestTourData, BrisquelEventMetaData> named("TestTourData");

std::vector<std::string> IdsOf(const LiveEvents& events) {
    std::vector<std::string> ids;
    for (const auto& event : events) ids.push_back(event->GetId());
    return ids;
}

// An answer with the given lists, under the server's own keys.
std::string Answer(std::string_view joined, std::string_view active, std::string_view joinable = "") {
    return fmt::format(R"({{"msg": "OK", "data": {{"serverTime": 1, "userEventInfo": {{"userEventData": [{}]}},
                           "eventInfos": {{"ACTIVE": [{}], "JOINABLE": [{}]}}}}}})",
                       joined, active, joinable);
}
std::string Info(std::string_view id, std::string_view versions, std::string_view more = "") {
    return fmt::format(R"({{"id": {}, "clientEventType": "TestTourData", "repetitions": [], "versionMetaData": {}{}}})",
                       id, versions, more);
}

struct OlderAnswersTest : testing::Test {
    OnlineGame game;
};

TEST_F(OlderAnswersTest, LeavesOutOnlyEventsThatThisVersionCannotRead) {
    const std::string joined = R"({"eventId": "7", "userEventStage": "ACTIVE", "eventRepetitionUuId": "r"})";
    const std::string withoutData =
        R"(, {"eventId": "5", "userEventStage": "X"}, {"eventId": "6", "userEventStage": "X"})";
    const std::string others = "," + Info("6", R"({"50-99": {}})") + "," + Info("8", R"({"1-99": {}})");
    const struct {
        std::string_view versions, more, error;
        int version, stages;  // 0: the event is left out
    } cases[] = {
        {R"({"1-10": {"stages": 1}, "5-20": {"stages": 2}})", "", "", 7, 1},
        {R"({"1-10": {"stages": 1}, "5-20": {"stages": 2}})", "", "", 20, 2},
        {R"({"1-10": {"stages": 1}})", "", "", 11, 0},
        {R"({"3": {"stages": 1}})", "", "can not be parsed properly", 3, 0},
        {R"({"1-9": {"stages": 1, "name": "x"}})", R"(, "name": "y")", "is there twice", 3, 0},
        {R"("none")", "", "will not be created (it will be ignored)", 3, 0},
    };
    for (const auto& [versions, more, error, version, stages] : cases) {
        if (!error.empty()) ExpectError(error);
        const std::string answer =
            Answer(joined + withoutData, Info("7", versions, more) + others,
                   Info("9", R"({"1-99": {}})") + R"(, {"id": "7"}, {"id": 4, "versionMetaData": {}})");
        const auto lifeTimes = ReadLifeTimes(answer, version);
        ASSERT_TRUE(lifeTimes);
        EXPECT_THAT(IdsOf(lifeTimes->availableToJoin), ElementsAre("9_"));
        ASSERT_EQ(lifeTimes->joined.size(), stages > 0) << versions << version;
        if (stages == 0) continue;
        EXPECT_EQ(lifeTimes->joined[0]->GetId(), "7_r");
        EXPECT_EQ(lifeTimes->joined[0]->stage, EventLifeTimeStage::Activated);
        EXPECT_EQ(static_cast<TestTourData&>(*lifeTimes->joined[0]).stages, stages);
    }
}

TEST_F(OlderAnswersTest, RejectsUnreadableAnswers) {
    for (const char* answer : {"", "no JSON", R"({"msg": "sorry"})", R"({"msg": "ok", "data": {"serverTime": 1}})",
                               R"({"msg": "ok", "data": {"serverTime": 1, "userEventInfo": {"userEventData": 5},
                                   "eventInfos": {"JOINABLE": []}}})"}) {
        ExpectError("when parsing lifetimes");
        EXPECT_FALSE(ReadLifeTimes(answer, 1)) << answer;
    }
    ExpectError("Cant map server stage LATE");
    EXPECT_FALSE(
        ReadLifeTimes(Answer(R"({"eventId": "7", "userEventStage": "LATE"})", Info("7", R"({"1-99": {}})")), 1));
}

// A cohort's values replace values that an event has. They never add new ones.
TEST_F(OlderAnswersTest, CohortValuesReplaceEventValues) {
    game.lines->config->Take(std::string_view(R"({"status": "OK", "config": {}, "cohortConfig": {
        "liveOpsEventMetaDataCohortConfig": {"eventMetaDataCohortConfigs": [
            {"eventMetaDataTypeName": "OtherData", "eventMetaDataJson": "{\"stages\": 8}", "maxBundleVersion": 999},
            {"eventMetaDataTypeName": "TestTourData, Game", "eventMetaDataJson": "{\"stages\": 9, \"name\": \"x\"}",
             "maxBundleVersion": 999}]}}})"));
    const auto lifeTimes = ReadLifeTimes(Answer("", "", Info("7", R"({"1-99": {"stages": 1}})")), 1);
    ASSERT_TRUE(lifeTimes);
    EXPECT_EQ(static_cast<TestTourData&>(*lifeTimes->availableToJoin.at(0)).stages, 9);
    EXPECT_EQ(lifeTimes->availableToJoin.at(0)->name, "");
}

// With a placeholder for the event, the player keeps what he has in it.
TEST_F(OlderAnswersTest, EventWithUnreadableCohortValuesGetsAPlaceholder) {
    game.lines->config->Take(std::string_view(R"({"status": "OK", "config": {}, "cohortConfig": {
        "liveOpsEventMetaDataCohortConfig": {"eventMetaDataCohortConfigs": [
            {"eventMetaDataTypeName": "TestTourData", "eventMetaDataJson": "{\"stages\": ", "maxBundleVersion": 999}]}}})"));
    ExpectError("Couldn't parse event type TestTourData\nthe values for the player's cohort cannot be read");
    const auto lifeTimes = ReadLifeTimes(
        Answer(R"({"eventId": "7", "userEventStage": "FINISHED"})", Info("7", R"({"1-99": {"stages": 1}})")), 1);
    ASSERT_TRUE(lifeTimes);
    ASSERT_EQ(lifeTimes->joined.size(), 1u);
    EXPECT_EQ(lifeTimes->joined[0]->GetId(), "7_");
    EXPECT_EQ(lifeTimes->joined[0]->stage, EventLifeTimeStage::Finished);
    EXPECT_FALSE(As<TestTourData>(*lifeTimes->joined[0]));
}

TEST_F(OlderAnswersTest, EventEndIsClampedToTheLatestDate) {
    const auto lifeTimes = ReadLifeTimes(Answer("", "", Info("7", R"({"1-99": {"endTime": 1000000000000000000}})")), 1);
    ASSERT_TRUE(lifeTimes);
    EXPECT_EQ(lifeTimes->availableToJoin.at(0)->endTime, DateTime::Latest().UnixSeconds());
}

struct NewerServerTest : testing::Test {
    EventLifeTimeCommunicationPort::LifeTimes Ask() {
        std::optional<EventLifeTimeCommunicationPort::LifeTimes> answer;
        port.RequestEventStages(
            {port, [&answer](EventLifeTimeCommunicationPort::LifeTimes given) { answer = std::move(given); }});
        game.RunUntil([&answer] { return answer.has_value(); });
        return std::move(*answer);
    }

    OnlineGame game;
    BrisquelLiveOpsServerCommunicationPortV2 port;
};

// The placeholder keeps the event's id, so that the server can be told when it is over.
TEST_F(NewerServerTest, UnreadableEventsGetPlaceholders) {
    game.server.AddEvent({.id = "a", .dataType = "TestTourData", .ownKeys = R"({"stages": 3})"});
    game.server.AddEvent({.id = "b", .dataType = "NewerGamesData"});
    game.server.AddEvent({.id = "c", .dataType = "TestTourData", .ownKeys = R"({"name": "twice"})"});
    game.server.AddEvent({.id = "d", .dataType = "TestTourData", .ownKeys = R"({"stages": "many"})"});
    ExpectError("[New LiveOps] Couldn't parse event type NewerGamesData");
    ExpectError("is there twice");
    ExpectError("[New LiveOps] Couldn't parse event type TestTourData\nstages");
    const auto lifeTimes = Ask();
    ASSERT_TRUE(lifeTimes);
    EXPECT_THAT(IdsOf(lifeTimes->availableToJoin), ElementsAre("a_r-a", "b_r-b", "c_r-c", "d_r-d"));
    EXPECT_EQ(static_cast<TestTourData&>(*lifeTimes->availableToJoin[0]).stages, 3);
    for (int placeholder = 1; placeholder < 4; ++placeholder)
        EXPECT_FALSE(As<TestTourData>(*lifeTimes->availableToJoin[placeholder])) << placeholder;
}

TEST_F(NewerServerTest, MissingStageOrStatusOfAnEventIsZero) {
    game.server.AddEvent({.id = "a", .dataType = "TestTourData"});
    for (const std::string key : {"/events/0/join_status", "/events/0/life_time_stage"}) {
        game.server.Next("GET /token/event/", {.without = key});
        const auto lifeTimes = Ask();
        ASSERT_TRUE(lifeTimes) << key;
        EXPECT_THAT(IdsOf(lifeTimes->availableToJoin), ElementsAre("a_r-a"));
    }
}

TEST_F(NewerServerTest, RejectsFailedAndIncompleteAnswers) {
    game.server.Next("GET /token/event/", {.without = "/events"});
    ExpectError("The events cannot be read");
    EXPECT_FALSE(Ask());
    game.server.Next("GET /token/event/", {.status = 500});
    ExpectError("Status: 500");
    EXPECT_FALSE(Ask());
}

TEST_F(NewerServerTest, UpdatesScoresAndLoadsEventLeaderboards) {
    gameserver::Event& event = game.server.AddEvent({.id = "a"});
    gameserver::Player& anna = game.server.Player("anna");
    anna.name = "Anna";
    event.participants[&anna] = {.score = 50};
    event.participants[&game.server.Player(ServiceLocator::Find<IUserProfile>().GlobalUserId())] = {.league = 0};
    BrisquelEventMetaData data;
    data.eventRepetitionUuId = event.repetition;
    PlayerEventBoard board(data);

    int total = 0;
    for (const int score : {3, 4}) {
        const int before = total;
        board.UpdatePlayerScore(score, {board, [&total](const auto& player) { total = player.Score; }}, {});
        game.RunUntil([&] { return total != before; });
    }
    EXPECT_EQ(total, 7);
    std::optional<PlayersLeaderboard> shown;
    board.GetPlayerLeaderboard(BoardTime::Current, {board, [&shown](const auto& players) { shown = players; }}, {});
    game.RunUntil([&shown] { return shown.has_value(); });
    EXPECT_EQ(shown->Players.at(0).Username, "Anna");
    EXPECT_EQ(shown->PlayerPosition, 2);
    EXPECT_EQ(shown->League, PlayerLeague());

    std::optional<ServerRequestingResult> failure;
    game.server.Next("GET /token/player_event/r-a/leaderboard/history/", {.status = 500});
    ExpectError("Status: 500");
    board.GetPlayerLeaderboard(BoardTime::Final, {}, {board, [&failure](auto result) { failure = result; }});
    game.RunUntil([&failure] { return failure.has_value(); });
    EXPECT_EQ(failure, ServerRequestingResult::ServerFailure);
}

}  // namespace
