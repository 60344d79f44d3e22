/*
 * Finds the value of a curve or a gradient at a given time. Both At methods first deal with an
 * empty list and with times at or beyond the ends, so that NextKey has a key on each side of the
 * time. Then they blend those two keys.
 */
#include "runtime/motion/Curve.h"

#include <algorithm>
#include <cmath>

#include "kit/ValueType.h"

namespace {

// The first key after `time`; only called between the ends.
template <class Keys>
auto NextKey(const Keys& keys, float time) {
    return std::upper_bound(keys.begin(), keys.end(), time, [](float t, const auto& key) { return t < key.time; });
}

}  // namespace

void CurveKey::Describe(Fields& field) {
    field("time", time);
    field("value", value);
    field("inTangent", inTangent);
    field("outTangent", outTangent);
}

void Curve::Describe(Fields& field) { field("keys", keys); }

float Curve::At(float time) const {
    if (keys.empty()) return 0;
    // Written as a negation so that a time that is not a number also ends here.
    if (!(time > keys.front().time)) return keys.front().value;
    if (time >= keys.back().time) return keys.back().value;
    const auto next = NextKey(keys, time);
    const CurveKey& a = *std::prev(next);
    const CurveKey& b = *next;
    if (std::isinf(a.outTangent) || std::isinf(b.inTangent)) return a.value;  // a step
    // Above 0 even if keys share a time: `a` is the last key not after `time`, and `b` comes after
    // it.
    const float width = b.time - a.time;
    const float t = (time - a.time) / width;
    const float s = 1 - t;
    // Tangents are slopes per unit of time, hence the factor `width`. With Smooth, a time of 0.25
    // gives 0.0625 * 2.5 = 0.156.
    return s * s * (1 + 2 * t) * a.value + t * s * s * width * a.outTangent + t * t * (3 - 2 * t) * b.value -
           t * t * s * width * b.inTangent;
}

void GradientKey::Describe(Fields& field) {
    field("time", time);
    field("color", color);
}

void Gradient::Describe(Fields& field) { field("keys", keys); }

Color Gradient::At(float time) const {
    if (keys.empty()) return Color::White;
    if (!(time > keys.front().time)) return keys.front().color;
    if (time >= keys.back().time) return keys.back().color;
    const auto next = NextKey(keys, time);
    const GradientKey& a = *std::prev(next);
    return Lerp(a.color, next->color, (time - a.time) / (next->time - a.time));
}
