#include <fmt/format.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "economy/RewardAggregator.h"
#include "economy/RewardConversionUtility.h"
#include "economy/RewardPresentationComponents.h"
#include "economy/RewardReceivers.h"
#include "kit/Json.h"
#include "kit/Type.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/TestServices.h"
#include "tests/support/economy/TestPlayer.h"

namespace {

using testing::ElementsAre;

struct RewardTest : testing::Test {
    TestServices services;
    TestPlayer player;

    // What the player owns: coins, keys, lives, power-ups, boosters, and minutes of infinite lives and boosters.
    std::string Owned() {
        auto& [lives, profiler, boosters, session] = *player.operator->();
        return fmt::format("{} {} {} | {} {} {} | {} {} {} | {} {} {} {}", profiler.CoinCount(), profiler.KeyCount(),
                           lives.IsInInfiniteLife() ? 0 : lives.Life(), profiler.GetPowerupCount(PowerUp::Hammer),
                           profiler.GetPowerupCount(PowerUp::Broom), profiler.GetPowerupCount(PowerUp::Hand),
                           boosters.GetBoosterCount(Booster::DoubleBomb), boosters.GetBoosterCount(Booster::Rainbow),
                           boosters.GetBoosterCount(Booster::TntRainbow), lives.GetInInfiniteLifeRemainingTime() / 60,
                           Minutes(Booster::DoubleBomb), Minutes(Booster::Rainbow), Minutes(Booster::TntRainbow));
    }
    int Minutes(Booster booster) {
        return player->boosters.IsInfiniteBoosterAvailable(booster)
                   ? player->boosters.GetRemainingInfinityBoosterTime(booster) / 60
                   : 0;
    }
    static std::vector<std::string> Names(const RewardList& rewards) {
        std::vector<std::string> names;
        for (const auto& reward : rewards)
            names.push_back(fmt::format("{} {}", TypeOf(*reward).ShortName(), reward->count));
        return names;
    }
};

TEST_F(RewardTest, EachKindGrantsItsOwnItems) {
    struct {
        const char* description;
        const char* owned;
    } const rewards[] = {
        {R"({"reward": "EmptyReward", "count": 9})", "1000 1 2 | 3 3 3 | 3 3 3 | 0 0 0 0"},
        {R"({"reward": "CoinReward", "count": 50})", "1050 1 2 | 3 3 3 | 3 3 3 | 0 0 0 0"},
        {R"({"reward": "KeyReward", "count": -1})", "1050 2 2 | 3 3 3 | 3 3 3 | 0 0 0 0"},
        {R"({"reward": "HammerPowerUpReward", "count": 1})", "1050 2 2 | 4 3 3 | 3 3 3 | 0 0 0 0"},
        {R"({"reward": "BroomPowerUpReward", "count": 2})", "1050 2 2 | 4 5 3 | 3 3 3 | 0 0 0 0"},
        {R"({"reward": "HandPowerUpReward", "count": 3})", "1050 2 2 | 4 5 6 | 3 3 3 | 0 0 0 0"},
        {R"({"reward": "DoubleBombBoosterReward", "count": 1})", "1050 2 2 | 4 5 6 | 4 3 3 | 0 0 0 0"},
        {R"({"reward": "RainbowBoosterReward", "count": 2})", "1050 2 2 | 4 5 6 | 4 5 3 | 0 0 0 0"},
        {R"({"reward": "TntRainbowBoosterReward", "count": 3})", "1050 2 2 | 4 5 6 | 4 5 6 | 0 0 0 0"},
        {R"({"reward": "AllBoostersReward", "count": 1})", "1050 2 2 | 4 5 6 | 5 6 7 | 0 0 0 0"},
        {R"({"reward": "InfiniteLifeReward", "count": 30})", "1050 2 2 | 4 5 6 | 5 6 7 | 0 0 0 0"},
        {R"({"reward": "LifeReward", "count": 9})", "1050 2 5 | 4 5 6 | 5 6 7 | 0 0 0 0"},
        {R"({"reward": "InfiniteLifeReward", "count": 3599})", "1050 2 0 | 4 5 6 | 5 6 7 | 59 0 0 0"},
        {R"({"reward": "InfiniteDoubleBombBoosterReward", "count": 90})", "1050 2 0 | 4 5 6 | 5 6 7 | 59 1 0 0"},
        {R"({"reward": "InfiniteRainbowBoosterReward", "count": 120})", "1050 2 0 | 4 5 6 | 5 6 7 | 59 1 2 0"},
        {R"({"reward": "InfiniteTntRainbowBoosterReward", "count": 180})", "1050 2 0 | 4 5 6 | 5 6 7 | 59 1 2 3"},
    };
    player->profiler.SetLifeCount(2);
    for (const auto& [description, owned] : rewards) {
        SelectableReward reward;
        ASSERT_TRUE(FromJson(description, reward));
        reward.GetReward()->Apply();
        EXPECT_EQ(Owned(), owned) << description;
    }
}

TEST_F(RewardTest, NegativeCountTakesNothingFromThePlayer) {
    const std::string before = Owned();
    for (const char* kind : {"CoinReward", "LifeReward", "RainbowBoosterReward", "HammerPowerUpReward"}) {
        ExpectError(fmt::format("{} gives nothing: its count is -2", kind));
        SelectableReward reward;
        reward.reward = kind;
        reward.count = -2;
        reward.GetReward()->Apply();
        EXPECT_EQ(Owned(), before) << kind;
    }
}

TEST_F(RewardTest, UnknownKindBecomesAKey) {
    ExpectError("Couldn't create reward: , count: 7");
    SelectableReward reward;
    reward.reward = "MoonReward";
    reward.count = 7;
    EXPECT_THAT(Names(RewardConversionUtility::GetRewards({&reward, 1})), ElementsAre("KeyReward 1"));
}

TEST_F(RewardTest, BundleSplitsIntoItsPartsAndGrantsThemAll) {
    SelectableRewardBundle bundle;
    ASSERT_TRUE(FromJson(R"({"isAutoClaim": true, "rewards": [{"reward": "AllBoostersReward", "count": 1},
        {"reward": "CoinReward", "count": 10, "customIcon": {"resourcePath": "Icons/Purse"}}]})",
                         bundle));
    RewardList outer;
    outer.push_back(bundle.GetReward());
    EXPECT_TRUE(outer[0]->GetComponent<RewardPresentationAutoClaimComponent>());
    EXPECT_FALSE(outer[0]->GetComponent<RewardsPresentationCustomOverridesComponent>());
    outer.push_back(std::make_unique<UserAvatarReward>("Cat"));
    outer.push_back(std::make_unique<KeyReward>(1));
    ComplexReward all(std::move(outer));

    const RewardList parts = all.Decompose();
    EXPECT_THAT(Names(parts),
                ElementsAre("RainbowBoosterReward 1", "TntRainbowBoosterReward 1", "DoubleBombBoosterReward 1",
                            "CoinReward 10", "UserAvatarReward 1", "KeyReward 1"));
    EXPECT_EQ(parts[3]->GetComponent<RewardsPresentationCustomOverridesComponent>()->customIcon.resourcePath,
              "Icons/Purse");

    ExpectError("UserAvatarReward is lost");
    all.Clone()->Apply();
    EXPECT_EQ(Owned(), "1010 2 5 | 3 3 3 | 4 4 4 | 0 0 0 0");
}

