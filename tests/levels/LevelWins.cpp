#include <cstdlib>
#include <filesystem>
#include <fmt/format.h>
#include <string>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>
#include <vector>

#include "board/model/config/LevelCatalogue.h"
#include "tests/support/board/Bot.h"
#include "tests/support/board/HeadlessGame.h"

// How hard the levels are:
//
//     build/play/benchmarks/level_wins          every level, 200 games each
//     build/play/benchmarks/level_wins 50 12    fifty games of level 12
//
// Players see further than the bot and use their boosters, so they win more often.

namespace {

void PlayLevel(int number, int games) {
    GameServices services;
    LevelCatalogue levels;
    const Ptr<BoardConfig> level = levels.Load("levels/level" + std::to_string(number));
    if (!level) return;
    int wins = 0;
    int stuck = 0;
    int movesLeft = 0;
    for (int seed = 0; seed < games; ++seed) {
        HeadlessGame game(*level, seed);
        Bot bot(Bot::Manner::TakesBestMoves, seed);
        if (!bot.PlayToEnd(game)) {
            ++stuck;
        } else if (game.result == LevelResult::Win) {
            ++wins;
            movesLeft += level->GetLevelMaxMove() - static_cast<int>(bot.moves.size());
        }
    }
    fmt::print("level {:>3} {:>5.0f} % won, {:>4.1f} moves left{}\n", number, 100.0 * wins / games,
               wins > 0 ? static_cast<double>(movesLeft) / wins : 0,
               stuck > 0 ? fmt::format(", {} STUCK", stuck) : std::string());
    std::fflush(stdout);
}

}  // namespace

int main(int argc, char** argv) {
    const int games = argc > 1 ? std::atoi(argv[1]) : 200;
    std::vector<int> numbers;
    for (int i = 2; i < argc; ++i) numbers.push_back(std::atoi(argv[i]));
    for (int i = 1; argc <= 2 && std::filesystem::exists(fmt::format("assets/levels/level{}.json", i)); ++i)
        numbers.push_back(i);

    // A game belongs to its process, so there is one for each core.
    const unsigned cores = std::max(1u, std::thread::hardware_concurrency());
    for (unsigned core = 0; core < cores; ++core)
        if (fork() == 0) {
            for (std::size_t i = core; i < numbers.size(); i += cores) PlayLevel(numbers[i], games);
            return 0;
        }
    while (wait(nullptr) > 0) continue;
}
