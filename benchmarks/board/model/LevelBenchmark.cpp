/*
 * Times the two steps from a level's text to a board: reading the text into a config and building
 * the playable board from it. The item files and the level text come from strings in memory, so no
 * disk access disturbs the result. Both benchmarks create the services first, then the item
 * catalogue, and only then read the level.
 */
#include <benchmark/benchmark.h>

#include "board/model/building/PlayableBoard.h"
#include "board/model/config/BoardConfig.h"
#include "board/model/config/ItemCatalogue.h"
#include "board/model/config/LevelFile.h"
#include "board/model/factories/MainCellAtttachmentFactory.h"
#include "board/model/factories/MainCellFactory.h"
#include "board/model/factories/MainTileFactory.h"
#include "foundation/base/AssetReader.h"

namespace {

// A level of 9 x 9 beads, half of them under ice.
struct Level : AssetReader {
    // Answers for the paths that List returns. A path other than the two named here gets the red
    // bead, so the result is never empty.
    std::optional<std::string> ReadText(std::string_view path) const override {
        if (path == "board/items/Ground") return R"({"$type": "PrimaryItemConfig"})";
        if (path == "board/items/Ice") return R"({"$type": "IceItemConfig"})";
        return R"({"$type": "MatchItemConfig", "itemColorType": "Red"})";
    }
    std::vector<std::string> List(std::string_view) const override {
        return {"board/items/Bead", "board/items/Ground", "board/items/Ice"};
    }
    // Cells with an even index get ice: 0, 2 and so on to 80, which makes 41 of 81. Only the width
    // is written, and 81 cells at 9 per row make 9 rows.
    std::string Text() const {
        std::string cells;
        for (int i = 0; i < 81; ++i) {
            if (i > 0) cells += ", ";
            cells += R"({"cItemsArr": ["Ground"], "itemsArr": ["Bead")";
            cells += i % 2 ? R"(]})" : R"(, "Ice"]})";
        }
        return R"({"levelConfig": {"rainbowAddValues": [1, 1, 1, 1]}, "boardWidth": 9, "cells": [)" + cells + "]}";
    }
};

struct World {
    World() {
        ServiceLocator::Init();
        // The list's type is spelled out because the four pointers have different types, from
        // which the compiler cannot deduce one.
        for (Service* service : std::initializer_list<Service*>{&assets, &tiles, &cells, &attachments})
            ServiceLocator::Register(*service);
    }

    Level assets;
    MainTileFactory tiles;
    MainCellFactory cells;
    MainCellAtttachmentFactory attachments;
};

void ReadLevelFile(benchmark::State& state) {
    World world;
    const ItemCatalogue items;
    const std::string text = world.assets.Text();
    for (auto _ : state) {
        // A new config each time, so no reading starts with the cells of the one before.
        BoardConfig level;
        if (!ReadLevel(text, items, level)) state.SkipWithError("The level has faults");
    }
}
BENCHMARK(ReadLevelFile)->Unit(benchmark::kMicrosecond);

void BuildBoard(benchmark::State& state) {
    World world;
    const ItemCatalogue items;
    BoardConfig level;
    // Read once outside the loop, so that only building is timed.
    ReadLevel(world.assets.Text(), items, level);
    for (auto _ : state) {
        // Each board gets a new memory, and making and releasing it are part of the time.
        LevelMemory memory(1);
        if (!CreatePlayableBoard(level)) state.SkipWithError("The level is refused");
    }
}
BENCHMARK(BuildBoard)->Unit(benchmark::kMicrosecond);

}  // namespace
