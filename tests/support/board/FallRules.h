#pragma once

#include <initializer_list>

#include "board/engine/TileSourceSystem.h"
#include "board/model/kinds/TileSources.h"

// What a level says of its tile sources, between BoardStage::Set and BoardStage::Start: beads of these colours, each as
// often as the others. Sources of other kinds get their limits from SetSpecialTileLimits.
inline void MakeBeadsOf(std::initializer_list<TileColor> colors, TileSourceSystem& tileSourceSystem) {
    static const EmptinessTileSourceGenerationConditinon isEmpty;
    for (TileColor color : colors) tileSourceSystem.SetColorGenerationChance(color, 1);
    tileSourceSystem.AddGenerationCondition<ColoredBeadTileSource>(isEmpty);
    tileSourceSystem.AddGenerationCondition<DynamicTileSource>(isEmpty);
    tileSourceSystem.AddGenerationCondition<NutTileSource>(isEmpty);
}
