/*
 * Times JSON for a level in three ways: reading text into objects, parsing it into a tree only,
 * and writing objects as text. Each type lists its fields once in Describe, and that list serves
 * both reading and writing. Reading and parsing use the same text, so the difference between their
 * times hints at the cost of filling the objects.
 */
#include <benchmark/benchmark.h>
#include <nlohmann/json.hpp>
#include <string>
#include <vector>

#include "kit/Json.h"
#include "kit/ValueType.h"

namespace {

// Cells hold items through pointers to this base, so describing and destroying are virtual.
struct Item {
    virtual ~Item() = default;
    virtual void Describe(Fields& field) {
        field("tileType", tileType);
        field("color", color);
        field("hitsRemaining", hitsRemaining);
        field("chance", chance);
        field("isLocked", isLocked);
    }
    std::string tileType = "Zoror3.Game.Gameplay.Tiles.ColoredBead";
    int color = 3;
    int hitsRemaining = 2;
    float chance = 0.35f;
    bool isLocked = false;
};

struct Cell {
    std::vector<std::unique_ptr<Item>> itemsArr;
    void Describe(Fields& field) { field("itemsArr", itemsArr); }
};

struct Level {
    std::string name = "Level 250";
    std::vector<float> colorChances = {0.1f, 0.2f, 0.3f, 0.4f};
    std::vector<Cell> cells;
    void Describe(Fields& field) {
        field("name", name);
        field("colorChances", colorChances);
        field("cells", cells);
    }
};

// 81 cells with three items each, about 40 KB.
Level SomeLevel() {
    // The items are held by pointer to a polymorphic type, so the type is registered here, before
    // a caller converts the level.
    Types::All().Add<Item>("Benchmark.Item");
    Level level;
    level.cells.resize(81);
    for (Cell& cell : level.cells)
        for (int i = 0; i < 3; ++i) cell.itemsArr.push_back(std::make_unique<Item>());
    return level;
}

void ReadingALevel(benchmark::State& state) {
    const std::string text = ToJson(SomeLevel(), JsonLayout::Indented);
    for (auto _ : state) {
        // A new level each time, so that reading has to create all 243 items again.
        Level level;
        if (!FromJson(text, level)) state.SkipWithError("The level could not be read");
    }
    // Bytes of text times iterations, which is reported as throughput.
    state.SetBytesProcessed(state.iterations() * static_cast<std::int64_t>(text.size()));
}
BENCHMARK(ReadingALevel)->Unit(benchmark::kMicrosecond);

void ParsingALevel(benchmark::State& state) {
    const std::string text = ToJson(SomeLevel(), JsonLayout::Indented);
    for (auto _ : state) {
        // The tree dies inside the iteration, so freeing it counts too.
        Json tree;
        benchmark::DoNotOptimize(ParseJson(text, tree));
    }
}
BENCHMARK(ParsingALevel)->Unit(benchmark::kMicrosecond);

void WritingALevel(benchmark::State& state) {
    // Built once, outside the timed loop.
    const Level level = SomeLevel();
    for (auto _ : state) benchmark::DoNotOptimize(ToJson(level));
}
BENCHMARK(WritingALevel)->Unit(benchmark::kMicrosecond);

}  // namespace
