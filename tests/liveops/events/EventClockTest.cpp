/*
 * Checks a clock that reports new days of an event and the end of its play time through two
 * callbacks, and that goes by the server's time. Pass moves the time and then lets the scheduler
 * tick, after which the counters days and ends show what was reported.
 */
#include <gtest/gtest.h>

#include "foundation/base/Provided.h"
#include "liveops/events/common/EventClock.h"
#include "server/TimeManager.h"
#include "tests/support/TestServices.h"

namespace {

using namespace std::chrono_literals;

struct EventClockTest : testing::Test {
    void Pass(TimeSpan span) {
        services.clock.Pass(span);
        services.scheduler.AdvanceTime(1);
    }

    Delegate<> Count(int& news) {
        return {services.scheduler, [&news] { ++news; }};
    }

    TestServices services;
    Provided<TimeManager> time;
    const std::int64_t start = NowTimeUnix();
    int days = 0;
    int ends = 0;
    EventClock clock{"offset", start, start + 47 * 3600, {.newDay = Count(days), .playOver = Count(ends)}};
};

TEST_F(EventClockTest, ReportsNewDaysAndTheEndOfPlay) {
    // Each row adds to the time already passed. The last one jumps from day 1 to day 4 and is
    // reported as one new day, not three.
    const struct {
        TimeSpan passed;
        int day, days, ends;
        TimeSpan left;
    } cases[] = {
        {0s, -1, 0, 0, 47h}, {1s, 0, 1, 0, 47h - 1s}, {24h - 2s, 0, 1, 0, 23h + 1s},
        {1s, 1, 2, 0, 23h},  {23h - 1s, 1, 2, 0, 1s}, {1s, 1, 2, 1, 0s},
        {5s, 1, 2, 1, 0s},   {24h * 3, 4, 3, 1, 0s},
    };
    for (const auto& [passed, day, toldDays, toldEnds, left] : cases) {
        Pass(passed);
        EXPECT_EQ(clock.Day(), day);
        EXPECT_EQ(days, toldDays) << day;
        EXPECT_EQ(ends, toldEnds) << day;
        EXPECT_EQ(clock.PlayLeft(), left) << day;
    }
}

TEST_F(EventClockTest, FollowsServerTimeAndTheDevelopersOffset) {
    Pass(24h * 9);
    EXPECT_EQ(ends, 1);
    time->RefreshTimeSyncWithServer(start + 60);
    Pass(0s);
    EXPECT_EQ(clock.Day(), 0);
    EXPECT_EQ(days, 2) << "real day is reported after the clock is corrected";
    // The offset of one day moves the day but not the end of play.
    clock.offset.Set(86400);
    EXPECT_EQ(clock.Day(), 1);
    EXPECT_EQ(clock.PlayLeft(), 47h - 60s);
    Pass(47h);
    EXPECT_EQ(ends, 2);
}

}  // namespace
