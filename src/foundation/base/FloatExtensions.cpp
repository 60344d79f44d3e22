#include "foundation/base/FloatExtensions.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace FloatExtensions {

bool IsApproximatelyEqualTo(float value, float target) {
    const float largest = std::max(std::abs(value), std::abs(target));
    return std::abs(target - value) < std::max(1e-6f * largest, 8 * std::numeric_limits<float>::denorm_min());
}

float RemapTo(float value, LowAndHigh oldRange, LowAndHigh newRange, bool inverseRemap) {
    const auto [oldLow, oldHigh] = oldRange;
    const auto [newLow, newHigh] = newRange;
    if (IsApproximatelyEqualTo(oldLow, oldHigh)) return newLow;
    const float held = value < oldLow ? oldLow : value > oldHigh ? oldHigh : value;
    const float moved = (newHigh - newLow) * (held - oldLow) / (oldHigh - oldLow);
    return inverseRemap ? newHigh - moved : newLow + moved;
}

float Normalize(float value, float currentLowRange, float currentHighRange) {
    return RemapTo(value, {currentLowRange, currentHighRange}, {0, 1});
}

}  // namespace FloatExtensions
