/*
 * Checks how won levels bring badges, badges pass steps and steps give rewards, mostly on a test
 * season whose five steps end at 10, 25, 30, 40 and 55 badges. Tests feed in level events or badge
 * counts, then read the badge manager, the step handler, the coins or the stored keys. Manager and
 * handler share one profiler, so a badge count or a ticket set there affects both. Badges stop at
 * 40 without the ticket and at 55 with it.
 */
#include <gmock/gmock.h>

#include "liveops/events/seasonpass/Events.h"
#include "liveops/events/seasonpass/SeasonPassBadgeCountUtility.h"
#include "liveops/events/seasonpass/SeasonPassBadgeEarningManager.h"
#include "map/story/ScenarioConfig.h"
#include "tests/liveops/events/SeasonPassStage.h"
#include "tests/support/ExpectedErrors.h"

namespace SeasonPass {
namespace {

using testing::ElementsAre;

// The season data has to be parsed before the profiler, the handler and the manager are made from
// it, in that order, so they are optionals filled in the constructor body. Destruction runs in
// reverse.
struct SeasonPassRulesTest : testing::Test {
    SeasonPassRulesTest() {
        EXPECT_EQ(FromJson(Season, data).Text(), "");
        steps.emplace(data, stored.emplace(data));
        badges.emplace(data, *stored, *steps);
    }
    void ChooseLevel(int number) { (*stage.player)->profiler.SetLastUnlockedLevel(number); }
    int Coins() { return (*stage.player)->profiler.CoinCount(); }
    void BuyTicket() { stored->isGoldenTicketPurchased.Set(true); }
    static void Lose() {
        LiveOpsStage::Events().Propagate(LevelStartResourceConsumingEvent());
        LiveOpsStage::Events().Propagate(LevelAbortedEvent());
    }
    // Bundles are matched by address, so steps has to be the handler's own list; a copy would
    // match nothing. Places keep the order of bundles.
    static std::vector<int> PlacesOf(const RewardBundles& bundles, const std::vector<SeasonPassStep>& steps) {
        std::vector<int> places;  // 2 for the third step's free reward, 102 for its premium one
        for (const auto& bundle : bundles)
            for (int i = 0; i < std::ssize(steps); ++i) {
                if (bundle.Get() == &steps[i].FreeRewardBundle) places.push_back(i);
                if (bundle.Get() == &steps[i].PremiumRewardBundle) places.push_back(100 + i);
            }
        return places;
    }

