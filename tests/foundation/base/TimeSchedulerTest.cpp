/*
 * Checks delayed calls driven by a clock that moves only through AdvanceTime. Each call belongs to
 * a living owner and is dropped when that owner dies or is unscheduled. The harder cases change
 * the schedule while calls are being run or destroyed, which must neither skip other calls nor run
 * new ones too early.
 */
#include <gtest/gtest.h>
#include <stdexcept>

#include "foundation/base/Completion.h"
#include "foundation/base/TimeScheduler.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/TestServices.h"

namespace {

// Ring adds 1 and Knock adds 100, so one total shows both counts: 101 means one of each.
struct Ringer : virtual Living {
    int rings = 0;
    void Ring() { ++rings; }
    void Knock() { rings += 100; }
};

struct TimeSchedulerTest : testing::Test {
    TimeScheduler scheduler;
    Ringer ringer;
};

TEST_F(TimeSchedulerTest, CallsOnceAfterTheDelay) {
    scheduler.Schedule(0.5f, {ringer, &Ringer::Ring});
    // Even a delay of zero waits for the next AdvanceTime.
    scheduler.Schedule(0, {ringer, &Ringer::Knock});
    EXPECT_EQ(ringer.rings, 0);
    scheduler.AdvanceTime(0.25f);
    EXPECT_EQ(ringer.rings, 100);
    scheduler.AdvanceTime(0.25f);
    scheduler.AdvanceTime(10);
    EXPECT_EQ(ringer.rings, 101);
}

TEST_F(TimeSchedulerTest, UnschedulingRemovesAllMatchingCalls) {
    scheduler.Schedule(1, {ringer, &Ringer::Ring});
    scheduler.Schedule(2, {ringer, &Ringer::Ring});
    scheduler.Schedule(2, {ringer, &Ringer::Knock});
    // Owner and method must both match: the two Ring calls go, while Knock stays.
    scheduler.UnSchedule({ringer, &Ringer::Ring});
    scheduler.AdvanceTime(2);
    EXPECT_EQ(ringer.rings, 100);

    Ringer other;
    // Runs in the same step in which the first Ring below is due, and must still prevent it.
    // Passing only the owner removes all of its calls.
    scheduler.Schedule(1, {other, [this] { scheduler.UnSchedule(ringer); }});
    scheduler.Schedule(1, {ringer, &Ringer::Ring});
    scheduler.Schedule(9, {ringer, &Ringer::Ring});
    scheduler.AdvanceTime(1);
    scheduler.AdvanceTime(9);
    EXPECT_EQ(ringer.rings, 100);
}

TEST_F(TimeSchedulerTest, OtherCallsRunAfterOneFailsOrLosesItsOwner) {
    auto gone = std::make_unique<Ringer>();
    scheduler.Schedule(1, {*gone, &Ringer::Ring});
    // The exception is reported as an error and does not leave AdvanceTime, so the call after it
    // still runs.
    scheduler.Schedule(1, {ringer, [] { throw std::runtime_error("no bell"); }});
    scheduler.Schedule(1, {ringer, [this] {
                               ringer.Ring();
                               // Adds many calls while the scheduler is working through its list.
                               // They wait for the next AdvanceTime despite their zero delay,
                               // hence 1 and then 21.
                               for (int i = 0; i < 20; ++i) scheduler.Schedule(0, {ringer, &Ringer::Ring});
                           }});
    gone.reset();
    ExpectError("no bell");
    scheduler.AdvanceTime(1);
    EXPECT_EQ(ringer.rings, 1);
    scheduler.AdvanceTime(0);
    EXPECT_EQ(ringer.rings, 21);
}

// When a dropped call is destroyed, the objects that it held may schedule another call.
TEST(TimeScheduler, DroppedCallsStillRunTheirCompletions) {
    TestServices services;
    TimeScheduler& scheduler = services.scheduler;
    Ringer ringer;
    for (const bool isTakenBack : {true, false}) {
        auto gone = std::make_unique<Ringer>();
        for (int i = 0; i < 20; ++i)
            scheduler.Schedule(9, {*gone, [done = Completion({ringer, &Ringer::Ring})] { done(); }});
        scheduler.Schedule(1, {ringer, &Ringer::Knock});
        // The calls are dropped in two ways: unscheduled here in the first round, or left for the
        // scheduler to drop after their owner's death in the second.
        if (isTakenBack) scheduler.UnSchedule(*gone);
        gone.reset();
        scheduler.AdvanceTime(1);
        // The dropped completions lead to new calls, which need this further step. The total is 20
        // rings plus 100 for the knock.
        scheduler.AdvanceTime(0);
        EXPECT_EQ(std::exchange(ringer.rings, 0), 120);
    }

    // Destroyed at the end of the test with 16 calls still pending. It is declared last, so ringer
    // and the services outlive it while the completions run.
    TimeScheduler quitting;
    ServiceLocator::Replace(quitting);
    for (int i = 0; i < 16; ++i)
        quitting.Schedule(9, {ringer, [done = Completion({ringer, &Ringer::Ring})] { done(); }});
}

}  // namespace
