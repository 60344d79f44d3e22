/*
 * Turns curves into points that know their distance from the start, then finds places by that
 * distance, which gives an even pace.
 */
#include "runtime/motion/BezierPath.h"

#include <algorithm>

namespace {

Vector3 PlaceOn(Vector3 start, const BezierStep& step, float t) {
    const float s = 1 - t;
    return start * (s * s * s) + step.control1 * (3 * s * s * t) + step.control2 * (3 * s * t * t) +
           step.end * (t * t * t);
}

}  // namespace

void BezierPath::Set(Vector3 start, std::span<const BezierStep> steps) {
    samples.clear();
    samples.push_back({start, 0});
    for (const BezierStep& step : steps) {
        // Starts at 1 because the step's first point is already there: two steps give 33 samples.
        for (int i = 1; i <= SamplesPerStep; ++i) {
            const Vector3 place = PlaceOn(start, step, float(i) / SamplesPerStep);
            samples.push_back({place, samples.back().way + (place - samples.back().place).Length()});
        }
        start = step.end;
    }
}

Vector3 BezierPath::At(float part) const {
    if (samples.empty()) return {};
    const float way = part * Length();
    // The first sample strictly farther than `way`, so the division below is never by zero, even
    // where points coincide. Between samples at 4 and 8, a way of 5 gives 0.25.
    const auto next = std::ranges::upper_bound(samples, way, {}, &Sample::way);
    if (next == samples.begin()) return samples.front().place;
    if (next == samples.end()) return samples.back().place;
    const Sample& before = *std::prev(next);
    return Lerp(before.place, next->place, (way - before.way) / (next->way - before.way));
}

Vector3 BezierPath::DirectionAt(float part) const {
    constexpr float ahead = 0.01f;
    // At the end it compares 0.99 with 1, as two equal places would give no direction.
    part = std::clamp(part, 0.f, 1 - ahead);
    return At(part + ahead) - At(part);
}
