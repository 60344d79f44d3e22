#pragma once

#include <cstdint>
#include <string>

namespace ChickenClicker::NumberUtility {

// Short enough for a small sign: 999, 1.5K, 1.23M, 7B, in the player's language. Nothing for 0.
std::string Simplify(std::int64_t number);

}  // namespace ChickenClicker::NumberUtility
