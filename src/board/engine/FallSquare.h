#pragma once

#include <cstddef>
#include <cstdint>

#include "board/model/CellStack.h"

// What gravity knows of one square. Neighbours are absent beyond the edge of the board.
struct FallSquare {
    explicit FallSquare(CellStack& cellStack);

    bool HasTileStack() const { return cellStack.HasTileStack(); }
    // Tiles can stay here or at least pass.
    bool IsCrossable() const;
    // Something stands here that never falls.
    bool HasBlockingTile() const;
    // Nothing that falls from above gets beyond this square.
    bool DoesBlockFlow() const { return isClosedFromAbove > 0 || HasBlockingTile() || !IsCrossable(); }
    // Tiles from above pass through at once.
    bool CanTileFallThrough() const;
    // A tile may come to stand here.
    bool IsValidForMoving() const;
    bool IsValidForDownwardFalling() const { return isClosedFromAbove == 0 && IsValidForMoving(); }

    CellStack& cellStack;
    std::size_t index = 0;  // among the squares of the board
    FallSquare* above = nullptr;
    FallSquare* below = nullptr;
    FallSquare* topLeft = nullptr;
    FallSquare* topRight = nullptr;
    FallSquare* bottomLeft = nullptr;
    FallSquare* bottomRight = nullptr;
    // Through portals, if there are any.
    FallSquare* logicalTop = nullptr;
    FallSquare* logicalBottom = nullptr;
    // The squares of which this is the logical bottom, one after the other.
    FallSquare* firstFeeder = nullptr;
    FallSquare* nextFeeder = nullptr;
    const bool hasTileSource;
    const bool isPortalExit;

    // Walls and ropes
    int isClosedFromAbove = 0;  // by how many of the squares from which tiles fall into this one
    bool closesLogicalBottom = false;
    bool isClosedForFallsToLeft = false;
    bool isClosedForFallsToRight = false;

    // Whether tiles will come from above, as it was found when the board's flow was of this age.
    bool hasFlow = false;
    std::uint32_t flowAge = 0;
};
