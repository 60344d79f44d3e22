/*
 * Takes tiles out of their stacks and lists them in DestructionData, with a composite tile and its
 * slaves going together.
 */
#include "board/engine/TileRemoval.h"

#include "board/engine/ActionUtilites.h"

namespace {

void MarkOne(Tile& tile, DestructionData& destructionData) {
    // A tile is listed only if its stack really gave it up, so marking it twice does not list it
    // twice.
    if (tile.Parent()->RemoveTile(tile)) destructionData.tilesToDestroy.push_back(tile);
}

}  // namespace

void MarkToDestroy(Tile& tile, DestructionData& destructionData) {
    Tile& whole = WholeOf(tile);
    MarkOne(whole, destructionData);
    if (const Ptr<CompositeTile> composite = As<CompositeTile>(whole))
        for (SlaveTile& slave : composite->Slaves()) MarkOne(slave, destructionData);
}

void UnlockAndDestroy(Tile& tile, DestructionData& destructionData) {
    ActionUtilites::FullyUnlock(*tile.Parent()->Parent());
    WholeOf(tile).ForceDestroy();
    MarkToDestroy(tile, destructionData);
}
