#pragma once

#include "board/model/Vectors.h"
#include "runtime/Math.h"

// Where things lie on the board, in units around its middle. Rows are counted downwards, while y grows upwards.
struct BoardDimensions {
    static constexpr float CellSize = 64;

    BoardDimensions() = default;
    explicit BoardDimensions(IntVector2 squares)
        : origin{-CellSize / 2 * (squares.x - 1), CellSize / 2 * (squares.y - 1)},
          boardSize{CellSize * squares.x, CellSize * squares.y} {}

    // Also works for places between two squares.
    Vector2 LogicalPosToPresentaionalPos(FloatVector2 pos) const {
        return {pos.x * CellSize + origin.x, origin.y - pos.y * CellSize};
    }

    // For a piece that covers several squares: from the middle of its first square to the middle of the piece.
    static Vector2 MiddleOf(IntVector2 squares) {
        return {CellSize / 2 * (squares.x - 1), -CellSize / 2 * (squares.y - 1)};
    }

    Vector2 origin;  // the middle of the first square
    Vector2 boardSize;
};
