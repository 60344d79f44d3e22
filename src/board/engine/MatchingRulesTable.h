#pragma once

#include <cstdint>

class TileStack;

// Which tiles match: those of one colour. Some tiles, such as ice, let matching see what lies below them.
namespace MatchingRulesTable {

// The colours that a stack shows, a bit for each; two stacks match when they share one. None for an empty stack.
using Colors = std::uint8_t;
Colors ColorsOf(const TileStack& tileStack);

inline bool DoesMatch(const TileStack& tileStack1, const TileStack& tileStack2) {
    return ColorsOf(tileStack1) & ColorsOf(tileStack2);
}

}  // namespace MatchingRulesTable
