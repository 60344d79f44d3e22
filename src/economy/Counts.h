#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

// What the player has after a change: a count that would leave the range stays at its end.
inline int Changed(int count, std::int64_t change) {
    using Limits = std::numeric_limits<int>;
    return static_cast<int>(std::clamp<std::int64_t>(count + change, Limits::min(), Limits::max()));
}
