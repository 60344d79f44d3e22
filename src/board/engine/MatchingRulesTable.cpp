/*
 * Walks a stack from the top and gathers its colours as bits, until a tile hides those below.
 */
#include "board/engine/MatchingRulesTable.h"

#include "board/model/Tile.h"
#include "board/model/TileStack.h"
#include "board/model/components/MatchingProperties.h"

MatchingRulesTable::Colors MatchingRulesTable::ColorsOf(const TileStack& tileStack) {
    Colors colors = 0;
    std::size_t tilesBelow = tileStack.Stack().size();
    for (const Tile& tile : tileStack.Stack()) {
        if (tile.componentCache.colorComponent)
            colors |= 1 << static_cast<int>(tile.componentCache.colorComponent->color);
        // A colourless tile that lets matches through, above colour 2, gives 1 << 2 = 4.
        if (--tilesBelow == 0 || !tile.GetComponent<TileMatchingProperties>()->allowsMatchFallThrough) break;
    }
    return colors;
}