TEST_F(RewardTest, FeatureRewardsReachTheirReceivers) {
    struct : CharacterSkinReceiver, SeasonPassBadgeReceiver, LevelRewardReceiver {
        std::vector<std::string> taken;
        void CollectCharacterSkin(std::string_view id) override { taken.emplace_back(id); }
        void IncreaseBadgeCount(int amount) override { taken.push_back(fmt::format("badges {}", amount)); }
        void DoubleTheLevelReward() override { taken.emplace_back("double"); }
    } receivers;
    SeasonPassBadgeReward(4).Apply();  // it must not fail without a season pass
    ServiceLocator::Register(receivers);
    SeasonPassBadgeReward(3).Apply();
    CharacterSkinReward("Pirate").Apply();
    DoubleCoinReward(1).Apply();
    EXPECT_THAT(receivers.taken, ElementsAre("badges 3", "Pirate", "double"));

    services.store.SetInt("mapItemStateIndex_Garden_4", 3);
    MapItemStateReward({{"Garden", 4, 2}, {"Garden", 5, 2}}).Apply();
    EXPECT_EQ(services.store.GetInt("mapItemStateIndex_Garden_4"), 3);
    EXPECT_EQ(services.store.GetInt("mapItemStateIndex_Garden_5"), 2);
}

TEST_F(RewardTest, ConvertsTheServersShortForm) {
    const ServerReward rewards[] = {{"coin", 100}, {"life", 1}, {"rainbow", 2}, {"infiniteLife", 5400}};
    EXPECT_THAT(Names(RewardParsingUtilities::ConvertToRewards(rewards)),
                ElementsAre("CoinReward 100", "RainbowBoosterReward 2", "InfiniteLifeReward 90"));
}

}  // namespace

TEST(RewardAggregatorTest, MergesRewardsOfTheSameKind) {
    RewardList rewards;
    rewards.push_back(std::make_unique<InfiniteLifeReward>(1800));
    rewards.push_back(std::make_unique<KeyReward>(2));
    rewards.push_back(std::make_unique<EmptyReward>(7));
    rewards.push_back(std::make_unique<InfiniteLifeReward>(3600));
    rewards.push_back(std::make_unique<EmptyReward>(8));
    const RewardList merged = RewardAggregator::AggregateRewards(rewards);
    std::string counts;
    for (const auto& reward : merged) counts += TypeOf(*reward).FullName() + " " + std::to_string(reward->count) + "; ";
    EXPECT_EQ(counts, "EmptyReward 7; EmptyReward 8; InfiniteLifeReward 90; KeyReward 2; ");
    EXPECT_EQ(rewards.front()->count, 30) << "original rewards stay unchanged when they are merged";
}
