#include "board/model/Direction.h"

#include <fmt/format.h>
#include <stdexcept>

// Tries all four offsets: from (2, 3) to (2, 2) is Up, since y grows downwards. Equal or diagonal
// squares throw.
Direction RelativeDirectionOf(IntVector2 from, IntVector2 to) {
    for (Direction direction : AllDirections)
        if (from + OffsetOf(direction) == to) return direction;
    throw std::invalid_argument(
        fmt::format("The squares ({}, {}) and ({}, {}) are not neighbours", from.x, from.y, to.x, to.y));
}
