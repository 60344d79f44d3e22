#pragma once

#include <vector>

#include "runtime/Math.h"

class Fields;

// In data a key may also be written as a list: [0.5, 1, 0, 0].
struct CurveKey {
    float time = 0;
    float value = 0;
    float inTangent = 0;  // its slope before and after the key
    float outTangent = 0;

    void Describe(Fields& field);
    bool operator==(const CurveKey&) const = default;
};

// A value that changes over time from key to key. Before the first key and after the last it stays the same. The keys
// must be in the order of their times.
class Curve {
  public:
    Curve() = default;
    explicit Curve(std::vector<CurveKey> keys) : keys(std::move(keys)) {}
    static Curve Smooth() { return Curve({{0, 0}, {1, 1}}); }  // from 0 to 1, slow at both ends

    float At(float time) const;  // 0 without keys
    bool IsEmpty() const { return keys.empty(); }
    float Length() const { return keys.empty() ? 0 : keys.back().time; }

    void Describe(Fields& field);
    bool operator==(const Curve&) const = default;

    std::vector<CurveKey> keys;
};

struct GradientKey {
    float time = 0;
    Color color;

    void Describe(Fields& field);
};

// A colour that changes over time in the same way.
class Gradient {
  public:
    Gradient() = default;
    explicit Gradient(std::vector<GradientKey> keys) : keys(std::move(keys)) {}

    Color At(float time) const;  // white without keys
    bool IsEmpty() const { return keys.empty(); }

    void Describe(Fields& field);

    std::vector<GradientKey> keys;
};
