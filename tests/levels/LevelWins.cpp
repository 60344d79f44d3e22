#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <fmt/format.h>
#include <string>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>
#include <utility>
#include <vector>

#include "board/engine/LevelStoppingSystem.h"
#include "board/engine/StopConditinon.h"
#include "board/model/config/LevelCatalogue.h"
#include "kit/Log.h"
#include "tests/support/board/Bot.h"
#include "tests/support/board/HeadlessGame.h"

// How hard the levels are:
//
//     build/play/benchmarks/level_wins | sort        every level, 200 games each
//     GAMES=1000 build/play/benchmarks/level_wins 12 13
//
// The last two columns say how many moves half of the games need at most, and nine of ten. Players see further than the
// bot and use their boosters, so they win more often.

namespace {

struct Game {
    int moves;
    int extraMoves;  // gained during the level
};

void PlayLevel(int number, int games) {
    constexpr int patience = 100;
    GameServices services;
    LevelCatalogue levels;
    const Ptr<BoardConfig> level = levels.Load("levels/level" + std::to_string(number));
    if (!level) return fmt::print("There is no level {}\n", number);
    const int maxMove = std::exchange(level->levelConfig.maxMove, patience);
    std::vector<Game> won;
    int stuck = 0;
    for (int seed = 0; seed < games; ++seed) {
        HeadlessGame game(*level, seed);
        Bot bot(Bot::Manner::PlaysForGoals, seed);
        if (!bot.PlayToEnd(game)) {
            ++stuck;
        } else if (game.result == LevelResult::Win) {
            const int moves = static_cast<int>(bot.moves.size());
            const auto limit =
                game.Controller().GetSystem<LevelStoppingSystem>()->FindStoppingCondition<MovementStopCondition>();
            won.push_back({moves, limit->RemainingMovements() + moves - patience});
        }
    }
    std::ranges::sort(won, {}, &Game::moves);
    const auto movesFor = [&](double share) {
        const auto place = static_cast<std::size_t>(share * games);
        return place < won.size() ? std::to_string(won[place].moves) : "–";
    };
    const auto isInTime = [&](const Game& game) { return game.moves <= maxMove + game.extraMoves; };
    const auto wins = std::ranges::count_if(won, isInTime);
    int movesLeft = 0;
    for (const Game& game : won)
        if (isInTime(game)) movesLeft += maxMove + game.extraMoves - game.moves;
    fmt::print("level {:>3} {:>5.0f} % won, {:>4.1f} of {} moves left; {:>3} for half, {:>3} for most{}\n", number,
               100.0 * wins / games, wins > 0 ? static_cast<double>(movesLeft) / wins : 0, maxMove, movesFor(0.5),
               movesFor(0.9), stuck > 0 ? fmt::format(", {} STUCK", stuck) : std::string());
    std::fflush(stdout);
}

}  // namespace

int main(int argc, char** argv) {
    // The rules also log single steps, which would hide the table.
    SetLogSink([](LogLevel level, std::string_view message) {
        if (level == LogLevel::Error) fmt::print(stderr, "{}\n", message);
    });
    const char* wanted = std::getenv("GAMES");
    const int games = wanted ? std::max(1, std::atoi(wanted)) : 200;
    std::vector<int> numbers;
    for (int i = 1; i < argc; ++i) numbers.push_back(std::atoi(argv[i]));
    for (int i = 1; argc == 1 && std::filesystem::exists(fmt::format("assets/levels/level{}.json", i)); ++i)
        numbers.push_back(i);

    // A process can run only one game at a time, so there is a process for each core.
    const unsigned cores = std::max(1u, std::thread::hardware_concurrency());
    for (unsigned core = 0; core < cores; ++core)
        if (fork() == 0) {
            for (std::size_t i = core; i < numbers.size(); i += cores) PlayLevel(numbers[i], games);
            return 0;
        }
    while (wait(nullptr) > 0) continue;
}
