/*
 * Checks when the player is offered to share his referral code, what he gets for it, and how goals
 * progress with invited friends. ShareStage feeds level results into the event system, and the
 * segments of its ReferralCenter decide from them, from the clock and from the campaign question
 * whether they are available. Sharing goes through Friends, which answers during the call, so
 * rewards can be checked right after it. The last test does without the stage and hands referral
 * data to a center directly.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "economy/RewardReceivers.h"
#include "economy/Rewards.h"
#include "foundation/base/Provided.h"
#include "social/ReferralCenter.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/TestServices.h"
#include "tests/support/economy/TestPlayer.h"

namespace {

using namespace std::chrono_literals;

// A share menu in which the player shares the code or not, as `share` says.
struct Friends : ShareMenu {
    bool share = true;
    std::string code;
    std::function<void()> meanwhile = [] {};
    // `meanwhile` runs after the menu has opened and before the answer, which lets a test change
    // the game while the player is sharing.
    void Open(const std::string& newCode, const ShareSegment&, bool, Delegate<bool> onShared) override {
        code = newCode;
        meanwhile();
        onShared(share);
    }
};

// Counts into a variable outside itself, so the number outlives the level when another one
// replaces it.
struct Level : LevelRewardReceiver {
    explicit Level(int& doublings) : doublings(doublings) {}
    void DoubleTheLevelReward() override { ++doublings; }
    int& doublings;
};

const SelectableReward coins{.reward = "CoinReward", .count = 100};

struct ShareStage : TestServices {
    ShareStage() {
        ServiceLocator::Register(friends);
        center.emplace(
            ReferralCenterSettings{
                .endGameActive = {.threshold = 3},
                .endGamePassive = {.reward = {.reward = "DoubleCoinReward"}, .threshold = 2},
                .freeLife = {.tag = "-L", .isLimited = true, .dailyQuota = 2, .reward = coins},
            },
            Question<bool>(events, [this] { return isInCampaign; }));
        center->Initialize({.myReferralCode = "NILA"});
        center->Unlock();
    }
    void End(std::initializer_list<LevelResult> results) {
        for (const LevelResult result : results) events.Propagate(LevelEndedEvent(result));
    }
    template <class Segment>
    bool IsOffered() {
        return center->GetSegment<Segment>()->IsAvailable();
    }
    template <class Segment>
    void Share() {
        center->GetSegment<Segment>()->Share({events, [](const Reward&) {}}, {});
    }

    TestPlayer player;
    Friends friends;
    // Has to stand before `level`, which is built with a reference to it.
    int doublings = 0;
    std::optional<Provided<Level>> level{doublings};
    bool isInCampaign = true;
    std::optional<ReferralCenter> center;
};

TEST(ShareSegmentTest, RewardsAreLimitedPerDay) {
    ShareStage stage;
    // Moving the clock by the difference between UTC and local time makes the local time equal to
    // what the UTC time was before. The daily limit counts local days.
    stage.clock.Pass(stage.clock.now - stage.clock.now.ToLocal());  // it is noon where the test runs
    const int before = stage.player->profiler.CoinCount();
    for (int i = 0; i < 2; ++i) stage.Share<FreeLifeShareSegment>();
    // The segment's tag is put after the player's own code.
    EXPECT_EQ(stage.friends.code, "NILA-L");
    // Two shares of 100 coins each use up the daily quota of 2.
    EXPECT_EQ(stage.player->profiler.CoinCount(), before + 200);
    EXPECT_FALSE(stage.IsOffered<FreeLifeShareSegment>());
    ExpectError("ShareSegment isn't available");
    stage.Share<FreeLifeShareSegment>();
    // It is 23:00 now and still the same day; the next hour brings midnight and a new quota.
    stage.clock.Pass(11h);
    EXPECT_FALSE(stage.IsOffered<FreeLifeShareSegment>());
    stage.clock.Pass(1h);
    EXPECT_TRUE(stage.IsOffered<FreeLifeShareSegment>());

    stage.friends.share = false;
    // Three menus closed without sharing are more than the quota of 2, yet the offer stays: only
    // real sharing counts and pays.
    for (int i = 0; i < 3; ++i) stage.Share<FreeLifeShareSegment>();
    EXPECT_TRUE(stage.IsOffered<FreeLifeShareSegment>());
    EXPECT_EQ(stage.player->profiler.CoinCount(), before + 200);
}

TEST(ShareSegmentTest, RewardsAreOfferedAfterTheClockIsSetBack) {
    ShareStage stage;
    stage.clock.Pass(300 * 24h);
    for (int i = 0; i < 2; ++i) stage.Share<FreeLifeShareSegment>();
    EXPECT_FALSE(stage.IsOffered<FreeLifeShareSegment>());
    // The last share now lies 299 days in the future. It must not block the offer until that day
    // comes.
    stage.clock.Pass(-299 * 24h);
    EXPECT_TRUE(stage.IsOffered<FreeLifeShareSegment>());
}

TEST(ShareSegmentTest, SharingIsOfferedAfterLossesOrSeveralWins) {
    using enum LevelResult;
    ShareStage stage;
    // Two losses are below the threshold of 3, and the win ends the row. The next row has three
    // losses before its win, so there the offer appears; one more win takes it away.
    stage.End({Lose, Lose, Win});
    EXPECT_FALSE(stage.IsOffered<EndGameActiveShareSegment>());
    stage.End({Lose, Lose, Lose, Win});
    EXPECT_TRUE(stage.IsOffered<EndGameActiveShareSegment>());
    EXPECT_FALSE(stage.IsOffered<EndGamePassiveShareSegment>());
    // The second win in a row reaches the passive threshold of 2. The wins before it didn't, as
    // losses had come between.
    stage.End({Win});
    EXPECT_FALSE(stage.IsOffered<EndGameActiveShareSegment>());
    EXPECT_TRUE(stage.IsOffered<EndGamePassiveShareSegment>());
    stage.Share<EndGamePassiveShareSegment>();
    stage.End({Win, Win});
    // The last level ends outside the campaign, and the offer is gone even though the flag is true
    // again when it is asked for. What matters is the flag at the level's end.
    stage.isInCampaign = false;
    stage.End({Win});
    stage.isInCampaign = true;
    EXPECT_FALSE(stage.IsOffered<EndGamePassiveShareSegment>());
}

TEST(ShareSegmentTest, LevelRewardIsDoubledEvenAfterLeavingTheLevel) {
    ShareStage stage;
    const int before = stage.player->profiler.CoinCount();
    const auto share = [&stage] {
        // Three wins are above the threshold of 2, so the offer is there each time. The score
        // event then tells what the level was worth.
        stage.End({LevelResult::Win, LevelResult::Win, LevelResult::Win});
        stage.events.Propagate(LevelScoredEvent(70));
        stage.Share<EndGamePassiveShareSegment>();
    };
    share();
    // The level is still there and doubles its own reward, so no coins are paid directly.
    EXPECT_EQ(stage.doublings, 1);
    EXPECT_EQ(stage.player->profiler.CoinCount(), before);
    // The new level counts into the same variable, so doubling the wrong level would show. The 70
    // coins are paid to the player instead.
    stage.friends.meanwhile = [&stage] { stage.level.emplace(stage.doublings); };  // he is in the next level already
    share();
    EXPECT_EQ(stage.doublings, 1);
    EXPECT_EQ(stage.player->profiler.CoinCount(), before + 70);
}

TEST(ReferralCenterTest, GoalProgressFollowsInvitedFriends) {
    const TestServices services;
    ReferralCenter center({.authoredPrizes = {{.goalId = 1, .referredPlayerRequire = 1, .rewards = {coins}},
                                              {.goalId = 2, .referredPlayerRequire = 2, .rewards = {coins}}}});
    // Progress is 0 at the first goal and 1 at the last, so with no friends at all it is below
    // zero. Five friends, more than the last goal needs, still give 1.
    EXPECT_EQ(center.Progress(), -0.25f);
    EXPECT_FALSE(center.HasUnclaimedReward());
    ReferralData data{.referredPlayers = {{.globalUniqueId = "anna"}}};
    data.goalPrizes = {{.goalId = 2, .reward = {{{.reward = "CoinReward", .count = 700}}}}};
    center.Initialize(data);
    EXPECT_EQ(center.Progress(), 0);
    // The friends in the first data are not news; only those that a later Update adds are.
    EXPECT_FALSE(center.HasNewReferredPlayer());
    EXPECT_TRUE(center.HasUnclaimedReward());
    // One friend reaches goal 1 only, so claiming it leaves nothing open.
    center.SetGoalPrizeClaimed(1);
    EXPECT_FALSE(center.HasUnclaimedReward());
    EXPECT_EQ(center.GetGoalReferralReward(1).front()->count, 100);
    // The prize in the received data replaces the authored 100 coins for goal 2, while goal 1
    // keeps its own.
    EXPECT_EQ(center.GetGoalReferralReward(2).front()->count, 700);

    data.referredPlayers.resize(5);
    data.claimedGoalPrizes = {1};
    center.Update(data);
    EXPECT_EQ(center.Progress(), 1);
    EXPECT_TRUE(center.HasNewReferredPlayer());
    EXPECT_EQ(center.GetReferralGoalPrizeStatus(2), ReferralGoalPrizeStatus::NotClaimed);
}

}  // namespace
