#include <gtest/gtest.h>

#include "board/engine/RainbowFillValueBalanceManager.h"
#include "tests/support/board/BoardStage.h"
#include "tests/support/board/Bot.h"
#include "tests/support/board/GameLevels.h"

// Whole levels, played by themselves.
class GamesTest : public testing::Test {
  protected:
    GamesTest() {
        services.events.UnRegister(rainbowBalance);  // a lost level does not make the next one easier
        ServiceLocator::Register(rainbowBalance);
    }

    TestServices services;
    BoardFactories factories;
    RainbowFillValueBalanceManager rainbowBalance;
    ItemCatalogue items;
    std::vector<std::unique_ptr<BoardConfig>> levels = MakeGameLevels(items);
};

TEST_F(GamesTest, EveryLevelComesToAnEnd) {
    for (const auto& level : levels)
        for (std::uint64_t seed = 0; seed < 4; ++seed) {
            HeadlessGame game(*level, seed);
            Bot bot(seed % 2 ? Bot::Manner::TakesHints : Bot::Manner::TakesBestMoves, seed);
            EXPECT_TRUE(bot.PlayToEnd(game)) << level->name << " is stuck with seed " << seed << " after "
                                             << bot.moves.size() << " moves: " << game.Drawing();
        }
}
