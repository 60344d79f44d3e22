#include <benchmark/benchmark.h>

#include "tests/support/TestServices.h"
#include "tests/support/economy/TestPlayer.h"

// The cost of the player's profile in each frame.
static void UpdateProfile(benchmark::State& state) {
    TestServices services;
    TestPlayer player;
    player->profiler.SetLifeCount(2);
    for (auto _ : state) player->profiler.Update();
}
BENCHMARK(UpdateProfile);
