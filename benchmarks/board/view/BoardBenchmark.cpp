#include <algorithm>
#include <benchmark/benchmark.h>
#include <ctime>

#include "benchmarks/runtime/Allocations.cpp"  // so that this program counts allocations too
#include "board/engine/InputSystem.h"
#include "foundation/base/Provided.h"
#include "runtime/drawing/NullRenderer.h"
#include "runtime/drawing/SpriteLibrary.h"
#include "runtime/interface/Canvas.h"
#include "runtime/interface/Text.h"
#include "runtime/scene/Runtime.h"
#include "runtime/scene/Scenes.h"
#include "shell/framework/Localization.h"
#include "tests/board/view/ShownLevel.h"
#include "tests/support/TestServices.h"

namespace {

// The largest board, on which special pieces go off all the time. Measures every frame of a seeded game with its rules,
// views and drawing.
struct Game {
    Game() {
        services.events.UnRegister(services.recorded);
        runtime.Sprites().Load("board");
        Node& canvas = Scenes::AddEmpty("Level").AddChild("canvas");
        canvas.AddScript<Canvas>();
        canvas.AddChild("moves").AddScript<Text>().SetText("20");  // the first text loads the fonts, before any level
        runtime.Step(1 / 60.f);
        level.emplace();
        std::string drawing = "............";
        for (int row = 1; row < 9; ++row) drawing += row % 3 ? " ............" : " ..i..cc..i..";
        DrawnLevel config(level->items, drawing, 4);
        config.levelConfig.maxMove = 100'000;
        config.levelConfig.goals.push_back({{"Zoror3.Game.Gameplay.Tiles.ColoredBead", TileColor::Red}, 100'000});
        level->Play(config, canvas);
    }
    // The player does not wait: he makes a new move while pieces of the last one still fall.
    void Move() {
        const auto moves = level->controller->Shared<PossibleMoves>().Find();
        if (moves.empty()) return;
        const PossibleMove& move = moves[level->memory.random.Index(moves.size())];
        const Ptr<TileStack> moved = move.origin->CurrentTileStack();
        InputSystem& input = *level->controller->GetSystem<InputSystem>();
        if (move.direction == Direction::None)
            input.Apply(std::make_unique<ActivteCommandInput>(moved));
        else
            input.Apply(std::make_unique<SwapCommandInput>(moved, move.direction));
    }

    TestServices services;
    Provided<Localization> localization;  // for the words of explosions
    NullRenderer renderer;
    Runtime runtime{renderer, {.fonts = {{"node_modules/vazirmatn/fonts/ttf/Vazirmatn-Medium.ttf"}, {}}}};
    std::optional<ShownLevel> level;
};

double ProcessorTime() {
    timespec time;
    clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

void BusiestBoard(benchmark::State& state) {
    Game game;
    std::vector<double> frames;
    for (auto _ : state) {
        if (frames.size() % 20 == 0) game.Move();
        const double start = ProcessorTime();
        game.runtime.Step(1 / 60.f);
        frames.push_back(ProcessorTime() - start);
    }
    std::ranges::sort(frames);
    state.counters["slowest_of_100_ms"] = frames[frames.size() * 99 / 100];
    state.counters["slowest_ms"] = frames.back();
}
BENCHMARK(BusiestBoard)->Unit(benchmark::kMicrosecond)->Iterations(6000);

// Nothing happens while the player thinks.
void BoardAtRest(benchmark::State& state) {
    Game game;
    for (int frame = 0; frame < 120; ++frame) game.runtime.Step(1 / 60.f);
    allocations = 0;
    for (auto _ : state) game.runtime.Step(1 / 60.f);
    state.counters["allocations"] = benchmark::Counter(double(allocations), benchmark::Counter::kAvgIterations);
}
BENCHMARK(BoardAtRest)->Unit(benchmark::kMicrosecond);

}  // namespace
