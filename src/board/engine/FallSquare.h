#pragma once

#include <cstddef>
#include <cstdint>

#include "board/model/CellStack.h"

// What gravity knows about one square. Neighbours beyond the edge of the board are null.
struct FallSquare {
    explicit FallSquare(CellStack& cellStack);

    bool HasTileStack() const { return cellStack.HasTileStack(); }
    // Tiles can stay here, or at least pass through.
    bool IsCrossable() const;
    // A tile stands here that never falls.
    bool HasBlockingTile() const;
    // Nothing that falls from above gets beyond this square.
    bool DoesBlockFlow() const { return closedFeederCount > 0 || HasBlockingTile() || !IsCrossable(); }
    // Tiles from above pass through without stopping.
    bool CanTileFallThrough() const;
    // A tile can move here and stay.
    bool IsValidForMoving() const;
    bool IsValidForDownwardFalling() const { return closedFeederCount == 0 && IsValidForMoving(); }

    CellStack& cellStack;
    std::size_t index = 0;  // among the squares of the board
    FallSquare* above = nullptr;
    FallSquare* below = nullptr;
    FallSquare* topLeft = nullptr;
    FallSquare* topRight = nullptr;
    FallSquare* bottomLeft = nullptr;
    FallSquare* bottomRight = nullptr;
    // The squares above and below in the order in which tiles fall, that is, through portals if there are any.
    FallSquare* logicalTop = nullptr;
    FallSquare* logicalBottom = nullptr;
    // All squares that have this one as their logical bottom, as a linked list.
    FallSquare* firstFeeder = nullptr;
    FallSquare* nextFeeder = nullptr;
    const bool hasTileSource;
    const bool isPortalExit;

    // Walls and ropes
    int closedFeederCount = 0;  // feeders whose lower edge is closed
    bool closesLogicalBottom = false;
    bool isClosedForFallsToLeft = false;
    bool isClosedForFallsToRight = false;

    // The remembered answer of FallBoard::HasDownwardFlow. It is valid while flowAge equals that of the board.
    bool hasFlow = false;
    std::uint32_t flowAge = 0;
};
