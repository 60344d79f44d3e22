#pragma once

#include <span>
#include <variant>

#include "board/model/CellStack.h"

// Shows nothing, and keeps the game from showing a hint of its own.
struct EmptyHint {};

// A special piece to tap.
struct ActivationHint {
    Ptr<CellStack> target;
};

// A swap to make.
struct MoveHint {
    Ptr<CellStack> origin;
    Ptr<CellStack> destination;
};

// A swap to make, and the squares whose tiles will then match the moved one.
struct MatchHint {
    Ptr<CellStack> origin;
    Ptr<CellStack> destination;
    std::span<const Ptr<CellStack>> otherMatchedCellStacks;  // valid until the next hint
};

using Hint = std::variant<EmptyHint, ActivationHint, MoveHint, MatchHint>;
