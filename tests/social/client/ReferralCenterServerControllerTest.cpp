#include <fmt/format.h>
#include <gmock/gmock.h>

#include "economy/Rewards.h"
#include "social/client/ReferralCenterServerController.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/client/OnlineGame.h"
#include "tests/support/economy/TestPlayer.h"

namespace {

using testing::ElementsAre;

struct ReferralServerTest : testing::Test, Living {
    void Refresh() {
        int answers = 0;
        const auto count = [&answers] { ++answers; };
        server.Refresh({*this, count}, {});
        game.RunUntil([&answers] { return answers > 0; });
    }
    void PlayAs(const std::string& id) {
        game.lines->userProfile->SetGlobalUserID(id);
        game.Start();
        Refresh();
    }
    // Uses a code. Returns what the player got, or why he got nothing.
    std::string Use(const std::string& code) {
        std::string result;
        const auto tell = [&result](const RewardList& rewards, const std::string& name) {
            result = name;
            for (const auto& reward : rewards) result += fmt::format(" {}", reward->count);
        };
        const auto fail = [&result](UseReferralCodeFailureReason reason) {
            result = fmt::format("no: {}", static_cast<int>(reason));
        };
        server.UseReferralCode(code, {*this, tell}, {*this, fail});
        game.RunUntil([&result] { return !result.empty(); });
        return result;
    }
    std::optional<ClaimRewardFailureReason> Claim(int goal) {
        std::optional<ClaimRewardFailureReason> failure;
        bool isGiven = false;
        server.ClaimReward(goal, {*this, [&isGiven](const RewardList&) { isGiven = true; }},
                           {*this, [&failure](ClaimRewardFailureReason reason) { failure = reason; }});
        game.RunUntil([&] { return isGiven || failure; });
        return failure;
    }

    OnlineGame game;
    TestPlayer player;
    gameserver::Player& friends = game.server.Player("anna");
    gameserver::Player& me = game.server.Player("advertising");
    ReferralCenter center{
        {.authoredPrizes = {{.goalId = 1, .referredPlayerRequire = 1, .rewards = {{.reward = "CoinReward"}}},
                            {.goalId = 2, .referredPlayerRequire = 2}},
         .welcome = {{.reward = "CoinReward", .count = 100}}}};
    ReferralCenterServerController server{center};
};

TEST_F(ReferralServerTest, CodeIsUsedOnlyOnce) {
    Refresh();
    friends.name = "Anna";
    EXPECT_EQ(Use("friend" + std::to_string(me.id)), "no: 4");
    EXPECT_TRUE(game.server.Asked("POST /token/referral/use_code/").empty())
        << "player's own code is refused without asking the server";
    ExpectError("Status: 404");
    EXPECT_EQ(Use("nobody"), "no: 0");
    game.device.isOnline = false;
    EXPECT_EQ(Use("friend"), "no: 2");
    game.device.isOnline = true;
    ExpectError("Status: 500");
    game.server.Next("POST /token/referral/use_code/", {.status = 500});
    EXPECT_EQ(Use("friend"), "no: 3");

    const int coins = player->profiler.CoinCount();
    game.server.Next("POST /token/referral/use_code/",
                     {.body = R"({"user_name_referred": "Anna", "Referral reward config": [{"referral reward":
                        {"prizesConfigs": [{"name": "Coin", "count": 100}, {"name": "Duck", "count": 2},
                                           {"name": "AllBooster", "count": 1}]}}]})"});
    EXPECT_EQ(Use(fmt::format("friend{} ", friends.id)), "Anna 100 1") << "blank behind the code is ignored";
    EXPECT_EQ(player->profiler.CoinCount(), coins + 100);
    EXPECT_EQ(Use("another"), "no: 1");
    EXPECT_EQ(game.server.Asked("POST /token/referral/use_code/").size(), 3u);
}

TEST_F(ReferralServerTest, PrizeIsClaimedOnlyOnce) {
    game.server.Player("ben").invitedBy = &me;
    Refresh();
    EXPECT_EQ(Claim(2), ClaimRewardFailureReason::NotEnoughReferred);
    EXPECT_EQ(Claim(9), ClaimRewardFailureReason::NotExists);
    EXPECT_EQ(Claim(1), std::nullopt);
    EXPECT_THAT(center.ClaimedGoalPrizes(), ElementsAre(1));
    EXPECT_EQ(Claim(1), ClaimRewardFailureReason::AlreadyClaimed);
}

