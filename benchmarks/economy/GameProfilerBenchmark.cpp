#include <benchmark/benchmark.h>

#include "tests/support/TestServices.h"
#include "tests/support/economy/TestPlayer.h"

// What the player's profile costs in each frame.
static void UpdateProfile(benchmark::State& state) {
    TestServices services;
    TestPlayer player;
    player->profiler.SetLifeCount(2);
    for (auto _ : state) player->profiler.Update();
}
BENCHMARK(UpdateProfile);