    MemoryStore store;
    SeasonPassStage stage{store};
    SeasonPassEventMetaData data;
    std::optional<SeasonPassProfiler> stored;
    std::optional<SeasonPassStepHandler> steps;
    std::optional<SeasonPassBadgeEarningManager> badges;
};

TEST_F(SeasonPassRulesTest, WinBringsFewerBadgesAfterMoreLosses) {
    // In level 1 the first loss costs nothing, the second lowers the 3 badges to 2, and after nine
    // losses 1 is left.
    const struct {
        int level, losses, expected;
    } cases[] = {{0, 0, 4}, {1, 0, 3}, {1, 1, 3}, {1, 2, 2}, {1, 4, 2}, {1, 9, 1}, {2, 3, 7}, {3, 0, 7}, {4, 0, 4}};
    for (const auto& [level, losses, expected] : cases) {
        ChooseLevel(level);
        badges->Debug_SetLoseCount(losses);
        EXPECT_EQ(badges->GetAvailableToEarnBadgesCount(), expected)
            << "badges in level " << level << ", times lost: " << losses;
    }
    stage.place.place = PlayersPlace::Place::Elsewhere;
    EXPECT_EQ(badges->GetAvailableToEarnBadgesCount(), 0) << "level of another feature brings no badges";
    stage.Win();
    EXPECT_EQ(badges->EarnedBadgesCount(), 0);
    ExpectError("Trying To Get Lose count for a non-campaign, non-neighbourhood level.");
    badges->Debug_SetLoseCount(1);
}

TEST_F(SeasonPassRulesTest, MissingBadgeConditionIsLoggedAndReplaced) {
    ExpectError("condition for level difficulty of VeryHard not found in the definition");
    ExpectError("condition for Level Lose Count of 0 and level difficulty of Normal not found");
    // Entries pair losses with badges. Level 2 has no VeryHard condition and falls back to Normal,
    // where one loss gives 5. Level 0 has its own count of 0 losses, which has no entry, so it
    // gets the 5 too.
    data.badgeEarningFormula.levelDifficultyConditions = {{EarningDifficulty::Normal, {{3, 1}, {1, 5}}}};
    ChooseLevel(2);
    badges->Debug_SetLoseCount(1);
    EXPECT_EQ(badges->GetAvailableToEarnBadgesCount(), 5);
    ChooseLevel(0);
    EXPECT_EQ(badges->GetAvailableToEarnBadgesCount(), 5);
    data.badgeEarningFormula.levelDifficultyConditions.clear();
    EXPECT_EQ(badges->GetAvailableToEarnBadgesCount(), 0);
}

TEST_F(SeasonPassRulesTest, WinBringsBadgesUpToTheLimitAndShowsThemOnce) {
    ChooseLevel(1);
    for (int tries = 0; tries < 2; ++tries) Lose();
    EXPECT_EQ(store.GetInt("SeasonPass_5_r1_1"), 2);
    stage.Win();
    EXPECT_EQ(store.GetInt("SeasonPass_5_r1_1"), 2) << "won level does not count as lost";
    EXPECT_EQ(store.GetInt("SeasonPass_5_r1_EARNED_BADGES_COUNT"), 2);
    // Taking the count also clears it, so the second call finds 0.
    EXPECT_EQ(badges->TakeEarnedByWin(), 2);
    EXPECT_EQ(badges->TakeEarnedByWin(), 0);

    // One below the limit of 40, so just 1 of the badges for this win fits.
    stored->earnedBadges.Set(39);
    stage.Win();
    EXPECT_EQ(badges->TakeEarnedByWin(), 1) << "player without the ticket earns badges only up to his limit";
    stored->earnedBadges.Set(50);
    stage.Win();
    EXPECT_EQ(badges->TakeEarnedByWin(), 0);
    EXPECT_EQ(badges->EarnedBadgesCount(), 50) << "badges beyond the limit are kept, as they came from another phone";
    BuyTicket();
    badges->IncreaseEarnedBadgesCount(100);
    EXPECT_EQ(badges->EarnedBadgesCount(), 55);
}

// Otherwise the season would warn him before he leaves a level, in place of events in which he does lose something.
TEST_F(SeasonPassRulesTest, NothingIsAtStakeForAPlayerWithAllBadges) {
    stage.Events().Propagate(LevelStartResourceConsumingEvent());
    // What is left is the smaller of the 4 badges for a win and 40 - earned, but not below 0: 39
    // leaves 1, 50 leaves 0. Naming std::pair in the first entry lets the type of the list be
    // deduced.
    for (const auto& [earned, left] : {std::pair(0, 4), {39, 1}, {40, 0}, {50, 0}}) {
        stored->earnedBadges.Set(earned);
        EXPECT_EQ(badges->AtStake(), left) << earned;
        EXPECT_EQ(badges->GetAvailableToEarnBadgesCount(), left) << earned;
    }
    // Earned badges are still 50, so the limit of 55 leaves room for 5 and the full 4 are at
    // stake.
    BuyTicket();
    EXPECT_EQ(badges->AtStake(), 4) << "player with the ticket can earn more";
}

TEST_F(SeasonPassRulesTest, StepsGiveTheirRewardsOnce) {
    const auto available = [this] { return PlacesOf(steps->GetAllAvailableRewards(), steps->GetSteps()); };
    EXPECT_THAT(available(), ElementsAre());
    EXPECT_EQ(steps->GetLastPassedStepIndex(), -1);
    badges->IncreaseEarnedBadgesCount(12);
    EXPECT_THAT(available(), ElementsAre(0));
    BuyTicket();
    EXPECT_THAT(available(), ElementsAre(0, 100));

    const int coins = Coins();
    // The list is read anew for each tap: the first tap claims place 0, and the second finds place
    // 100 at the front.
    for (int taps = 0; taps < 2; ++taps)
        steps->HandleStepRewardBundleClaimRequest(*steps->GetAllAvailableRewards()[0], {});
    EXPECT_EQ(Coins(), coins + 110);
    EXPECT_THAT(available(), ElementsAre());
    EXPECT_EQ(store.GetInt("SeasonPass_5_r1_REWARD_BUNDLE_FREE_0_IS_CLAIMED"), 1);
    EXPECT_EQ(store.GetInt("SeasonPass_5_r1_REWARD_BUNDLE_PREMIUM_0_IS_CLAIMED"), 1);

    // 12 + 100 is cut to 55, which passes every step. Place 2 is missing from the list below
    // because its 30 coins are already paid.
    badges->IncreaseEarnedBadgesCount(100);
    EXPECT_EQ(Coins(), coins + 140) << "third step gives its reward without a tap";
    EXPECT_THAT(available(), ElementsAre(1, 101, 102, 103, 104));
    EXPECT_TRUE(steps->AreAllStepsPassed());
    stage.TakeRewards();
}

TEST_F(SeasonPassRulesTest, ClaimReportsItsEndOnceIfItSkipsRewards) {
    badges->IncreaseEarnedBadgesCount(30);
    RewardBundles bundles = steps->GetAllAvailableRewards();
    int told = 0;
    const Delegate<> onDone(stage.place, [&told] { ++told; });
    // The claimed bundle is skipped, but another one is still to be taken, so onDone has to wait
    // for TakeRewards.
    bundles.front()->MarkAsClaimed();
    SeasonPassRewardBundleClaimer::TryClaim(bundles, onDone, false);
    EXPECT_EQ(told, 0);
    stage.TakeRewards();
    EXPECT_EQ(told, 1);
    SeasonPassRewardBundleClaimer::TryClaim(bundles, onDone, false);
    EXPECT_EQ(told, 2) << "claim without any reward left ends at once";
}

TEST_F(SeasonPassRulesTest, FinalPrizeIsClaimedStepByStep) {
    const std::vector<SeasonPassStep>& all = steps->GetSteps();
    // Reaches the step at 40 but not the last one at 55, so the first claim below takes one step
    // and leaves the prize.
    badges->IncreaseEarnedBadgesCount(40);
    EXPECT_FALSE(steps->FinalPrize().IsUnlocked());
    BuyTicket();
    EXPECT_TRUE(steps->FinalPrize().IsClaimable());
    steps->TryClaimFinalRewardStepUntil(all[4]);
    EXPECT_TRUE(all[3].PremiumRewardBundle.IsClaimed());
    EXPECT_FALSE(steps->FinalPrize().IsClaimed()) << "final prize is not claimed before its last step is reached";
    badges->IncreaseEarnedBadgesCount(15);
    // Read after the first claim, so the 2000 coins come from the second claim alone.
    const int coins = Coins();
    steps->TryClaimFinalRewardStepUntil(all[4]);
    EXPECT_EQ(Coins(), coins + 2000);
    EXPECT_EQ(store.GetInt("SeasonPass_5_r1_REWARD_BUNDLE_FINAL_PRIZE_IS_CLAIMED"), 1);
    stage.TakeRewards();
}

TEST_F(SeasonPassRulesTest, BadgesDecideTheProgressOnTheTrack) {
    // Expected are the steps passed, the badges gained towards the next step and the badges that
    // step takes. With 12 badges the step at 10 is passed, and 2 of 25 - 10 = 15 are gained. At 55
    // no step is left, so both counts are 0.
    const struct {
        int badges;
        SeasonPassProgressDefinition expected;
    } cases[] = {{0, {0, 0, 10}}, {12, {1, 2, 15}}, {25, {2, 0, 5}}, {40, {4, 0, 15}}, {55, {5, 0, 0}}};
    BuyTicket();
    for (const auto& [total, expected] : cases) {
        stored->earnedBadges.Set(total);
        EXPECT_EQ(SeasonPassBadgeCountUtility::GetProgressDefinition(*steps, total), expected) << total;
    }
    // Index 9 is past the five steps and gives the total of the whole track.
    EXPECT_EQ(SeasonPassBadgeCountUtility::ConvertStepIndexToTotalBadgesCount(steps->GetSteps(), 9), 55);
    const auto skin = steps->FindSkinRewardIndex("spring");
    ASSERT_TRUE(skin);
    EXPECT_EQ(skin->Index, 2);
    EXPECT_TRUE(skin->IsPremium);
    EXPECT_FALSE(steps->FindSkinRewardIndex("autumn"));
}

// Checks the season that players without a server get.
TEST_F(SeasonPassRulesTest, LocalSeasonIsValid) {
    // Matches the root of the stored season, which keeps its data under metaData.
    struct Authored {
        SeasonPassEventMetaData metaData;
        void Describe(Fields& field) { field("metaData", metaData); }
    };
    const std::unique_ptr<Authored> season = Load<Authored>("liveops/local/SeasonPass");
    const SeasonPassEventMetaData& own = season->metaData;
    const SeasonPassStepHandler track(own, *stored);
    EXPECT_EQ(track.NormalStepsCount(), 30);
    int before = 0;
    for (const SeasonPassStep& step : track.GetSteps()) {
        // std::exchange returns the count of the previous step and keeps this one for the next, so
        // counts have to rise strictly, starting above 0.
        EXPECT_GT(step.NeededBadgesCount, std::exchange(before, step.NeededBadgesCount));
        EXPECT_FALSE(step.PremiumRewardBundle.IsEmpty());
        // The two bools have to differ: a normal step has a free reward, and a step of another
        // type has none.
        EXPECT_NE(step.FreeRewardBundle.IsEmpty(), step.Type == SeasonPassStepType::NormalStep);
    }
    for (const SeasonPassStepScenarioData& story : own.stepScenarios) EXPECT_TRUE(story.rewardScenario.Load());
    EXPECT_TRUE(own.introScenario.Load());
}

}  // namespace
}  // namespace SeasonPass
