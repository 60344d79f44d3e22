#pragma once

#include <span>
#include <vector>

#include "runtime/Math.h"

// A cubic Bézier curve from the end of the path so far: it leaves towards `control1` and arrives from `control2`.
struct BezierStep {
    Vector3 control1;
    Vector3 control2;
    Vector3 end;
};

// A path that can be followed at an even pace, wherever its control points lie. Setting it again reuses its memory.
class BezierPath {
  public:
    BezierPath() = default;
    BezierPath(Vector3 start, std::span<const BezierStep> steps) { Set(start, steps); }
    void Reserve(std::size_t steps) { samples.reserve(steps * SamplesPerStep + 1); }
    void Set(Vector3 start, std::span<const BezierStep> steps);

    Vector3 At(float part) const;           // of the way, 0 to 1
    Vector3 DirectionAt(float part) const;  // the direction of the path there; its length has no meaning
    float Length() const { return samples.empty() ? 0 : samples.back().way; }

  private:
    static constexpr int SamplesPerStep = 16;
    struct Sample {
        Vector3 place;
        float way;  // from the start
    };
    std::vector<Sample> samples;
};
