#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

// The sum, or the nearest int if it is out of range.
inline int AddClamped(int count, std::int64_t change) {
    using Limits = std::numeric_limits<int>;
    return static_cast<int>(std::clamp<std::int64_t>(count + change, Limits::min(), Limits::max()));
}
