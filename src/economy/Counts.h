#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

// The count after a change. A result that would leave the range of an int stays at its end.
inline int Changed(int count, std::int64_t change) {
    using Limits = std::numeric_limits<int>;
    return static_cast<int>(std::clamp<std::int64_t>(count + change, Limits::min(), Limits::max()));
}
