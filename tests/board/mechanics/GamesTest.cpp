#include <cstdlib>
#include <filesystem>
#include <fmt/format.h>
#include <fstream>
#include <gtest/gtest.h>
#include <sstream>
#include <string>

#include "board/engine/LevelContinuingSystem.h"
#include "board/model/config/LevelCatalogue.h"
#include "tests/support/board/Bot.h"
#include "tests/support/board/GameLevels.h"
#include "tests/support/board/TrialLevels.h"

namespace {

// Whole levels, played by a bot.
class GamesTest : public testing::Test {
  protected:
    GameServices services;
    ItemCatalogue items;
    std::vector<std::unique_ptr<BoardConfig>> levels = MakeGameLevels(items);
};

enum class Way { Fast, Plain };

struct Played {
    std::string record;  // the frame's number and the board after each move
    LevelResult result;
};

Played Play(const BoardConfig& level, std::uint64_t seed, Way way) {
    constexpr Bot::Manner manners[] = {Bot::Manner::TakesHints, Bot::Manner::TakesBestMoves, Bot::Manner::TakesAnyMove};
    HeadlessGame game(level, seed);
    if (way == Way::Plain) game.PlayThePlainWay();
    Bot bot(manners[seed % 3], seed);
    std::string record;
    const auto note = [&] { record += fmt::format("{} {}\n", game.FrameCount(), game.Drawing()); };
    while (!game.result && bot.moves.size() < 200 && bot.PlayMove(game)) note();
    EXPECT_TRUE(bot.PlayToEnd(game)) << level.name << " is stuck with seed " << seed << " after " << bot.moves.size()
                                     << " moves: " << game.Drawing();
    note();
    return {record + fmt::format("score {}", game.score.value_or(0)), game.result.value_or(LevelResult::Lose)};
}

// A recorded game is a text with the level, the seed, and a line for each move with the board before it. This plays the
// game again and returns a new record. When the recorded moves are used up, a bot goes on.
std::string PlayAgain(const std::vector<std::unique_ptr<BoardConfig>>& levels, std::istream& record) {
    std::string name;
    std::uint64_t seed = 0;
    record >> name >> seed;
    std::vector<RecordedMove> moves;
    std::string direction;
    std::string board;
    for (IntVector2 square; record >> square.x >> square.y >> direction && std::getline(record, board);)
        moves.push_back({square, FromName<Direction>(direction).value()});

    const auto level = std::ranges::find(levels, name, [](const auto& each) { return each->name; });
    HeadlessGame game(**level, seed);
    Bot bot(Bot::Manner::TakesBestMoves, seed, moves);
    std::string played = fmt::format("{} {}\n", name, seed);
    while (!game.result) {
        EXPECT_TRUE(bot.WaitForTurn(game));
        const std::string before = game.Drawing();
        if (!game.result && bot.PlayMove(game)) {
            const RecordedMove& move = bot.moves.back();
            played += fmt::format("{} {} {} {}\n", move.square.x, move.square.y, NameOf(move.direction), before);
        }
    }
    return played + fmt::format("{}\n", game.Drawing());
}

// Puts pieces that work on their own on about every sixth square with a single bead. Entrances stay free.
void Mix(BoardConfig& level, const ItemCatalogue& items, Random& random) {
    static constexpr std::string_view loose[] = {
        "Box1",       "Box3",          "ColoredBoxRed1", "Chain1",        "Ice2",       "Rock1",     "Sand2",
        "Nut1",       "ChickenNest",   "Compass",        "FireflyJar3",   "JamJar",     "Coconut1",  "Honeycomb",
        "HoneyJar",   "ButterflyRed",  "LadyBug",        "RocketBoxBlue", "RootsRight", "RootsDown", "Mole",
        "IvySack",    "PadlockClosed", "Garden",         "Cake",          "Mailbox",    "Louie",     "VacuumCleanerRed",
        "Bomb",       "Rocket",        "Dynamite",       "TNTBarrel",     "Rainbow",    "Rabbit",    "GasCylinderGreen",
        "ExtraMove1", "Coconut2",      "CatFood",        "IvyBush",       "Lemonade"};
    for (CellConfig& cell : level.cells)
        if (cell.itemsArr.size() == 1 && cell.itemsArr[0].Id().starts_with("Bead") && cell.cItemsArr.size() == 1 &&
            random.Index(6) == 0)
            cell.itemsArr = {ItemReference(*items.Find(loose[random.Index(std::size(loose))]))};
}

}  // namespace

