/*
 * Answers questions about squares, their tiles and their locks, and changes nothing on the board.
 * A square and its tile stack have separate lock states, so a full answer has to ask both. Stacks
 * are searched from the top layer down, and questions about the top tile ask HasAnyTile first,
 * because TopTile needs a tile.
 */
#include "board/engine/QueryUtilities.h"

#include <cstdlib>

#include "board/engine/Keys.h"
#include "board/model/components/RainbowProperties.h"
#include "board/model/components/UserInteractionProperties.h"
#include "board/model/kinds/TileSources.h"
#include "kit/Type.h"

namespace QueryUtilities {

bool IsFullyFree(const CellStack& cellStack) {
    return IsFree(cellStack) && (!cellStack.HasTileStack() || IsFree(*cellStack.CurrentTileStack()));
}

// Needs a stack that lies on a square, as Parent is dereferenced.
bool IsFullyFree(const TileStack& tileStack) { return IsFree(tileStack) && IsFree(*tileStack.Parent()); }

// Accepts null, so that IsGoingToBeHit can pass on a neighbour without checking that there is one.
bool IsLockedByRainbow(Ptr<CellStack> cellStack) {
    return cellStack && cellStack->HasTileStack() && IsLockedBy<RainbowActivateKeyType>(*cellStack->CurrentTileStack());
}

bool IsGoingToBeHit(const CellStack& cellStack, const CellStackBoard& cellStackBoard) {
    if (IsLockedBy<HitApplyingKeyType>(cellStack)) return true;
    if (cellStack.HasTileStack() && IsLockedBy<HitApplyingKeyType>(*cellStack.CurrentTileStack())) return true;
    for (Direction direction : AllDirections)
        if (IsLockedByRainbow(cellStackBoard.DirectionalElementOf(cellStack.Position(), direction))) return true;
    return false;
}

Ptr<Tile> TileBelowOf(const Tile& tile) {
    bool isBelow = false;
    for (Tile& layer : tile.Parent()->Stack()) {
        if (isBelow) return layer;
        // Set after the test above, so it takes effect on the next layer. In a stack of A, B and C
        // from the top, asking about A returns B, and asking about C gives null.
        isBelow = &layer == &tile;
    }
    return nullptr;
}

bool HasTile(const CellStack& cellStack, const Type& tileType) {
    if (!cellStack.HasTileStack()) return false;
    for (const Tile& tile : cellStack.CurrentTileStack()->Stack())
        if (TypeOf(tile).IsA(tileType)) return true;
    return false;
}

bool HasTileOnTop(const CellStack& cellStack, const Type& tileType) {
    return HasAnyTile(cellStack) && TypeOf(TopTile(cellStack)).IsA(tileType);
}

bool IsSwappable(const CellStack& cellStack) {
    return HasAnyTile(cellStack) && TopTile(cellStack).GetComponent<TileUserInteractionProperties>()->isSwappable;
}

bool DoesMatchWithRainbow(const CellStack& cellStack) {
    return HasAnyTile(cellStack) && TopTile(cellStack).GetComponent<TileRainbowProperties>()->DoesMatchWithRainbow();
}

int DistanceOf(const CellStack& origin, const CellStack& destination) {
    const IntVector2 offset = destination.Position() - origin.Position();
    // An offset of (2, -3) gives 5.
    return std::abs(offset.x) + std::abs(offset.y);
}

bool HasSourceOf(const GameBoard& gameBoard, const Type& tileType) {
    for (const CellStack& cellStack : gameBoard.ArrbitrayCellStackArray())
        for (const CellAttachment& attachment : cellStack.Attachments())
            if (const Ptr<const TileSource> source = As<TileSource>(attachment);
                source && source->TileType() == tileType)
                return true;
    return false;
}

}  // namespace QueryUtilities
