#pragma once

#include <array>

#include "board/model/Vectors.h"

enum class Direction { None = 0, Up = 1, Down = 2, Left = 3, Right = 4 };

// The side of a square on which a wall or a rope lies.
enum class GridPlacement { None = 0, Up = 1, Down = 2, Left = 3, Right = 4 };

constexpr std::array AllDirections = {Direction::Up, Direction::Down, Direction::Left, Direction::Right};

// From a square to its neighbour; (0, 0) for None.
constexpr IntVector2 OffsetOf(Direction direction) {
    switch (direction) {
        case Direction::Up:
            return {0, -1};
        case Direction::Down:
            return {0, 1};
        case Direction::Left:
            return {-1, 0};
        case Direction::Right:
            return {1, 0};
        default:
            return {0, 0};
    }
}

constexpr Direction GetOppositeDirectionOf(Direction direction) {
    switch (direction) {
        case Direction::Up:
            return Direction::Down;
        case Direction::Down:
            return Direction::Up;
        case Direction::Left:
            return Direction::Right;
        case Direction::Right:
            return Direction::Left;
        default:
            return Direction::None;
    }
}

// Whether two squares share an edge; a square is adjacent to itself.
constexpr bool AreAdjacent(IntVector2 a, IntVector2 b) {
    const IntVector2 offset = b - a;
    return offset.x * offset.x + offset.y * offset.y <= 1;
}

// Throws unless the squares are two neighbours.
Direction RelativeDirectionOf(IntVector2 from, IntVector2 to);
