/*
 * Turns a part of the time into a part of the way. Eased splits the number of the ease into a
 * family and a direction, and In has one formula per family; the other directions turn that
 * formula round or join two halves of it. Family must therefore keep the order of Ease, which has
 * three values for each family after Linear.
 */
#include "runtime/motion/Ease.h"

#include <cmath>
#include <numbers>

namespace {

constexpr float Pi = std::numbers::pi_v<float>;

// The families of eases. `In` has each of them speeding up; slowing down is the same in reverse.
enum Family { Sine, Quad, Cubic, Quart, Quint, Expo, Circ, Back, Elastic, Bounce };

// Four parabolas that meet at height 1. As 7.5625 is 2.75 squared, the first gets there at t = 1 /
// 2.75; the second starts there with 7.5625 * (0.5 / 2.75)^2 + 0.75 = 1.
float Bounced(float t) {  // slowing down
    constexpr float steepness = 7.5625f;
    constexpr float width = 2.75f;
    if (t < 1 / width) return steepness * t * t;
    if (t < 2 / width) return steepness * (t - 1.5f / width) * (t - 1.5f / width) + 0.75f;
    if (t < 2.5f / width) return steepness * (t - 2.25f / width) * (t - 2.25f / width) + 0.9375f;
    return steepness * (t - 2.625f / width) * (t - 2.625f / width) + 0.984375f;
}

float In(Family family, float t, float overshoot) {
    switch (family) {
        case Sine:
            return 1 - std::cos(t * Pi / 2);
        case Quad:
            return t * t;
        case Cubic:
            return t * t * t;
        case Quart:
            return t * t * t * t;
        case Quint:
            return t * t * t * t * t;
        case Expo:
            return std::exp2(10 * (t - 1));
        case Circ:
            return 1 - std::sqrt(1 - t * t);
        case Back:
            return t * t * ((overshoot + 1) * t - overshoot);
        case Elastic:
            return -std::exp2(10 * (t - 1)) * std::sin((t - 1.075f) * 2 * Pi / 0.3f);
        case Bounce:
            return 1 - Bounced(1 - t);
    }
    return t;
}

}  // namespace

float Eased(Ease ease, float time, float overshoot) {
    // Keeps the ends exact: Expo, for one, would give 2^-10 at 0.
    if (time <= 0) return 0;
    if (time >= 1) return 1;
    if (ease == Ease::Linear) return time;
    // InOutQuad is 6, so `place` is 5: 5 / 3 = 1 is Quad, and 5 % 3 = 2 is the direction with both
    // halves.
    const int place = static_cast<int>(ease) - 1;
    const auto family = static_cast<Family>(place / 3);
    switch (place % 3) {
        case 0:
            return In(family, time, overshoot);
        case 1:
            return 1 - In(family, 1 - time, overshoot);
        default:
            if (family == Back) overshoot *= 1.525f;  // so that it still goes a tenth too far
            // InOutQuad gives 0.5 * 0.5 / 2 = 0.125 at 0.25, and 1 - 0.125 = 0.875 at 0.75.
            return time < 0.5f ? In(family, 2 * time, overshoot) / 2 : 1 - In(family, 2 - 2 * time, overshoot) / 2;
    }
}
