/*
 * Compares two ways to allocate a level's components, all in one memory or each on the heap, and
 * times the lookup of a component in an entity. The two allocation benchmarks share one filling
 * loop and differ in the function that makes a component. What holds the components lives inside
 * the iteration, so freeing them is timed as well.
 */
#include <benchmark/benchmark.h>

#include "board/model/LevelMemory.h"
#include "foundation/base/ComponentSystem.h"

namespace {

struct Flag : Component {
    explicit Flag(bool isSet) : isSet(isSet) {}
    bool isSet;
};

// What a hundred moves allocate: two thousand tiles with twelve components each.
template <class Make>
void FillLevel(Make make) {
    for (int tile = 0; tile < 2000; ++tile)
        for (int component = 0; component < 12; ++component) benchmark::DoNotOptimize(make());
}

void LevelInOneMemory(benchmark::State& state) {
    for (auto _ : state) {
        LevelMemory memory;
        FillLevel([&] { return &memory.New<Flag>(true); });
    }
    // 2000 tiles times 12 components; this must change together with the loops in FillLevel.
    state.SetItemsProcessed(state.iterations() * 24'000);
}
BENCHMARK(LevelInOneMemory);

void LevelOnTheHeap(benchmark::State& state) {
    for (auto _ : state) {
        std::vector<std::unique_ptr<Flag>> held;
        FillLevel([&] { return held.emplace_back(std::make_unique<Flag>(true)).get(); });
    }
    state.SetItemsProcessed(state.iterations() * 24'000);
}
BENCHMARK(LevelOnTheHeap);

// Looks for the component added last, behind ten others, and for one that the entity lacks.
void GetComponent(benchmark::State& state) {
    struct Other : Component {};
    struct Last : Component {};
    struct Missing : Component {};
    Flag flag(true);
    Other others[9];
    Last last;
    BasicEntity entity;
    entity.AddComponent(flag);
    for (Other& other : others) entity.AddComponent(other);
    entity.AddComponent(last);
    for (auto _ : state) {
        // Lets the compiler assume that the entity may have changed, so it cannot do the lookups
        // once and reuse them.
        benchmark::DoNotOptimize(&entity);
        benchmark::DoNotOptimize(entity.GetComponent<Last>().Get());
        benchmark::DoNotOptimize(entity.GetComponent<Missing>().Get());
    }
    state.SetItemsProcessed(state.iterations() * 2);
}
BENCHMARK(GetComponent);

}  // namespace
