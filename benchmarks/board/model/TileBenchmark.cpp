/*
 * Times the whole life of a tile: it is made with twelve components, put into a stack, set on a
 * square and destroyed. All these objects live in a level memory that is replaced after 2000
 * tiles. The clock keeps running during the replacement, so each tile carries its share of making
 * and freeing that memory.
 */
#include <benchmark/benchmark.h>

#include "board/model/CellStack.h"
#include "board/model/LevelMemory.h"
#include "board/model/Tile.h"
#include "board/model/TileStack.h"
#include "board/model/components/HitProperties.h"
#include "board/model/components/LockState.h"
#include "board/model/components/MatchingProperties.h"
#include "board/model/components/MechanicProperties.h"
#include "board/model/components/PhysicalProperties.h"
#include "board/model/components/RainbowProperties.h"
#include "board/model/components/TileStackPhysicalState.h"
#include "board/model/components/UserInteractionProperties.h"

namespace {

struct Bead : Tile {};

// Makes a bead with the tile factory, puts it on a square and takes it away again.
void TileComesAndGoes(benchmark::State& state) {
    auto memory = std::make_unique<LevelMemory>();
    // A pointer, because it has to move to a new square when the memory is replaced.
    auto* square = &memory->New<CellStack>(0, 0);
    int made = 0;
    for (auto _ : state) {
        // Taken anew in each iteration: a reference from before the loop would dangle after the
        // first replacement.
        LevelMemory& level = *memory;
        Tile& tile = level.New<Bead>();
        tile.AddComponents({
            &level.New<TilePhysicalProperties>(true, false),
            &level.New<TileMatchingProperties>(false),
            &level.New<TileUserInteractionProperties>(true),
            &level.New<TileRainbowProperties>(
                TileRainbowProperties::MatchingRule::MatchWithRainbowFindOtherMatchesBySameColor),
            &level.New<TilePowerUpProperties>(true),
            &level.New<DefaultTileHitProperties>(true, false, false, true),
            &level.New<TileHoneyMechanicProperties>(true),
            &level.New<TileColorComponent>(TileColor::Red),
            &level.New<TileButterflyMechanicProperties>(true),
            &level.New<VacuumCleanerMechanicProperties>(false),
            &level.New<IvyMechanicTileProperties>(true),
            &level.New<RootsMechanicTileProperties>(true),
        });
        TileStack& stack = level.New<TileStack>();
        // Lock and physical state belong to the stack, not to the tile in it.
        stack.AddComponents({&level.New<LockState>(), &level.New<TileStackPhysicalState>()});
        stack.Push(tile);
        square->SetCurrnetTileStack(stack);
        stack.Destroy();

        if (++made == 2000) {  // the number of tiles that a hundred moves use
            made = 0;
            // Frees the old memory before the new one is made. Assigning alone would make the new
            // one first and hold both for a moment.
            memory.reset();
            memory = std::make_unique<LevelMemory>();
            // The old square went away with its memory, so the next iteration needs this one.
            square = &memory->New<CellStack>(0, 0);
        }
    }
}
BENCHMARK(TileComesAndGoes);

}  // namespace
