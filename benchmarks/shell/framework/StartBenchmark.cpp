#include <benchmark/benchmark.h>
#include <cstdlib>

#include "kit/Type.h"
#include "runtime/RegisterRuntimeTypes.h"
#include "runtime/drawing/Window.h"
#include "runtime/scene/Runtime.h"
#include "runtime/scene/Scenes.h"
#include "shell/framework/RegisterFrameworkTypes.h"

// From nothing to the first picture. Only a process's first window shows the whole time, so there is one round.
static void FirstPicture(benchmark::State& state) {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    for (auto _ : state) {
        RegisterRuntimeTypes(Types::All());
        RegisterFrameworkTypes(Types::All());
        Window window;
        Runtime runtime(window.GetRenderer(),
                        {.fonts = {{"node_modules/vazirmatn/fonts/ttf/Vazirmatn-Medium.ttf"},
                                   {"node_modules/vazirmatn/fonts/ttf/Vazirmatn-ExtraBold.ttf"}}});
        Scenes::Add("Start");
        runtime.Step(0);
        window.Swap();
    }
}
BENCHMARK(FirstPicture)->Iterations(1)->Unit(benchmark::kMillisecond)->UseRealTime();