// This happens when two explosions reach the square.
TEST_F(GamesTest, IceCountsWhenBallBelowIsHitInSameFrame) {
    DrawnLevel level(items, "..... .i... .....");
    level.cells[6].itemsArr = {*items.Find("EightBallRed"), *items.Find("Ice1")};
    level.eightBallBoardSpecificConfigs.emplace_back(6).counter = 3;
    level.levelConfig.goals.push_back({{"Zoror3.Game.Gameplay.Tiles.Ice", TileColor::None}, 1});
    HeadlessGame game(level);
    ASSERT_TRUE(Bot::WaitForTurn(game));
    const Ptr<TileStack> both = game.Controller().GetGameBoard().GetCellStackBoard()(1, 1)->CurrentTileStack();
    auto& hits = game.Controller().FrameCenteredBlackBoard().GetComponent<GeneratedHitsData>()->tileStacksHitData;
    for (int hit = 0; hit < 2; ++hit) hits.push_back({both, GeneralHitCause, HitType::Direct});
    game.Frame();
    EXPECT_TRUE(game.Controller().GetSystem<LevelStoppingSystem>()->GoalsAreReached());
}

TEST_F(GamesTest, GamesAreTheSameWithoutOptimizations) {
    const char* games = std::getenv("GAMES");
    int wins = 0;
    int losses = 0;
    for (const auto& level : levels)
        for (int seed = 0; seed < (games ? std::atoi(games) : 5); ++seed) {
            const Played played = Play(*level, seed, Way::Fast);
            EXPECT_EQ(played.record, Play(*level, seed, Way::Plain).record) << level->name << " with seed " << seed;
            ++(played.result == LevelResult::Win ? wins : losses);
        }
    EXPECT_GT(wins, 0);
    EXPECT_GT(losses, 0);
}

TEST_F(GamesTest, ShippedLevelsCanBePlayedToTheEnd) {
    LevelCatalogue catalogue;
    int number = 1;
    for (; const Ptr<BoardConfig> level = std::filesystem::exists(fmt::format("assets/levels/level{}.json", number))
                                              ? catalogue.Load(fmt::format("levels/level{}", number))
                                              : nullptr;
         ++number) {
        HeadlessGame game(*level, number);
        Bot bot(Bot::Manner::TakesBestMoves, number);
        EXPECT_TRUE(bot.PlayToEnd(game)) << level->name << " is stuck";
        if (game.result != LevelResult::Lose) continue;
        game.result.reset();
        game.Controller().GetSystem<LevelContinuingSystem>()->ContinueLevelWithExtraMoves(5);
        EXPECT_TRUE(bot.PlayToEnd(game)) << level->name << " is stuck after it was continued";
    }
    EXPECT_GT(number, 40);
}

// Combines pieces that never meet in the game's levels. A lost level is continued as often as a patient player would
// pay for it. GAMES=100 in the environment plays each level 100 times.
TEST_F(GamesTest, LevelsWithMixedPiecesCanBePlayedToTheEnd) {
    const char* games = std::getenv("GAMES");
    for (int seed = 0; seed < (games ? std::atoi(games) * 50 : 25); ++seed) {
        BoardConfig level;
        level.name = fmt::format("levels/level{}", 1 + seed * 7 % 50);
        ReadLevel(services.services.assets.ReadText(level.name).value(), items, level);
        Random random(seed);
        Mix(level, items, random);
        HeadlessGame game(level, seed);
        Bot bot(Bot::Manner::TakesAnyMove, seed);
        for (int continues = 0; continues < 4 && game.result != LevelResult::Win; ++continues) {
            if (std::exchange(game.result, {}))
                game.Controller().GetSystem<LevelContinuingSystem>()->ContinueLevelWithExtraMoves(5);
            ASSERT_TRUE(bot.PlayToEnd(game)) << level.name << " is stuck with seed " << seed << ", continued "
                                             << continues << " times: " << game.Drawing();
        }
    }
}

// Every mechanic is in one of these levels. They also show that systems may sleep without changing the game.
TEST_F(GamesTest, TrialLevelsCanBeWon) {
    for (const std::string& name : TrialLevelNames()) {
        const BoardConfig level = ReadTrialLevel(name, items);
        EXPECT_TRUE(CanWin(level)) << name;
        EXPECT_EQ(Play(level, 1, Way::Fast).record, Play(level, 1, Way::Plain).record) << name;
    }
}

// The same moves must lead to the same boards. After an intended change of the rules, replace the old record by the new
// one.
TEST_F(GamesTest, RecordedGamesReplayIdentically) {
    const std::filesystem::path anew = "build/games";
    std::filesystem::create_directories(anew);
    for (const auto& file : std::filesystem::directory_iterator("tests/data/games")) {
        std::ifstream opened(file.path());
        std::stringstream recorded;
        recorded << opened.rdbuf();
        const std::string played = PlayAgain(levels, recorded);
        std::ofstream(anew / file.path().filename()) << played;
        EXPECT_EQ(recorded.str(), played) << file.path() << " differs from " << anew / file.path().filename();
    }
}
