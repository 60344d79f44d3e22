#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "board/engine/Events.h"
#include "economy/RainbowCountResetter.h"
#include "economy/Rewards.h"
#include "server/TimeManager.h"
#include "tests/support/TestServices.h"
#include "tests/support/economy/TestPlayer.h"

namespace {

using namespace std::chrono_literals;
using testing::ElementsAre;
using testing::IsEmpty;

struct BoostersManagerTest : testing::Test {
    TestServices services;
    TestPlayer player;
    BoostersManager& boosters = player->boosters;
};

TEST_F(BoostersManagerTest, CountsEachBoosterAndReportsChanges) {
    std::vector<Booster> changed;
    const Connection listening =
        boosters.OnBoosterCountChange.Connect(boosters, [&](Booster booster, int, int) { changed.push_back(booster); });
    boosters.AddBooster(Booster::Rainbow, 0);
    boosters.AddBooster(Booster::Rainbow, -2);
    EXPECT_THAT(changed, IsEmpty());
    boosters.AddBooster(Booster::Rainbow, 2);
    boosters.ConsumeBooster(Booster::TntRainbow);
    EXPECT_THAT(changed, ElementsAre(Booster::Rainbow, Booster::TntRainbow));
    EXPECT_EQ(boosters.GetBoosterCount(Booster::DoubleBomb), 3);
    EXPECT_EQ(boosters.GetBoosterCount(Booster::Rainbow), 5);
    EXPECT_EQ(boosters.GetBoosterCount(Booster::TntRainbow), 2);
}

TEST_F(BoostersManagerTest, InfiniteBoosterStartsOnceAFastClockIsCorrected) {
    Provided<TimeManager> time;
    services.clock.Pass(24h);
    boosters.AddInfiniteBooster(Booster::Rainbow, 600);
    services.clock.Pass(-24h);
    EXPECT_FALSE(boosters.IsAnyInfiniteBoosterAvailable())
        << "infinite booster waits until the server has confirmed the clock";
    time->RefreshTimeSyncWithServer(services.clock.now.UnixSeconds());
    EXPECT_TRUE(boosters.IsAnyInfiniteBoosterAvailable());
    EXPECT_EQ(boosters.GetRemainingInfinityBoosterTime(Booster::Rainbow), 600);
}

TEST_F(BoostersManagerTest, CohortPricesReplaceTheAuthoredOnes) {
    services.assets.texts["cohort"] = R"({"$type": "BoosterManagerConfigurer", "boosterPrices": [1, 2, 3]})";
    const auto cohort = Load<AuthoredConfiguration>("cohort");
    EXPECT_EQ(boosters.GetBoosterPrice(Booster::Rainbow), 900);
    cohort->RegisterSelf(services.configurations);
    EXPECT_EQ(BoostersManager().GetBoosterPrice(Booster::Rainbow), 2);
}

TEST_F(BoostersManagerTest, InfiniteBoosterIsNotUsedUpBeforeItExpires) {
    EXPECT_FALSE(boosters.IsAnyInfiniteBoosterAvailable());
    boosters.AddInfiniteBooster(Booster::TntRainbow, 600);
    services.clock.Pass(300s);
    boosters.AddInfiniteBooster(Booster::TntRainbow, 600);
    EXPECT_EQ(boosters.GetRemainingInfinityBoosterTime(Booster::TntRainbow), 900);
    boosters.ConsumeBooster(Booster::TntRainbow);
    EXPECT_EQ(boosters.GetBoosterCount(Booster::TntRainbow), 3);
    services.clock.Pass(900s);
    EXPECT_FALSE(boosters.IsInfiniteBoosterAvailable(Booster::TntRainbow));
}

TEST_F(BoostersManagerTest, LevelConsumesTheSelectedBooster) {
    PlayerBoosters& forLevels = ServiceLocator::Find<PlayerBoosters>();
    boosters.SetSelected(Booster::DoubleBomb, true);
    EXPECT_TRUE(forLevels.IsSelected(Booster::DoubleBomb));
    forLevels.ConsumeSelected(Booster::DoubleBomb);
    EXPECT_FALSE(boosters.IsAnySelected());
    EXPECT_EQ(boosters.GetBoosterCount(Booster::DoubleBomb), 2);
}

TEST_F(BoostersManagerTest, ReservedBoosterLastsUntilALevelIsWonOrLeft) {
    LevelReservedRewardsHandler& reserved = player->levelSession.BoostersReservedRewardsHandler;
    const Type& rainbow = TypeOf<RainbowBoosterReward>();
    const auto isKeptAfter = [&](const GameEvent& event) {
        reserved.AddReservedReward(rainbow);
        services.events.Propagate(LevelStartedEvent({}));
        services.events.Propagate(event);
        const bool isKept = reserved.DoesRewardOfTypeExist(rainbow);
        reserved.ConsumeReservedReward(rainbow);
        return isKept;
    };
    EXPECT_TRUE(isKeptAfter(LevelEndedEvent(LevelResult::Lose)));
    EXPECT_FALSE(isKeptAfter(LevelEndedEvent(LevelResult::Win)));
    EXPECT_FALSE(isKeptAfter(LevelGaveUpEvent()));
    EXPECT_FALSE(isKeptAfter(LevelRetriedEvent()));
    EXPECT_FALSE(isKeptAfter(LevelAbortedEvent()));

    for (const LevelResult end : {LevelResult::Lose, LevelResult::Win}) {
        services.events.Propagate(LevelStartedEvent({}));
        reserved.AddReservedReward(rainbow);  // from an advert that ended late
        services.events.Propagate(LevelEndedEvent(end));
        if (end == LevelResult::Lose) services.events.Propagate(LevelGaveUpEvent());
    }
    EXPECT_EQ(reserved.GetReservedRewardTypes().size(), 1u)
        << "booster reserved late in a level is kept for the next one";
    reserved.AddReservedReward(TypeOf<DoubleBombBoosterReward>());
    reserved.AddReservedReward(rainbow);
    EXPECT_THAT(ServiceLocator::Find<PlayerBoosters>().TakeReserved(),
                ElementsAre(Booster::Rainbow, Booster::DoubleBomb, Booster::Rainbow));
    EXPECT_THAT(boosters.TakeReserved(), IsEmpty());
    EXPECT_EQ(boosters.GetBoosterCount(Booster::Rainbow), 3) << "reserved boosters are not taken from the player's own";
}

}  // namespace

TEST(RainbowCountResetterTest, ResetsAnExcessiveRainbowCountOnce) {
    struct Case {
        std::array<int, 3> stock;
        bool isTaskDone;
        int expected;
    };
    for (const auto& [stock, isTaskDone, expected] :
         {Case{{5, 1020, 7}, true, 7}, Case{{5, 104, 7}, true, 104}, Case{{5, 1020, 7}, false, 1020}}) {
        TestServices services;
        TestPlayer player;
        BoostersManager& boosters = player->boosters;
        for (int index = 0; index < 3; ++index) boosters.SetBoosterCount(Booster(index), stock[index]);
        RainbowCountResetter::Start(isTaskDone);
        EXPECT_EQ(boosters.GetBoosterCount(Booster::Rainbow), expected);
        boosters.SetBoosterCount(Booster::Rainbow, 500);
        RainbowCountResetter::Start(true);
        EXPECT_EQ(boosters.GetBoosterCount(Booster::Rainbow), 500);
    }
}
