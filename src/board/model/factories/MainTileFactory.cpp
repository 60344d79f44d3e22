/*
 * Holds the factory methods that do not fit the pattern of one trait mask for each tile: a stack
 * with its two components, a rock with its own hit properties, and a slave that uses its master's
 * components.
 */
#include "board/model/factories/MainTileFactory.h"

#include "board/model/TileStack.h"
#include "board/model/components/LockState.h"
#include "board/model/components/TileStackPhysicalState.h"

TileStack& MainTileFactory::CreateTileStack() {
    LevelMemory& memory = LevelMemory::Newest();
    TileStack& tileStack = memory.New<TileStack>();
    tileStack.AddComponents({&memory.New<LockState>(), &memory.New<TileStackPhysicalState>()});
    return tileStack;
}

Tile& MainTileFactory::CreateRockTile(int level) {
    LevelMemory& memory = LevelMemory::Newest();
    Rock& rock = memory.New<Rock>(level);
    // RockHitProperties takes the place of the default hit properties, so flags for direct or side
    // hits would have no effect here.
    memory.New<TileProperties>(TakesHammer).AddTo(rock, memory.New<RockHitProperties>(rock));
    return rock;
}

Tile& MainTileFactory::CreateSlaveTile(CompositeTile& master) {
    SlaveTile& slave = LevelMemory::Newest().New<SlaveTile>(master);
    // The master's list is read once, at this point, so the master needs its components before its
    // slaves are made.
    const Components components = master.AllComponents();
    slave.AddComponents({components.begin(), components.end()});
    return slave;
}
