#include <gtest/gtest.h>

#include "liveops/events/common/DestroyedCount.h"
#include "tests/support/board/Bot.h"
#include "tests/support/board/GameLevels.h"

// The count that players see and are paid for stops when the goals are reached, even if many more pieces burst
// afterwards.
TEST(DestroyedCountTest, CountsUntilTheGoalsAreReached) {
    GameServices services;
    const ItemCatalogue items;
    DestroyedCount beads({services.factories, [](const Tile& tile) { return bool(As<ColoredBead>(tile)); }});
    int wins = 0;
    for (const auto& level : MakeGameLevels(items)) {
        HeadlessGame game(*level, 1);
        EXPECT_EQ(beads.Get(), 0);
        Bot bot(Bot::Manner::PlaysForGoals, 1);
        while (!game.result && bot.PlayMove(game)) continue;
        const int counted = beads.Get();
        EXPECT_GT(counted, 10) << level->name;
        if (game.result != LevelResult::Win) continue;
        ++wins;
        bot.PlayToEnd(game);
        EXPECT_EQ(beads.Get(), counted) << level->name;
    }
    EXPECT_GT(wins, 5);
}

TEST(DestroyedCountTest, CanBeDestroyedDuringALevel) {
    GameServices services;
    auto tiles =
        std::make_unique<DestroyedCount>(Question<int, const Tile&>(services.factories, [](const Tile&) { return 1; }));
    const ItemCatalogue items;
    const auto levels = MakeGameLevels(items);
    HeadlessGame game(*levels.front(), 1);
    Bot bot(Bot::Manner::PlaysForGoals, 1);
    EXPECT_TRUE(bot.PlayMove(game));
    tiles.reset();
    EXPECT_TRUE(bot.PlayMove(game));
}
