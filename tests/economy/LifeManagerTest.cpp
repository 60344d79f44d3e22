#include <gtest/gtest.h>

#include "economy/Events.h"
#include "economy/LifeManager.h"
#include "foundation/base/Provided.h"
#include "server/TimeManager.h"
#include "tests/support/TestServices.h"

namespace {

struct LifeManagerTest : testing::Test {
    TestServices services;
    LifeManager lives;

    void SetNow(std::int64_t unixSeconds) { services.clock.now = DateTime::FromUnixSeconds(unixSeconds); }
};

TEST_F(LifeManagerTest, LifeCountStaysBetweenZeroAndCapacity) {
    EXPECT_EQ(lives.Life(), 5);
    EXPECT_TRUE(lives.DecreaseLife());
    lives.IncreaseLife(3);
    EXPECT_EQ(lives.Life(), 5);
    EXPECT_FALSE(lives.IncreaseLife());
    EXPECT_EQ(services.recorded.Count<LifeChangeEvent>(), 2u);

    EXPECT_TRUE(lives.ConsumeAll());
    EXPECT_FALSE(lives.ConsumeAll());
    EXPECT_FALSE(lives.DecreaseLife());
    lives.SetLife(-1);
    EXPECT_EQ(lives.Life(), 0);
    lives.SetLifeCapacity(8);
    lives.SetLife(100);
    EXPECT_EQ(lives.Life(), 8);
}

TEST_F(LifeManagerTest, InfiniteLivesEndAfterTheirLastSecond) {
    lives.SetLife(1);
    lives.SetInfiniteLifeSecond(100, 100);
    SetNow(150);
    EXPECT_EQ(lives.Life(), 1000);
    EXPECT_EQ(lives.GetInInfiniteLifeRemainingTime(), 50);
    EXPECT_TRUE(lives.DecreaseLife());
    SetNow(200);
    EXPECT_TRUE(lives.IsInInfiniteLife());
    SetNow(201);
    EXPECT_FALSE(lives.IsInInfiniteLife());
    EXPECT_EQ(lives.GetInInfiniteLifeRemainingTime(), 0);
    EXPECT_EQ(lives.Life(), 5) << "lives are full after infinite lives have ended";
}

TEST_F(LifeManagerTest, NewInfiniteLivesExtendTheRemainingTime) {
    struct {
        std::int64_t oldEnd, newEnd;
    } const cases[] = {{1600, 5200}, {1001, 4601}, {1000, 4600}, {400, 4600}};
    for (const auto& [oldEnd, newEnd] : cases) {
        lives.SetInfiniteLifeSecond(300, static_cast<int>(oldEnd - 300));
        SetNow(1000);
        lives.AddInfiniteLifeSecond(1000, 3600);
        EXPECT_EQ(lives.GetInInfiniteLifeRemainingTime(), newEnd - 1000) << oldEnd;
    }
}

TEST_F(LifeManagerTest, InfiniteLivesStartOnceAFastClockIsCorrected) {
    Provided<TimeManager> time;
    lives.SetInfiniteLifeSecond(90000, 600);
    SetNow(1000);
    EXPECT_FALSE(lives.IsInInfiniteLife()) << "infinite lives wait until the server has confirmed the clock";
    time->RefreshTimeSyncWithServer(1000);
    EXPECT_EQ(lives.GetInInfiniteLifeRemainingTime(), 600);
    SetNow(1100);
    lives.AddInfiniteLifeSecond(1100, 60);
    EXPECT_EQ(lives.GetInInfiniteLifeRemainingTime(), 560);

    time->MarkTimeNotSyncedWithServer();
    lives.SetInfiniteLifeSecond(90000, 600);
    lives.AddInfiniteLifeSecond(1100, 60);
    EXPECT_EQ(lives.GetInInfiniteLifeRemainingTime(), 660) << "new infinite lives include those that were waiting";
}

TEST_F(LifeManagerTest, InfiniteLivesOutlastAClockThatIsSetBackForAMoment) {
    Provided<TimeManager> time;
    SetNow(90000);
    time->RefreshTimeSyncWithServer(90000);
    lives.SetInfiniteLifeSecond(90000, 600);
    SetNow(1000);
    EXPECT_FALSE(lives.IsInInfiniteLife());
    SetNow(90010);
    EXPECT_EQ(lives.GetInInfiniteLifeRemainingTime(), 590);
}

}  // namespace
