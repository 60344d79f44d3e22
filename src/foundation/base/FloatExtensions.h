#pragma once

#include <utility>

namespace FloatExtensions {

using LowAndHigh = std::pair<float, float>;

bool IsApproximatelyEqualTo(float value, float target);
// Maps the value from its place in the old range, to which it is clamped, to the same place in the new one, or to the
// mirrored place.
float RemapTo(float value, LowAndHigh oldRange, LowAndHigh newRange, bool inverseRemap = false);
// The value's place in the range, from 0 to 1.
float Normalize(float value, float currentLowRange, float currentHighRange);

}  // namespace FloatExtensions
