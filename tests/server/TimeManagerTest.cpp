/*
 * Checks how TimeManager derives the server's time from the device's clock and the difference
 * learned at the last sync, and when that sync ends. Clock and scheduler are moved separately, so
 * a test can let the device's clock jump while hardly any game time passes.
 */
#include <gtest/gtest.h>

#include "server/TimeManager.h"
#include "tests/support/TestServices.h"

TEST(TimeManagerTest, FollowsTheServersClockAfterItsFirstAnswer) {
    TestServices services;
    TimeManager time;
    const std::int64_t device = services.clock.now.UnixSeconds();
    EXPECT_EQ(time.GetCurrentServerUnixTime(), device);

    std::vector<std::int64_t> told;
    const Connection listening =
        time.OnTimeSyncWithServerStateChanged.Connect(time, [&] { told.push_back(time.ServerTimeDifference()); });
    time.RefreshTimeSyncWithServer(device + 3600);
    services.clock.Pass(std::chrono::seconds(10));
    EXPECT_EQ(time.GetCurrentServerUnixTime(), device + 3610);
    EXPECT_TRUE(time.IsTimeSyncedWithServer());

    time.MarkTimeNotSyncedWithServer();
    time.MarkTimeNotSyncedWithServer();
    EXPECT_EQ(time.GetCurrentServerUnixTime(), device + 3610);
    // Zero, milliseconds in place of seconds and a far too large number are all ignored. The
    // listener therefore holds three entries: one for the sync and one for each of the two marks,
    // the repeated one included.
    for (const std::int64_t noTime : {0l, device * 1000, 1'000'000'000'000'000'000})
        time.RefreshTimeSyncWithServer(noTime);
    EXPECT_FALSE(time.IsTimeSyncedWithServer());
    EXPECT_EQ(told, std::vector<std::int64_t>({3600, 3600, 3600}));
}

TEST(TimeManagerTest, AsksForTheTimeAgainAfterTheDeviceClockChanges) {
    TestServices services;
    int asked = 0;
    TimeManager time({services.scheduler, [&asked](const Delegate<>&) { ++asked; }});
    // The device's clock moves by one second, then by five hours more than that, then back by
    // almost five hours, while the scheduler moves by one second each time. Only the two jumps end
    // the sync and ask for the time, hence 2.
    for (const int hours : {0, 5, -5}) {
        time.RefreshTimeSyncWithServer(services.clock.now.UnixSeconds());
        services.clock.Pass(std::chrono::hours(hours) + std::chrono::seconds(1));
        EXPECT_EQ(time.IsSurelySyncedWithServer(), hours == 0);
        services.scheduler.AdvanceTime(1);
        EXPECT_EQ(time.IsTimeSyncedWithServer(), hours == 0);
    }
    EXPECT_EQ(asked, 2);
}

// After hours in the background, the server may answer before the game checks the device's clock again.
TEST(TimeManagerTest, StaysSyncedWhenTheServerAnswersAfterWakingUp) {
    TestServices services;
    TimeManager time({services.scheduler, [](const Delegate<>&) {}});
    services.clock.Pass(std::chrono::hours(5));
    time.RefreshTimeSyncWithServer(services.clock.now.UnixSeconds());
    services.scheduler.AdvanceTime(1);
    EXPECT_TRUE(time.IsTimeSyncedWithServer());
}
