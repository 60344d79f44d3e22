/*
 * Checks the challenge requests against the game server of OnlineGame: first a whole challenge
 * from registration to the claimed reward, then the ways a request can fail. Ask turns the pair of
 * callbacks into a return value by running the game until one of them has been called. A failed
 * request gives an empty result and leaves its reason in `failure`, which the next Ask clears.
 * Errors that a request will log are announced with ExpectError before it is made.
 */
#include <gmock/gmock.h>

#include "economy/Rewards.h"
#include "social/client/NCServer.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/client/OnlineGame.h"

namespace {

using Kind = NCFailureResult::Kind;
using testing::ElementsAre;

struct NCServerTest : testing::Test, Living {
    template <class Result>
    std::optional<Result> Ask(std::function<void(NCServer::Success<Result>, NCServer::Failure)> request) {
        const auto result = std::make_shared<std::optional<Result>>();  // answers may come after this call
        // A failure left from an earlier request would end the waiting below before this one is
        // answered.
        failure.reset();
        request({*this, [result](const Result& answer) { *result = answer; }},
                {*this, [this](const NCFailureResult& answer) { failure = answer; }});
        game.RunUntil([&] { return *result || failure; });
        return *result;
    }
    // Gives the total score after adding 50 points, or -1 if the request failed; the reason is
    // then in `failure`.
    int TryToScore() {
        const auto result = Ask<IncrementLevelScoreResult>(
            [](auto onSuccess, auto onFailure) { NCServer::IncrementLevelScore(50, "spring", onSuccess, onFailure); });
        return result ? result->totalScore : -1;
    }

    OnlineGame game;
    // Has to stand after `game`, because the reference is taken from its server.
    gameserver::Player& player = game.server.Player("advertising");
    std::optional<NCFailureResult> failure;
};

TEST_F(NCServerTest, RequestsMatchTheServersProtocol) {
    gameserver::Challenge& spring = game.server.AddChallenge({.name = "spring"});
    // Anna's 80 points keep the player at rank 2 with his 50, and make the board two rows long.
    spring.scores[&game.server.Player("anna")] = 80;
    using namespace NCServer;

    const auto all = Ask<std::vector<ChallengeData>>([](auto yes, auto no) { AllChallenges(true, yes, no); });
    ASSERT_EQ(all->size(), 1u);
    EXPECT_EQ(all->front().endTime.UnixSeconds(), spring.end);
    EXPECT_EQ(all->front().RewardOf(1000)->GetRewards().front()->count, 100);
    EXPECT_EQ(Ask<ChallengeData>([](auto yes, auto no) { OneChallenge("spring", yes, no); })->name, "spring");
    EXPECT_EQ(Ask<std::string>([](auto yes, auto no) { Register("spring", yes, no); }), "spring");
    EXPECT_THAT(Ask<PlayerRelevantChallengesResult>(PlayerRelevantChallenges)->currentActiveChallengesName,
                ElementsAre("spring"));
    EXPECT_THAT(*Ask<Names>([](auto yes, auto no) { PlayerChallenges(true, false, yes, no); }), ElementsAre("spring"));
    EXPECT_EQ(TryToScore(), 50);
    EXPECT_EQ(Ask<int>([](auto yes, auto no) { PlayerRank("spring", yes, no); }), 2);
    EXPECT_EQ(Ask<int>([](auto yes, auto no) { PlayerScore("spring", yes, no); }), 50);
    EXPECT_EQ(Ask<Rankings>([](auto yes, auto no) { LeaderBoardRankings("spring", yes, no); })->size(), 2u);
    const auto board = Ask<LeaderBoardResult>([](auto yes, auto no) { LeaderBoard("spring", yes, no); });
    EXPECT_EQ(board->playerRank, 2);
    EXPECT_EQ(board->rankings.front().score, 80);

    // The reward is claimed with the server's time at the end of the challenge, so this comes
    // after the requests that need it running.
    game.server.time = spring.end;
    const auto claim = [](auto yes, auto no) { ClaimReward("spring", yes, no); };
    EXPECT_EQ(Ask<RankingRewards>(claim)->size(), 1u);
    ExpectError("ResponseCode: 400");
    // The second claim fails, but the failure still carries the ranking rewards, so the game can
    // show them.
    EXPECT_FALSE(Ask<RankingRewards>(claim));
    EXPECT_EQ(failure->kind, Kind::RewardAlreadyClaimed);
    EXPECT_EQ(failure->rankingRewards.size(), 1u);
}

TEST_F(NCServerTest, ReportsWhyARequestFailed) {
    game.server.AddChallenge({.name = "spring"});
    // Unreadable means a body that is no JSON, JSON of the wrong shape, or a score that is no
    // number. All of these count as an internal server error, even where no error status is given.
    const struct {
        GameServer::Script answer;
        Kind kind;
        bool isUnreadable = false;
    } cases[] = {
        {{.status = 500, .body = "<html>"}, Kind::InternalServerError, true},
        {{.status = 403, .body = R"({"msg": "player-banned-for-this-packageName"})"}, Kind::PlayerBanned},
        {{.status = 400, .body = R"({"msg": "challenge-finished_exception"})"}, Kind::ChallengeFinished},
        {{.body = "[]"}, Kind::InternalServerError, true},
        {{.body = R"({"msg": "ok", "data": {"score": "many"}})"}, Kind::InternalServerError, true},
    };
    for (const auto& [answer, kind, isUnreadable] : cases) {
        SCOPED_TRACE(answer.body);
        game.server.Next("POST /game/player/challenge/inc-score", answer);
        if (isUnreadable) ExpectError("The answer cannot be read");
        // A 403 is not logged as an error, unlike 400 and 500. The case with status 500 and HTML
        // logs both messages.
        if (answer.status >= 400 && answer.status != 403) ExpectError("ResponseCode");
        EXPECT_EQ(TryToScore(), -1);
        EXPECT_EQ(failure->kind, kind);
        // None of these failures offers a retry; the missing connection below does.
        EXPECT_FALSE(failure->retryAction);
    }
    // Numbers may also come as strings: "4200" is read as 4200.
    game.server.Next("POST /game/player/challenge/inc-score",
                     {.body = R"({"msg": "ok", "data": {"score": "4200", "position": "12"}})"});
    EXPECT_EQ(TryToScore(), 4200);
    // This is the largest int. Passed on as it is, adding 1 to it would overflow, which is
    // undefined for signed numbers, so the result has to be lowered to at most 2147483645.
    game.server.Next("POST /game/player/challenge/inc-score",
                     {.body = R"({"msg": "ok", "data": {"score": 2147483647, "position": 1}})"});
    EXPECT_LT(TryToScore() + 1, 2147483647) << "highest score leaves room for the next level's points";

    game.server.Next(
        "POST /game/player/challenge/update/claim",
        {.status = 200, .body = R"({"msg": "ok", "data": {"rankingRewards": [{"range": [1, 1], "rewards": null}]}})"});
    const auto claim = [](auto yes, auto no) { NCServer::ClaimReward("spring", yes, no); };
    EXPECT_TRUE(Ask<NCServer::RankingRewards>(claim)) << "rewards may be null";

    game.device.isOnline = false;
    EXPECT_EQ(TryToScore(), -1);
    EXPECT_EQ(failure->kind, Kind::NoInternetConnection);
    game.device.isOnline = true;
    // Counted before the retry, so the wait below ends only when the server has received a new
    // request, not because of an earlier one.
    const std::size_t asked = game.server.requests.size();
    failure->retryAction();
    game.RunUntil([&] { return game.server.requests.size() > asked; });
}

}  // namespace
