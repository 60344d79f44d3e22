#pragma once

#include <span>
#include <variant>

#include "board/model/CellStack.h"

// Shows nothing, and keeps the game from looking for a hint of its own.
struct EmptyHint {};

// A special piece to tap.
struct ActivationHint {
    CellStack& target;
};

// A swap to make.
struct MoveHint {
    CellStack& origin;
    CellStack& destination;
};

// A swap to make, and the squares that match with the moved tile then.
struct MatchHint {
    CellStack& origin;
    CellStack& destination;
    std::span<const Ptr<CellStack>> otherMatchedCellStacks;  // valid until the next hint
};

using Hint = std::variant<EmptyHint, ActivationHint, MoveHint, MatchHint>;
