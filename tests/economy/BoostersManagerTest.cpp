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
    std::vector<int> changed;
    const Connection listening =
        boosters.OnBoosterCountChange.Connect(boosters, [&](int index, int, int) { changed.push_back(index); });
    boosters.AddBooster(1, 0);
    boosters.AddBooster(1, -2);
    EXPECT_THAT(changed, IsEmpty());
    boosters.AddBooster(1, 2);
    boosters.ConsumeBooster(2);
    EXPECT_THAT(changed, ElementsAre(1, 2));
    EXPECT_EQ(boosters.GetBoosterCount(0), 3);
    EXPECT_EQ(boosters.GetBoosterCount(1), 5);
    EXPECT_EQ(boosters.GetBoosterCount(2), 2);
}

TEST_F(BoostersManagerTest, InfiniteBoosterStartsOnceAFastClockIsCorrected) {
    Provided<TimeManager> time;
    services.clock.Pass(24h);
    boosters.AddInfiniteBooster(1, 600);
    services.clock.Pass(-24h);
    EXPECT_FALSE(boosters.IsAnyInfiniteBoosterAvailable())
        << "infinite booster waits until the server has confirmed the clock";
    time->RefreshTimeSyncWithServer(services.clock.now.UnixSeconds());
    EXPECT_TRUE(boosters.IsAnyInfiniteBoosterAvailable());
    EXPECT_EQ(boosters.GetRemainingInfinityBoosterTime(1), 600);
}

TEST_F(BoostersManagerTest, CohortPricesReplaceTheAuthoredOnes) {
    services.assets.texts["cohort"] = R"({"$type": "BoosterManagerConfigurer", "boosterPrices": [1, 2, 3]})";
    const auto cohort = Load<AuthoredConfiguration>("cohort");
    EXPECT_EQ(boosters.GetBoosterPrice(1), 900);
    cohort->RegisterSelf(services.configurations);
    EXPECT_EQ(BoostersManager().GetBoosterPrice(1), 2);
}

TEST_F(BoostersManagerTest, InfiniteBoosterIsNotUsedUpBeforeItExpires) {
    EXPECT_FALSE(boosters.IsAnyInfiniteBoosterAvailable());
    boosters.AddInfiniteBooster(2, 600);
    services.clock.Pass(300s);
    boosters.AddInfiniteBooster(2, 600);
    EXPECT_EQ(boosters.GetRemainingInfinityBoosterTime(2), 900);
    boosters.ConsumeBooster(2);
    EXPECT_EQ(boosters.GetBoosterCount(2), 3);
    services.clock.Pass(900s);
    EXPECT_FALSE(boosters.IsInfiniteBoosterAvailable(2));
}

TEST_F(BoostersManagerTest, LevelConsumesTheSelectedBooster) {
    PlayerBoosters& forLevels = ServiceLocator::Find<PlayerBoosters>();
    boosters.SetSelected(0, true);
    EXPECT_TRUE(forLevels.IsSelected(0));
    forLevels.ConsumeSelected(0);
    EXPECT_FALSE(boosters.IsAnySelected());
    EXPECT_EQ(boosters.GetBoosterCount(0), 2);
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
    EXPECT_THAT(ServiceLocator::Find<PlayerBoosters>().TakeReserved(), ElementsAre(1, 0, 1));
    EXPECT_THAT(boosters.TakeReserved(), IsEmpty());
    EXPECT_EQ(boosters.GetBoosterCount(1), 3) << "reserved boosters are not taken from the player's own";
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
        for (int index = 0; index < 3; ++index) boosters.SetBoosterCount(index, stock[index]);
        RainbowCountResetter::Start(isTaskDone);
        EXPECT_EQ(boosters.GetBoosterCount(1), expected);
        boosters.SetBoosterCount(1, 500);
        RainbowCountResetter::Start(true);
        EXPECT_EQ(boosters.GetBoosterCount(1), 500);
    }
}
