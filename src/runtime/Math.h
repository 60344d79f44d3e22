#pragma once

#include <cmath>
#include <cstdint>
#include <string>
#include <string_view>

class Fields;

// Places, colours and transforms, as the whole runtime uses them: x to the right, y up, z away from the viewer, angles
// in degrees and counter-clockwise, lengths in units.

struct Vector2 {
    float x = 0, y = 0;

    constexpr Vector2 operator+(Vector2 o) const { return {x + o.x, y + o.y}; }
    constexpr Vector2 operator-(Vector2 o) const { return {x - o.x, y - o.y}; }
    constexpr Vector2 operator*(Vector2 o) const { return {x * o.x, y * o.y}; }
    constexpr Vector2 operator*(float f) const { return {x * f, y * f}; }
    constexpr Vector2 operator/(float f) const { return {x / f, y / f}; }
    constexpr Vector2 operator-() const { return {-x, -y}; }
    constexpr Vector2& operator+=(Vector2 o) { return *this = *this + o; }
    constexpr Vector2& operator-=(Vector2 o) { return *this = *this - o; }
    constexpr bool operator==(const Vector2&) const = default;
    float Length() const { return std::hypot(x, y); }

    void Describe(Fields& field);
};

struct Vector3 {
    float x = 0, y = 0, z = 0;

    constexpr Vector3() = default;
    constexpr Vector3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    constexpr Vector3(Vector2 flat, float z = 0) : x(flat.x), y(flat.y), z(z) {}
    constexpr Vector2 Flat() const { return {x, y}; }

    constexpr Vector3 operator+(Vector3 o) const { return {x + o.x, y + o.y, z + o.z}; }
    constexpr Vector3 operator-(Vector3 o) const { return {x - o.x, y - o.y, z - o.z}; }
    constexpr Vector3 operator*(Vector3 o) const { return {x * o.x, y * o.y, z * o.z}; }
    constexpr Vector3 operator*(float f) const { return {x * f, y * f, z * f}; }
    constexpr Vector3 operator/(float f) const { return {x / f, y / f, z / f}; }
    constexpr Vector3 operator-() const { return {-x, -y, -z}; }
    constexpr Vector3& operator+=(Vector3 o) { return *this = *this + o; }
    constexpr Vector3& operator-=(Vector3 o) { return *this = *this - o; }
    constexpr bool operator==(const Vector3&) const = default;
    float Length() const { return std::hypot(x, y, z); }
    static constexpr float Dot(Vector3 a, Vector3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
    static constexpr Vector3 Cross(Vector3 a, Vector3 b) {
        return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
    }

    void Describe(Fields& field);
};

// x and y are its lower left corner.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    static constexpr Rect Around(Vector2 center, Vector2 size) {
        return {center.x - size.x / 2, center.y - size.y / 2, size.x, size.y};
    }
    constexpr float Right() const { return x + width; }
    constexpr float Top() const { return y + height; }
    constexpr Vector2 Size() const { return {width, height}; }
    constexpr Vector2 Center() const { return {x + width / 2, y + height / 2}; }
    constexpr bool Contains(Vector2 p) const { return p.x >= x && p.x < Right() && p.y >= y && p.y < Top(); }
    constexpr bool operator==(const Rect&) const = default;

    void Describe(Fields& field);
};

// Each part goes from 0 to 1. The colours are not multiplied by alpha. In data "#rrggbb" or "#rrggbbaa".
struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    static const Color White, Black, Clear;

    static constexpr Color FromBytes(std::uint32_t rrggbbaa) {
        return {(rrggbbaa >> 24) / 255.f, (rrggbbaa >> 16 & 255) / 255.f, (rrggbbaa >> 8 & 255) / 255.f,
                (rrggbbaa & 255) / 255.f};
    }
    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    constexpr Color operator*(Color o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    constexpr bool operator==(const Color&) const = default;

    std::string ToText() const;
    static bool FromText(std::string_view text, Color& color);
};

inline constexpr Color Color::White{1, 1, 1, 1};
inline constexpr Color Color::Black{0, 0, 0, 1};
inline constexpr Color Color::Clear{0, 0, 0, 0};

template <class T>
constexpr T Lerp(T from, T to, float t) {
    return from + (to - from) * t;
}
constexpr Color Lerp(Color from, Color to, float t) {
    return {Lerp(from.r, to.r, t), Lerp(from.g, to.g, t), Lerp(from.b, to.b, t), Lerp(from.a, to.a, t)};
}

// A transform of places in space, given by where it takes the three axes and the origin. a * b applies b first.
struct Matrix {
    Vector3 x{1, 0, 0}, y{0, 1, 0}, z{0, 0, 1}, position;

    static constexpr Matrix Translation(Vector3 by) { return {.position = by}; }
    static constexpr Matrix Scaling(Vector3 by) { return {{by.x, 0, 0}, {0, by.y, 0}, {0, 0, by.z}, {}}; }
    static Matrix Rotation(float degrees) { return Placing({}, {0, 0, degrees}, {1, 1, 1}); }
    // Scales, turns about z, then x, then y, and moves: this takes places in a node to places in its parent.
    static Matrix Placing(Vector3 position, Vector3 degrees, Vector3 scale);
    // Takes the places inside `visible` to the range from -1 to 1.
    static Matrix Orthographic(const Rect& visible);

    constexpr Vector3 operator*(Vector3 place) const { return Direction(place) + position; }
    constexpr Vector3 Direction(Vector3 of) const { return x * of.x + y * of.y + z * of.z; }
    constexpr Matrix operator*(const Matrix& first) const {
        return {Direction(first.x), Direction(first.y), Direction(first.z), *this * first.position};
    }
    // If the depth is scaled to 0, the inverse works within the plane. If width or height is scaled to 0 there is no
    // inverse: the result gives places that are not a number, and so lie in no rectangle.
    Matrix Inverse() const;
    constexpr bool operator==(const Matrix&) const = default;
};
