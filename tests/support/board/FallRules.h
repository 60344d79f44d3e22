#pragma once

#include <initializer_list>

#include "board/engine/TileSourceSystem.h"
#include "board/model/kinds/TileSources.h"

// Sets what a level says about its tile sources: they make beads of these colours, all equally often. Call it between
// BoardStage::Set and BoardStage::Start. Sources of other kinds get their limits from SetSpecialTileLimits.
inline void MakeBeadsOf(std::initializer_list<TileColor> colors, TileSourceSystem& tileSourceSystem) {
    static const EmptinessTileSourceGenerationConditinon isEmpty;
    for (TileColor color : colors) tileSourceSystem.SetColorGenerationChance(color, 1);
    tileSourceSystem.AddGenerationCondition<ColoredBeadTileSource>(isEmpty);
    tileSourceSystem.AddGenerationCondition<DynamicTileSource>(isEmpty);
    tileSourceSystem.AddGenerationCondition<NutTileSource>(isEmpty);
}
