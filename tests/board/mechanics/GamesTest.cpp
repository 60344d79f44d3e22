#include <filesystem>
#include <fmt/format.h>
#include <fstream>
#include <gtest/gtest.h>
#include <sstream>

#include "tests/support/board/Bot.h"
#include "tests/support/board/GameLevels.h"

namespace {

// Whole levels, played by themselves.
class GamesTest : public testing::Test {
  protected:
    const BoardConfig& Level(std::string_view name) const {
        return **std::ranges::find(levels, name, [](const auto& level) -> const std::string& { return level->name; });
    }

    GameServices services;
    ItemCatalogue items;
    std::vector<std::unique_ptr<BoardConfig>> levels = MakeGameLevels(items);
};

}  // namespace

TEST_F(GamesTest, EveryLevelComesToAnEnd) {
    constexpr Bot::Manner manners[] = {Bot::Manner::TakesHints, Bot::Manner::TakesBestMoves, Bot::Manner::TakesAnyMove};
    for (const auto& level : levels)
        for (std::uint64_t seed = 0; seed < 6; ++seed) {
            HeadlessGame game(*level, seed);
            Bot bot(manners[seed % 3], seed);
            EXPECT_TRUE(bot.PlayToEnd(game)) << level->name << " is stuck with seed " << seed << " after "
                                             << bot.moves.size() << " moves: " << game.Drawing();
        }
}

// Systems that sleep, and whatever else saves time, change nothing.
TEST_F(GamesTest, ThePlainWayGivesTheSameGames) {
    for (const auto& level : levels) {
        HeadlessGame game(*level, 1);
        HeadlessGame plain(*level, 1);
        plain.Controller().SetLetsSystemsSleep(false);
        Bot bot(Bot::Manner::TakesAnyMove);
        Bot plainBot(Bot::Manner::TakesAnyMove);
        while (!game.result) {
            ASSERT_TRUE(bot.PlayMove(game) && plainBot.PlayMove(plain)) << level->name;
            ASSERT_EQ(game.Drawing(), plain.Drawing()) << level->name << " after " << bot.moves.size() << " moves";
            ASSERT_EQ(game.FrameCount(), plain.FrameCount()) << level->name;
        }
    }
}
