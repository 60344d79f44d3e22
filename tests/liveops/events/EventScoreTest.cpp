/*
 * Checks that points earned on a phone are counted by the server exactly once, whatever gets lost
 * between them. The fixture holds both sides: badges is what the phone has earned, and
 * event.participants is what the server has counted, which tests also edit to stand for another
 * phone. Send and Load run the game until their answer is in answers. Scripts passed to
 * server.Next decide how the coming requests are answered, so they have to be queued before the
 * call. Restart replaces the score object while both totals stay.
 */
#include <gmock/gmock.h>

#include "liveops/events/common/EventScore.h"
#include "server/ITimeManager.h"
#include "server/client/BrisquelServerCommunicationService.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/client/OnlineGame.h"

namespace {

using enum ServerRequestingResult;
using testing::Each;
using testing::SizeIs;

const std::string ScoreUpdate = "POST /token/player_event/leaderboard/update_score/";

// The badges that a phone has earned, and the server that ranks players by them.
struct EventScoreTest : testing::Test {
    explicit EventScoreTest(Rivals rivals = Rivals::Players) : rivals(rivals) {
        data.eventRepetitionUuId = event.repetition;
        data.endTime = NowTimeUnix() + 3600;
        event.participants[&player] = {};
        Restart();
    }

    // Restarts the game. Requests that were under way are lost.
    void Restart() {
        // The old score is dropped before the game starts anew. The new one asks for the badges
        // through a question, so points earned later count as well.
        score.reset();
        game.Start();
        score.emplace(data, rivals, "Score", Question<int>(game.server, [this] { return badges.Get(); }), Delegate<>());
    }
    void Earn(int count) { badges.Set(badges.Get() + count); }
    Delegate<ServerRequestingResult> Note() {
        return {game.server, [this](ServerRequestingResult answer) { answers.push_back(answer); }};
    }
    ServerRequestingResult Answer() {
        game.RunUntil([this] { return !answers.empty(); });
        // The list is emptied with each answer, so the next call waits for its own.
        return std::exchange(answers, {}).at(0);
    }
    ServerRequestingResult Send() {
        score->Send(Note());
        return Answer();
    }
    ServerRequestingResult Load() {
        score->Load(Note());
        return Answer();
    }
    std::optional<int> Counted() { return event.participants.at(&player).score; }

