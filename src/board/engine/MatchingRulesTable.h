#pragma once

#include <cstdint>

class TileStack;

// Tiles match if they have the same colour. Some tiles, such as ice, let the colour below them show through.
namespace MatchingRulesTable {

// The colours that a stack shows, a bit for each; two stacks match when they share one. None for an empty stack.
using Colors = std::uint8_t;
Colors ColorsOf(const TileStack& tileStack);

inline bool DoesMatch(const TileStack& tileStack1, const TileStack& tileStack2) {
    return ColorsOf(tileStack1) & ColorsOf(tileStack2);
}

}  // namespace MatchingRulesTable
