/*
 * Reads a colour off the struck tiles: the first colour component found decides, and without one
 * the result is None.
 */
#include "board/engine/HitColors.h"

#include "board/engine/Records.h"
#include "board/model/Tile.h"
#include "board/model/TileStack.h"
#include "board/model/components/MatchingProperties.h"
#include "board/model/kinds/Collectables.h"

// Only the first stack is searched. The match must have at least one, as begin() is dereferenced
// untested.
TileColor ExtractMatchColor(const Match& match) {
    for (const Tile& tile : (*match.tileStacks.begin())->Stack())
        if (const Ptr<TileColorComponent> color = tile.componentCache.colorComponent) return color->color;
    return TileColor::None;
}

TileColor ExtractRainbowColor(const RainbowActivationData& rainbows) {
    for (Ptr<TileStack> tileStack : rainbows.tileStackHits) {
        // Top needs a tile, so emptied stacks are skipped.
        if (tileStack->IsDepleted()) continue;
        const Tile& tile = tileStack->Top();
        if (As<Nut>(tile)) return TileColor::None;
        if (const Ptr<TileColorComponent> color = tile.componentCache.colorComponent) return color->color;
    }
    return TileColor::None;
}
