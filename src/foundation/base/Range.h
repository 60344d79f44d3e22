#pragma once

#include "kit/Describe.h"
#include "kit/Random.h"

// From its start to its end, both included.
template <class T>
struct Range {
    T start = {};
    T end = {};

    bool Contains(const T& value) const { return !(value < start) && !(end < value); }
    void Describe(Fields& field) {
        field("start", start);
        field("end", end);
    }
};

// The same, with its limits stored as "min" and "max".
template <class T>
struct Bound {
    T min = {};
    T max = {};

    bool Contains(const T& value) const { return !(value < min) && !(max < value); }
    void Describe(Fields& field) {
        field("min", min);
        field("max", max);
    }
};

struct RangeFloat {
    float min = 0;
    float max = 0;

    // Uniform in [min, max).
    float GetRandomInRange(Random& random) const { return random.Range(min, max); }
    void Describe(Fields& field);
};
