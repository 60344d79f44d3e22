#pragma once

#include <utility>

namespace FloatExtensions {

using LowAndHigh = std::pair<float, float>;

bool IsApproximatelyEqualTo(float value, float target);
// From its place in the old range, where it is held, to the same place in the new one, or to the mirrored place.
float RemapTo(float value, LowAndHigh oldRange, LowAndHigh newRange, bool inverseRemap = false);
// Its place in the range, from 0 to 1.
float Normalize(float value, float currentLowRange, float currentHighRange);

}  // namespace FloatExtensions
