/*
 * Destroys a tile after releasing the locks around it, and exchanges the tile stacks of two
 * squares, either of which may be empty.
 */
#include "board/engine/ActionUtilites.h"

#include "board/model/Tile.h"

namespace {

void Put(Ptr<TileStack> tileStack, CellStack& cellStack) {
    if (!tileStack) {
        cellStack.DetachTileStack();
        return;
    }
    cellStack.SetCurrnetTileStack(*tileStack);
    tileStack->SetPosition(cellStack.Position());
}

}  // namespace

void ActionUtilites::FullyDestroy(Tile& tile) {
    FullyUnlock(*tile.Parent()->Parent());
    tile.Parent()->Pop();
    tile.ForceDestroy();
}

void ActionUtilites::SwapTileStacksOf(CellStack& cellStack1, CellStack& cellStack2) {
    // Kept because the next line replaces the first square's stack.
    const Ptr<TileStack> first = cellStack1.CurrentTileStack();
    Put(cellStack2.CurrentTileStack(), cellStack1);
    Put(first, cellStack2);
}
