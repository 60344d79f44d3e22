#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "economy/CampaignLifeConsumer.h"
#include "economy/Events.h"
#include "foundation/base/Money.h"
#include "server/TimeManager.h"
#include "tests/support/DyingStore.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/TestServices.h"
#include "tests/support/economy/TestPlayer.h"

namespace {

using namespace std::chrono_literals;
using testing::ElementsAre;

struct GameProfilerTest : testing::Test {
    TestServices services;
    TestPlayer player;
    GameProfiler& profiler = player->profiler;

    // Records the arguments of each call.
    template <class... Args>
    Connection Record(Signal<Args...>& signal, std::vector<std::vector<int>>& into) {
        return signal.Connect(profiler, [&into](Args... args) { into.push_back({int(args)...}); });
    }
};

TEST_F(GameProfilerTest, NewPlayerHasStartingResources) {
    EXPECT_EQ(profiler.CoinCount(), 1000);
    EXPECT_EQ(profiler.StarCount(), 1);
    EXPECT_EQ(profiler.KeyCount(), 1);
    EXPECT_EQ(profiler.GetPowerupCount(PowerUp::Hammer), 3);
    EXPECT_EQ(profiler.LastUnlockedLevel(), 0);
    profiler.SetLastUnlockedLevel(-1);
    EXPECT_EQ(profiler.LastUnlockedLevel(), 0) << "first level can be played whatever was restored";
    EXPECT_EQ(profiler.LifeCount(), 5);
    EXPECT_EQ(profiler.BiggestPurchasePrice(), -1);
    EXPECT_THAT(profiler.CohortGroup(), testing::MatchesRegex("[C-F]"));
}

TEST_F(GameProfilerTest, CoinCountNeverDropsBelowZero) {
    struct {
        int value, coins, gained, used;
    } const changes[] = {{50, 1050, 50, 0}, {0, 1050, 50, 0}, {-1040, 10, 50, 1040}, {-30, 0, 50, 1070}};
    std::vector<std::vector<int>> calls;
    const Connection listening = Record(profiler.OnCoinCountChange, calls);
    for (const auto& change : changes) {
        profiler.ChangeCoin(change.value, "test");
        EXPECT_EQ(profiler.CoinCount(), change.coins) << change.value;
        EXPECT_EQ(profiler.TotalGainedCoin(), change.gained) << change.value;
        EXPECT_EQ(profiler.TotalUsedCoin(), change.used) << change.value;
    }
    EXPECT_THAT(calls, ElementsAre(ElementsAre(1000, 1050), ElementsAre(1050, 1050), ElementsAre(1050, 10),
                                   ElementsAre(10, 0)));

    profiler.SetCoinCount(900);
    PlayerCoins& coins = ServiceLocator::Find<PlayerCoins>();
    EXPECT_FALSE(coins.TrySpend(901, "resume game"));
    EXPECT_EQ(profiler.CoinCount(), 900);
    EXPECT_TRUE(coins.TrySpend(900, "resume game"));
    EXPECT_EQ(profiler.CoinCount(), 0);
}

TEST_F(GameProfilerTest, SpendsKeysAndPowerUps) {
    profiler.AddKey(-2);
    EXPECT_FALSE(profiler.TryConsumeKey(4));
    EXPECT_TRUE(profiler.TryConsumeKey(3));
    EXPECT_EQ(profiler.KeyCount(), 0);

    std::vector<std::vector<int>> calls;
    const Connection listening = Record(profiler.OnPowerUpCountChange, calls);
    profiler.ChangePowerupCount(PowerUp::Hand, -1);
    EXPECT_THAT(calls, ElementsAre(ElementsAre(2, 3, 2)));
    EXPECT_EQ(services.store.GetInt("powerupCountString2"), 2);
}

TEST_F(GameProfilerTest, LivesRefillOverTime) {
    profiler.SetLifeCount(5);
    CampaignLifeConsumer().ConsumeLife();  // the wait begins with the first lost life
    services.clock.Pass(10min);
    profiler.ConsumeLifeCount();
    profiler.ConsumeLifeCount();
    EXPECT_EQ(profiler.LifeCount(), 2);
    EXPECT_EQ(services.recorded.Count<LifeConsumedEvent>(), 3u);

    services.clock.Pass(4000s - 10min);
    GameProfiler restarted(player->lifeManager);  // the time while the game was closed counts as well
    std::vector<std::vector<int>> lives, timers;
    const Connection livesConnection = Record(restarted.OnLifeCountChangeEvent, lives);
    const Connection timersConnection = Record(restarted.OnLifeTimerChangeEvent, timers);
    restarted.Update();
    restarted.Update();
    EXPECT_THAT(lives, ElementsAre(ElementsAre(4)));
    EXPECT_THAT(timers, ElementsAre(ElementsAre(1400)));
    EXPECT_EQ(restarted.NextFullLifeTime(), 3600);

    services.clock.Pass(24h);
    restarted.Update();
    EXPECT_EQ(restarted.LifeCount(), 5);
}

TEST_F(GameProfilerTest, LifeTimerRestartsAfterTheClockIsSetBack) {
    profiler.ConsumeLifeCount();
    services.clock.Pass(-9h);
    EXPECT_EQ(profiler.LifeRefillTimer(), 1800) << "life timer is right even before the next update";
    profiler.Update();
    EXPECT_EQ(profiler.LifeRefillTimer(), 1800);
    services.clock.Pass(1800s);
    profiler.Update();
    EXPECT_EQ(profiler.LifeCount(), 5);
}

TEST_F(GameProfilerTest, WinUnlocksTheNextLevelAndPaysRewards) {
    profiler.SetLifeCount(3);
    profiler.SetPlayCount(4);
    profiler.OnWin(70);
    EXPECT_EQ(profiler.LastUnlockedLevel(), 1);
    EXPECT_EQ(profiler.PlayCount(), 0);
    EXPECT_EQ(profiler.StarCount(), 2);
    EXPECT_EQ(profiler.CoinCount(), 1070);
    EXPECT_EQ(profiler.LifeCount(), 4);
    EXPECT_EQ(services.recorded.Count<OnLastUnlockedLevelChangedEvent>(), 1u);
}

TEST_F(GameProfilerTest, WinIsStoredCompletelyOrNotAtAll) {
    for (const int writes : {0, 1}) {
        DyingStore dying(services.store, writes);
        ServiceLocator::Replace<KeyValueStore>(dying);
        profiler.OnWin(70);
        ServiceLocator::Replace<KeyValueStore>(dying.disk);
        EXPECT_EQ(profiler.LastUnlockedLevel(), writes);
        EXPECT_EQ(profiler.StarCount(), 1 + writes);
        EXPECT_EQ(profiler.CoinCount(), 1000 + 70 * writes);
    }
}

TEST_F(GameProfilerTest, PurchasePricesAreTrackedInWholeUnits) {
    TimeManager time;
    ServiceLocator::Register(time);
    profiler.TrackPurchase(Money(Decimal(499, 2), "EUR"));
    profiler.TrackPurchase(Money(Decimal(199, 2), "EUR"));
    services.clock.Pass(90s);
    EXPECT_EQ(profiler.PurchaseCount(), 2);
    EXPECT_EQ(profiler.BiggestPurchasePrice(), 4);
    EXPECT_EQ(profiler.TotalPreviousPurchasePrice(), 5);
    EXPECT_EQ(profiler.TimeFromLastPurchase(), 90);
}

TEST_F(GameProfilerTest, DamagedLifeTimestampRestartsTheLifeTimer) {
    services.store.SetString("LastGetLifeTime", "yesterday");
    ExpectError("LastGetLifeTime");
    EXPECT_EQ(GameProfiler(player->lifeManager).LifeRefillTimer(), 1800);
}

}  // namespace
