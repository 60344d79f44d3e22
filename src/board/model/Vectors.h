#pragma once

#include <cstddef>
#include <functional>

class Fields;

// A square, an offset or a size on the board: x is the column from the left, y the row from the top, so down is y + 1.
struct IntVector2 {
    int x = 0;
    int y = 0;

    void Describe(Fields& field);

    friend constexpr bool operator==(IntVector2, IntVector2) = default;
    friend constexpr IntVector2 operator+(IntVector2 a, IntVector2 b) { return {a.x + b.x, a.y + b.y}; }
    friend constexpr IntVector2 operator-(IntVector2 a, IntVector2 b) { return {a.x - b.x, a.y - b.y}; }
};

// A position in squares that may lie between two of them.
struct FloatVector2 {
    float x = 0;
    float y = 0;

    constexpr FloatVector2() = default;
    constexpr FloatVector2(float x, float y) : x(x), y(y) {}
    constexpr FloatVector2(IntVector2 square) : x(static_cast<float>(square.x)), y(static_cast<float>(square.y)) {}

    void Describe(Fields& field);

    friend constexpr bool operator==(FloatVector2, FloatVector2) = default;
    friend constexpr FloatVector2 operator+(FloatVector2 a, FloatVector2 b) { return {a.x + b.x, a.y + b.y}; }
    friend constexpr FloatVector2 operator-(FloatVector2 a, FloatVector2 b) { return {a.x - b.x, a.y - b.y}; }
    friend constexpr FloatVector2 operator*(FloatVector2 a, float factor) { return {a.x * factor, a.y * factor}; }
};

template <>
struct std::hash<IntVector2> {
    // Different for all squares of a board.
    std::size_t operator()(IntVector2 value) const { return static_cast<std::size_t>(value.y) * 65'537 + value.x; }
};
