/*
 * Sends level events to a RunOfWins counter and checks what it holds, puts at stake and leaves on
 * disk. The first move takes the run out of the stored counter, a win brings it back plus one, and
 * leaving the level or a reset drops it. Two tests register a DyingStore that lets a limited
 * number of writes reach the disk, and register the real store again at the end of each round.
 */
#include <gtest/gtest.h>

#include "liveops/events/common/RunOfWins.h"
#include "tests/support/DyingStore.h"

namespace {

// A player who has won three levels in a row.
struct RunOfWinsTest : testing::Test {
    RunOfWinsTest() { services.store.SetInt("wins", 3); }
    template <class... Happened>
    void Play(const Happened&... happened) {
        (services.events.Propagate(happened), ...);
    }

    // Declared before run, which uses services.events, so it is built first and destroyed last.
    TestServices services;
    const LevelStartResourceConsumingEvent firstMove;
    const LevelEndedEvent lost{LevelResult::Lose}, won{LevelResult::Win};
    const LevelAbortedEvent left;
    bool doesLevelCount = true;
    RunOfWins run{PersistentInt("wins"), {services.events, [this] { return doesLevelCount; }}};
};

TEST_F(RunOfWinsTest, RunIsAtStakeUntilTheLevelIsWon) {
    Play(left);
    EXPECT_EQ(run.Get(), 3) << "level that is left before the first move keeps the run";
    Play(firstMove, lost);
    EXPECT_EQ(run.Get(), 0);
    EXPECT_EQ(run.AtStake(), 3) << "run is still at stake, as the lost level may be continued";
    Play(won);
    EXPECT_EQ(run.Get(), 4);
    EXPECT_EQ(run.AtStake(), 0);

    doesLevelCount = false;
    Play(firstMove, won, firstMove, left);
    EXPECT_EQ(run.Get(), 4) << "levels of another feature do not change the run";

    doesLevelCount = true;
    // Puts the 4 wins at stake, so the reset has to clear them too; otherwise the next win would
    // give 4 + 1 = 5.
    Play(firstMove);
    run.Reset();
    EXPECT_EQ(run.AtStake(), 0);
    Play(won);
    EXPECT_EQ(run.Get(), 1) << "win after a reset begins a new run";
    Play(firstMove, left);
    EXPECT_EQ(run.Get() + run.AtStake(), 0);
}

TEST_F(RunOfWinsTest, KillingTheGameInALevelEndsTheRun) {
    // The first move writes 0 and the win writes 4. Each round starts from 3 again, as
    // services.store does not get these writes.
    const int found[] = {3, 0, 4};  // what the next start finds, by the number of writes
    for (int writes = 0; writes < 3; ++writes) {
        DyingStore dying(services.store, writes);
        ServiceLocator::Replace<KeyValueStore>(dying);
        Play(firstMove, won);
        EXPECT_EQ(run.Get(), 4);
        EXPECT_EQ(dying.disk.GetInt("wins"), found[writes]) << "game killed at write " << writes;
        ServiceLocator::Replace<KeyValueStore>(services.store);
    }
}

// The reward is paid by the length of the run, including this win. Wins that do not count bring nothing.
TEST_F(RunOfWinsTest, WinAndItsRewardAreSavedTogether) {
    RunOfWins paying{PersistentInt("paid run"),
                     {services.events, [this] { return doesLevelCount; }},
                     {services.events, [] {
                          // Has to run after the win is added: the first win then pays 10 * 1 =
                          // 10, while the old run of 0 would pay nothing.
                          const PersistentInt purse("purse");
                          purse.Set(purse.Get() + 10 * PersistentInt("paid run").Get());
                      }}};
    for (int writes = 0; writes < 6; ++writes) {
        DyingStore dying(services.store, writes);
        ServiceLocator::Replace<KeyValueStore>(dying);
        Play(firstMove, won);
        EXPECT_EQ(dying.disk.GetInt("purse"), 10 * dying.disk.GetInt("paid run")) << "game killed at write " << writes;
        EXPECT_EQ(dying.GetInt("purse"), 10);
        ServiceLocator::Replace<KeyValueStore>(services.store);
    }
    doesLevelCount = false;
    Play(firstMove, won);
    EXPECT_FALSE(services.store.HasKey("purse"));
}

}  // namespace