TEST_F(ReferralServerTest, LateAnswerDoesNotOfferAClaimedPrizeAgain) {
    game.server.Player("ben").invitedBy = &me;
    Refresh();
    game.server.Next("GET /token/referral/", {.late = 10});
    server.Refresh({}, {});
    game.RunUntil([this] { return game.server.Asked("GET /token/referral/").size() == 2; });
    EXPECT_EQ(Claim(1), std::nullopt);
    game.server.MoveTime(10);
    Refresh();
    EXPECT_EQ(game.server.Asked("GET /token/referral/").size(), 2u);
    EXPECT_EQ(center.GetReferralGoalPrizeStatus(1), ReferralGoalPrizeStatus::Claimed);
}

TEST_F(ReferralServerTest, FriendsInTheFirstAnswerAreNotNew) {
    Refresh();
    ReferralCenter nextStart;
    nextStart.Initialize({.referredPlayers = {{.name = "Ben"}}});
    EXPECT_TRUE(nextStart.HasNewReferredPlayer());
    game.services.events.Propagate(CloudServiceDataLoadFinishedEvent());
    ReferralCenter withHisGame;
    withHisGame.Initialize({.referredPlayers = {{.name = "Ben"}}});
    EXPECT_FALSE(withHisGame.HasNewReferredPlayer()) << "friends invited on the former phone are not new";
    ServiceLocator::Find<KeyValueStore>().DeleteAll();
    nextStart.Initialize({.referredPlayers = {{.name = "Ben"}}});
    EXPECT_FALSE(nextStart.HasNewReferredPlayer());
}

// The server does what it was asked for, but the answer is lost.
TEST_F(ReferralServerTest, RewardsArriveAfterLostAnswer) {
    game.lines->communication->ServerRequestHandler().timeout = 1;
    game.server.Player("ben").invitedBy = &me;
    Refresh();
    int coins = player->profiler.CoinCount();
    game.server.Next("POST /token/referral/claim/", {.never = true});
    EXPECT_EQ(Claim(1), ClaimRewardFailureReason::ServerIssue);
    Refresh();
    EXPECT_EQ(center.GetReferralGoalPrizeStatus(1), ReferralGoalPrizeStatus::NotClaimed)
        << "prize whose answer was lost is not claimed yet";
    EXPECT_EQ(Claim(1), std::nullopt);
    EXPECT_EQ(player->profiler.CoinCount(), coins += center.GetGoalReferralReward(1).front()->count);
    EXPECT_EQ(Claim(1), ClaimRewardFailureReason::AlreadyClaimed);

    const std::string code = "friend" + std::to_string(friends.id);
    game.server.Next("POST /token/referral/use_code/", {.never = true});
    EXPECT_EQ(Use(code), "no: 3");
    game.server.Player("carl").invitedBy = &friends;
    PlayAs("carl");
    EXPECT_EQ(Use(code), "no: 1") << "another player on this phone does not get the reward";
    PlayAs("advertising");
    EXPECT_EQ(Use(code), " 100");
    EXPECT_EQ(Use(code), "no: 1");
    EXPECT_EQ(player->profiler.CoinCount(), coins + 100);
}

TEST_F(ReferralServerTest, OldVersionsPendingRewardGoesToItsFirstPlayer) {
    for (const char* id : {"advertising", "carl"}) game.server.Player(id).invitedBy = &friends;
    PersistentBool("ReferralCenter_AskedForWelcome").Set(true);
    Refresh();
    const std::string code = "friend" + std::to_string(friends.id);
    for (const auto& [id, result] : {std::pair("carl", "no: 1"), std::pair("advertising", " 100")}) {
        PlayAs(id);
        EXPECT_EQ(Use(code), result) << id;
    }
}

TEST_F(ReferralServerTest, SimultaneousRefreshesShareOneRequest) {
    int news = 0;
    const Connection heard = server.OnHasUnclaimedReward.Connect(*this, [&news] { ++news; });
    game.server.Player("ben").invitedBy = &me;
    server.StartAutoUpdating();
    Refresh();
    EXPECT_EQ(game.server.Asked("GET /token/referral/").size(), 1u);
    EXPECT_EQ(news, 1);
    server.StopAutoUpdating();
    server.StartAutoUpdating();
    game.RunUntil([&news] { return news == 3; });  // asks at once, and again after a while
    EXPECT_EQ(game.server.Asked("GET /token/referral/").size(), 3u);
}

}  // namespace
