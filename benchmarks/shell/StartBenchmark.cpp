#include <benchmark/benchmark.h>

#include "tests/support/shell/GameStage.h"
#include "ui/mainmenu/Popup_MainMenu.h"

// Only the first window of a process takes its full time to open, so each benchmark runs once, in this order.

static void FirstPicture(benchmark::State& state) {
    for (auto _ : state) {
        MemoryStore store;
        GameStart stage(store, Stage::Show::Pictures);
        glDisable(GL_RASTERIZER_DISCARD);  // a stage draws only what is saved
        stage.Step();
    }
}
BENCHMARK(FirstPicture)->Iterations(1)->Unit(benchmark::kMillisecond)->UseRealTime();

// From the start of the program to the main menu. The waiting time of animations does not count.
static void Playable(benchmark::State& state) {
    for (auto _ : state) {
        MemoryStore store;
        GameStage stage(store, Stage::Show::Pictures);
        if (!stage.RunUntil([&] { return bool(stage.Screens().GetPopup<Popup_MainMenu>()); }, 10))
            state.SkipWithError("The menu does not open");
    }
}
BENCHMARK(Playable)->Iterations(1)->Unit(benchmark::kMillisecond)->UseRealTime();
