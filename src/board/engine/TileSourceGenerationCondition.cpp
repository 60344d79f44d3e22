/*
 * Judges a square only by whether it holds a tile stack.
 */
#include "board/engine/TileSourceGenerationCondition.h"

#include "board/model/CellStack.h"

bool EmptinessTileSourceGenerationConditinon::IsSatisfied(const CellStack& cellStack, GameplayController&) const {
    return !cellStack.HasTileStack();
}
