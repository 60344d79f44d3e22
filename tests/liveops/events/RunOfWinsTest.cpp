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

    TestServices services;
    const LevelStartResourceConsumingEvent firstMove;
    const LevelEndedEvent lost{LevelResult::Lose}, won{LevelResult::Win};
    const LevelAbortedEvent left;
    bool doesLevelCount = true;
    RunOfWins run{PersistentInt("wins"), {services.events, [this] { return doesLevelCount; }}};
};

TEST_F(RunOfWinsTest, ALevelHoldsTheRunBackUntilItIsWon) {
    Play(left);
    EXPECT_EQ(run.Get(), 3) << "He only looked";
    Play(firstMove, lost);
    EXPECT_EQ(run.Get(), 0);
    EXPECT_EQ(run.AtStake(), 3) << "It may be continued";
    Play(won);
    EXPECT_EQ(run.Get(), 4);
    EXPECT_EQ(run.AtStake(), 0);

    doesLevelCount = false;
    Play(firstMove, won, firstMove, left);
    EXPECT_EQ(run.Get(), 4) << "Another feature's levels";

    doesLevelCount = true;
    Play(firstMove);
    run.Reset();
    EXPECT_EQ(run.AtStake(), 0);
    Play(won);
    EXPECT_EQ(run.Get(), 1) << "A new run, begun with this level";
    Play(firstMove, left);
    EXPECT_EQ(run.Get() + run.AtStake(), 0);
}

TEST_F(RunOfWinsTest, AKilledLevelHasLostIt) {
    const int found[] = {3, 0, 4};  // by the next start, after so many writes
    for (int writes = 0; writes < 3; ++writes) {
        DyingStore dying(services.store, writes);
        ServiceLocator::Replace<KeyValueStore>(dying);
        Play(firstMove, won);
        EXPECT_EQ(run.Get(), 4);
        EXPECT_EQ(dying.disk.GetInt("wins"), found[writes]) << "Died at write " << writes;
        ServiceLocator::Replace<KeyValueStore>(services.store);
    }
}

}  // namespace