    OnlineGame game;
    const Rivals rivals;
    // event and player refer to entries of the server in game, so game is declared before them.
    // The player has the global id of this phone's profile, which ties both sides together.
    gameserver::Event& event = game.server.AddEvent({.id = "a"});
    gameserver::Player& player = game.server.Player(ServiceLocator::Find<IUserProfile>().GlobalUserId());
    BrisquelEventMetaData data;
    const PersistentInt badges{"Badges"};
    std::optional<EventScore> score;
    std::vector<ServerRequestingResult> answers;
};

TEST_F(EventScoreTest, LostConnectionIsNotReportedAsServerFailure) {
    Earn(1);
    ServiceLocator::Find<BrisquelServerCommunicationService>().ServerRequestHandler().timeout = 0.5f;
    game.server.Next(ScoreUpdate, {.never = true});
    score->Send(Note());
    game.RunUntil([this] { return !game.server.Asked(ScoreUpdate).empty(); });
    // The phone goes offline after the request has reached the server, so the request is lost
    // under way and not refused at the start.
    game.device.isOnline = false;
    EXPECT_EQ(Answer(), InternetNotConnected);
}

TEST_F(EventScoreTest, PlayerHasNoPlaceBeforeEarningPoints) {
    EXPECT_EQ(Load(), Success);
    EXPECT_EQ(score->Players().PlayerPosition, -1);
    EXPECT_EQ(Counted(), std::nullopt);
    Earn(3);
    // Load sends the new points first, or the board would still have no place for the player.
    EXPECT_EQ(Load(), Success);
    EXPECT_EQ(score->Players().PlayerPosition, 1);
    EXPECT_EQ(score->Players().PlayerScore, 3);
}

// The phone and the server must both end up with what was earned. This phone does not know of the first 100 points.
TEST_F(EventScoreTest, PointsCountOnceAfterLostAnswers) {
    const GameServer::Script neverArrived{.status = 503};
    const GameServer::Script answerIsLost{.body = "null"}, answerSaysNothing{.body = R"({"detail": "Done"})"};
    event.participants[&player].score = 100;
    int earned = 100;
    for (const GameServer::Script& failure : {neverArrived, answerIsLost, answerSaysNothing}) {
        for (const int goodAnswers : {0, 1}) {
            for (const bool isRestarted : {false, true}) {
                Restart();
                Earn(5);
                // With goodAnswers 1 the failure hits the second update request of the Send, with
                // 0 the first.
                if (goodAnswers) game.server.Next(ScoreUpdate, {});
                game.server.Next(ScoreUpdate, failure);
                if (failure.body.starts_with('{')) ExpectError("Not as expected");
                EXPECT_NE(Send(), Success);
                Earn(1);
                if (isRestarted) Restart();
                EXPECT_EQ(Send(), Success);
                // 5 points from before the failure and 1 from after it, whether or not the server
                // had already counted the 5.
                earned += 6;
                EXPECT_EQ(Counted(), earned) << failure.status << goodAnswers << isRestarted;
                EXPECT_EQ(score->Total(), earned);
            }
        }
    }
}

TEST_F(EventScoreTest, PointsCountOnceIfTheGameIsRestarted) {
    // Each round restarts the game one frame later, so it is cut off at a different moment of the
    // request. 60 rounds of 5 points make 300.
    for (int frames = 0; frames < 60; ++frames) {
        Earn(5);
        score->Send();
        for (int frame = 0; frame < frames; ++frame) game.Step();
        Restart();
    }
    EXPECT_EQ(Send(), Success);
    EXPECT_EQ(Counted(), 300);
    EXPECT_EQ(score->Total(), 300);
}

// Points that count only for a while are 0 for a phone that does not know the time.
TEST_F(EventScoreTest, PointsCountOnceIfNothingSeemsToBeEarnedForAWhile) {
    Earn(5);
    game.server.Next(ScoreUpdate, {});
    game.server.Next(ScoreUpdate, {.body = "null"});  // the answer is lost
    EXPECT_NE(Send(), Success);
    // The total drops to 0 and returns to the same 5 points. If the drop were taken for a new
    // start, they would be sent twice and count as 10.
    badges.Set(0);
    EXPECT_EQ(Load(), Success);
    badges.Set(5);
    EXPECT_EQ(Send(), Success);
    EXPECT_EQ(Counted(), 5);
}

// The player has meanwhile earned points on another phone. The server's total does not tell whether this phone's points
// have arrived.
TEST_F(EventScoreTest, OfflinePointsAreAddedToThoseOfAnotherPhone) {
    Earn(3);
    EXPECT_EQ(Send(), Success);
    Earn(2);
    game.device.isOnline = false;
    EXPECT_EQ(Send(), InternetNotConnected);
    game.device.isOnline = true;
    // 40 points from the other phone on top of the 3, so the 2 offline points must bring the total
    // to 45.
    event.participants.at(&player).score = 43;
    EXPECT_EQ(Send(), Success);
    EXPECT_EQ(Counted(), 45);
}

// Both phones are in use. What the other one earns must not be taken for points of this one that have not arrived.
TEST_F(EventScoreTest, PointsCountWhileAnotherPhoneEarnsMore) {
    Earn(3);
    EXPECT_EQ(Load(), Success);
    event.participants.at(&player).score = 10;
    EXPECT_EQ(Load(), Success);
    EXPECT_EQ(score->Total(), 10);
    // The server gains 5 that this phone has not seen, more than the 2 that fail to arrive. A
    // higher total is therefore no sign that the 2 were counted.
    event.participants.at(&player).score = 15;
    Earn(2);
    game.server.Next(ScoreUpdate, {.status = 503});
    EXPECT_NE(Send(), Success);
    EXPECT_EQ(Send(), Success);
    EXPECT_EQ(Counted(), 17);
    EXPECT_EQ(score->Total(), 17);
}

// He has played on the other phone while this one slept, and no board has told that yet.
TEST_F(EventScoreTest, PointsCountAfterAnotherPhoneWasUsed) {
    Earn(3);
    EXPECT_EQ(Send(), Success);
    event.participants.at(&player).score = 10;
    ServerTime().MarkTimeNotSyncedWithServer();  // as the game does when it wakes up
    Earn(2);
    game.server.Next(ScoreUpdate, {.status = 503});
    EXPECT_NE(Send(), Success);
    EXPECT_EQ(Send(), Success);
    EXPECT_EQ(Counted(), 12);
    EXPECT_EQ(score->Total(), 12);
}

TEST_F(EventScoreTest, SendsOneRequestAtATimeAndAnswersEachCall) {
    Earn(5);
    EXPECT_EQ(Send(), Success);
    game.server.requests.clear();
    for (const int badges : {1, 2, 3}) {
        Earn(badges);
        score->Send(Note());
    }
    score->Load(Note());
    game.RunUntil([this] { return answers.size() == 4; });
    EXPECT_THAT(answers, Each(Success));
    EXPECT_EQ(Counted(), 11);
    EXPECT_EQ(score->Players().PlayerScore, 11);
    // Calls made while a request is under way share the next one, so four calls need two requests.
    EXPECT_THAT(game.server.Asked(ScoreUpdate), SizeIs(2));
    score->Send(Note());
    EXPECT_THAT(answers, SizeIs(5)) << "call is answered at once when there is nothing to send";
}

TEST_F(EventScoreTest, FinalBoardIsLoadedWhenPointsAreRefused) {
    Earn(5);
    EXPECT_EQ(Send(), Success);
    Earn(1);
    game.server.MoveTime(event.end);
    data.stage = EventLifeTimeStage::Finished;
    // The last point comes too late and is not counted, but Load still succeeds with the final
    // board from the history.
    EXPECT_EQ(Load(), Success);
    EXPECT_EQ(score->Players().PlayerScore, 5);
    EXPECT_THAT(game.server.Asked("GET /token/player_event/r-a/leaderboard/history/"), SizeIs(1));
}

struct TeamScoreTest : EventScoreTest {
    TeamScoreTest() : EventScoreTest(Rivals::Teams) {}
};

TEST_F(TeamScoreTest, TeamScoreIncludesPointsOfOtherMembers) {
    gameserver::Player& anna = game.server.Player("anna");
    game.server.AddTeam("Roses", {"anna", player.globalId});
    Earn(5);
    for (const int annasBadges : {10, 20}) {
        event.participants[&anna] = {.score = annasBadges};
        EXPECT_EQ(Load(), Success);
        // The own 5 points do not change, so the second total of 25 must come from a new look at
        // the server.
        EXPECT_EQ(score->Ranking()->TeamLeaderboard.Score, annasBadges + 5);
        EXPECT_EQ(score->Players().PlayerPosition, 2);
        EXPECT_EQ(score->Teams().Teams.at(0).Score, annasBadges + 5);
    }
    EXPECT_EQ(Counted(), 5);
}

}  // namespace
