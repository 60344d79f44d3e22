#pragma once

#include <cstdint>
#include <string>

namespace ChickenClicker::NumberUtility {

// Shortens a number for small labels: 999, 1.5K, 1.23M, 7B, in the player's language. Empty for 0.
std::string Simplify(std::int64_t number);

}  // namespace ChickenClicker::NumberUtility
