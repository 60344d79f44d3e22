#include <benchmark/benchmark.h>

#include "tests/support/board/Bot.h"
#include "tests/support/board/DrawnLevel.h"

namespace {

// A bot plays levels on one core: 9 x 9 squares, five colours, all rules, random moves that have an effect, and a new
// level after every hundred moves.
void Play(benchmark::State& state) {
    GameServices services;
    const ItemCatalogue items;
    DrawnLevel level(items,
                     "......... ......... ......... ......... ......... ......... ......... ......... .........");
    level.levelConfig.maxMove = 1'000'000;
    level.levelConfig.goals.push_back(GoalInfo{{"Zoror3.Game.Gameplay.Tiles.ColoredBead", TileColor::Red}, 1'000'000});

    std::uint64_t seed = 0;
    std::int64_t moves = 0;
    for (auto _ : state) {
        HeadlessGame game(level, seed);
        Bot bot(Bot::Manner::TakesAnyMove, seed++);
        while (bot.moves.size() < 100)
            if (!bot.PlayMove(game)) {
                state.SkipWithError("A board is stuck");
                return;
            }
        moves += bot.moves.size();
    }
    state.counters["moves_per_second"] = benchmark::Counter(moves, benchmark::Counter::kIsRate);
}
BENCHMARK(Play)->Unit(benchmark::kMillisecond);

}  // namespace
