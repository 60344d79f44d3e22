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
    enum class Way { Fast, Plain };

    // The board before each move, and the frame in which it came.
    static std::string Record(const BoardConfig& level, std::uint64_t seed, Way way = Way::Fast) {
        HeadlessGame game(level, seed);
        game.Controller().SetLetsSystemsSleep(way == Way::Fast);
        Bot bot(Bot::Manner::TakesAnyMove, seed);
        std::string record;
        while (!game.result && bot.PlayMove(game)) record += fmt::format("{} {}\n", game.FrameCount(), game.Drawing());
        return record;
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
    for (const auto& level : levels)
        for (std::uint64_t seed = 0; seed < 2; ++seed)
            EXPECT_EQ(Record(*level, seed, Way::Fast), Record(*level, seed, Way::Plain)) << level->name;
}
