/*
 * Provides the small value types with which places, turns, areas and colours are computed. Vectors
 * hold points and scales, quaternions hold turns, and Placement::From joins a position, a turn and
 * a scale into one map for points. Placements and quaternions are chained with the outer one on
 * the left, so the right one acts first. The types are plain values: operators return new ones,
 * and results are not clamped unless a method does so itself.
 */
#pragma once

#include <algorithm>
#include <cmath>
#include <string>
#include <string_view>

class Fields;

// Points, turns, areas and colours of everything that is seen: y grows upwards, angles are degrees counter-clockwise.

struct Vector2 {
    float x = 0;
    float y = 0;

    void Describe(Fields& field);

    friend constexpr Vector2 operator+(Vector2 a, Vector2 b) { return {a.x + b.x, a.y + b.y}; }
    friend constexpr Vector2 operator-(Vector2 a, Vector2 b) { return {a.x - b.x, a.y - b.y}; }
    friend constexpr Vector2 operator-(Vector2 a) { return {-a.x, -a.y}; }
    // Multiplies axis by axis, as for scales and sizes; it is not the dot product.
    friend constexpr Vector2 operator*(Vector2 a, Vector2 b) { return {a.x * b.x, a.y * b.y}; }
    friend constexpr Vector2 operator*(Vector2 a, float factor) { return {a.x * factor, a.y * factor}; }
    friend constexpr Vector2 operator/(Vector2 a, float divisor) { return {a.x / divisor, a.y / divisor}; }
    Vector2& operator+=(Vector2 other) { return *this = *this + other; }
    Vector2& operator-=(Vector2 other) { return *this = *this - other; }
    friend constexpr bool operator==(Vector2, Vector2) = default;

    float Length() const { return std::hypot(x, y); }
};

struct Vector3 {
    float x = 0;
    float y = 0;
    float z = 0;

    constexpr Vector3() = default;
    constexpr Vector3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    // Lets a Vector2 stand wherever a Vector3 is wanted, with z at 0. The way back is explicit
    // because it drops z.
    constexpr Vector3(Vector2 flat, float z = 0) : x(flat.x), y(flat.y), z(z) {}
    constexpr explicit operator Vector2() const { return {x, y}; }
    constexpr Vector2 Flat() const { return {x, y}; }

    void Describe(Fields& field);

    friend constexpr Vector3 operator+(Vector3 a, Vector3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
    friend constexpr Vector3 operator-(Vector3 a, Vector3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
    friend constexpr Vector3 operator-(Vector3 a) { return {-a.x, -a.y, -a.z}; }
    friend constexpr Vector3 operator*(Vector3 a, Vector3 b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }
    friend constexpr Vector3 operator*(Vector3 a, float factor) { return {a.x * factor, a.y * factor, a.z * factor}; }
    Vector3& operator+=(Vector3 other) { return *this = *this + other; }
    friend constexpr bool operator==(Vector3, Vector3) = default;

    float Length() const { return std::sqrt(x * x + y * y + z * z); }
};

// `progress` is not limited to 0 to 1: from 10 to 20, a progress of 1.5 gives 25. T needs sums,
// differences and a product with a float, which vectors and colours have.
template <class T>
constexpr T Lerp(T from, T to, float progress) {
    return from + (to - from) * progress;
}

// A turn in space.
struct Quaternion {
    float x = 0;
    float y = 0;
    float z = 0;
    // With w at 1 and the rest at 0, a default quaternion turns nothing; Placement::From checks
    // for exactly this value.
    float w = 1;

    // Turns about z, then x, then y.
    static Quaternion FromAngles(Vector3 degrees);
    // A turn within the plane of the screen, about z alone.
    static Quaternion FromAngle(float degrees) { return FromAngles({0, 0, degrees}); }
    // Each angle in [0, 360).
    Vector3 Angles() const;
    // Flipping the axis undoes the turn only at length 1; other quaternions need Normalized first.
    Quaternion Inverse() const { return {-x, -y, -z, w}; }
    Quaternion Normalized() const;

    friend Quaternion operator*(Quaternion a, Quaternion b);
    friend Vector3 operator*(Quaternion turn, Vector3 point);
    // Compares the numbers, not the turns: a quaternion and its negative turn points alike but are
    // not equal.
    friend constexpr bool operator==(Quaternion, Quaternion) = default;
};

// Lower left corner and size.
struct Rectangle {
    float x = 0;
    float y = 0;
    float width = 0;
    float height = 0;

    void Describe(Fields& field);

    constexpr Vector2 Position() const { return {x, y}; }
    constexpr Vector2 Size() const { return {width, height}; }
    constexpr Vector2 Center() const { return {x + width / 2, y + height / 2}; }
    constexpr float Right() const { return x + width; }
    constexpr float Top() const { return y + height; }
    // The left and bottom edges belong to the rectangle, the right and top ones do not, so a point
    // on the border of two adjoining rectangles lies in just one of them.
    constexpr bool Contains(Vector2 point) const {
        return point.x >= x && point.y >= y && point.x < Right() && point.y < Top();
    }
    constexpr Rectangle Intersection(Rectangle other) const {
        const float left = std::max(x, other.x), bottom = std::max(y, other.y);
        // Sizes are held at 0 when the rectangles lie apart: spans from 0 to 2 and from 5 to 7
        // give left 5 and 2 - 5 = -3, hence width 0, which IsEmpty reports. Spans from 0 to 10 and
        // from 5 to 15 give left 5 and width 5.
        return {left, bottom, std::max(0.f, std::min(Right(), other.Right()) - left),
                std::max(0.f, std::min(Top(), other.Top()) - bottom)};
    }
    constexpr bool IsEmpty() const { return width <= 0 || height <= 0; }
    friend constexpr bool operator==(Rectangle, Rectangle) = default;
};

// Channels from 0 to 1, not multiplied with alpha. In data: "#ff8800" or "#ff880080".
struct Color {
    float r = 1;
    float g = 1;
    float b = 1;
    float a = 1;

    std::string ToText() const;
    static bool FromText(std::string_view text, Color& color);

    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }

    friend constexpr Color operator+(Color x, Color y) { return {x.r + y.r, x.g + y.g, x.b + y.b, x.a + y.a}; }
    // Channels may become negative here. Lerp needs that when it goes from a bright colour to a
    // darker one.
    friend constexpr Color operator-(Color x, Color y) { return {x.r - y.r, x.g - y.g, x.b - y.b, x.a - y.a}; }
    friend constexpr Color operator*(Color x, Color y) { return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a}; }
    friend constexpr Color operator*(Color x, float factor) {
        return {x.r * factor, x.g * factor, x.b * factor, x.a * factor};
    }
    friend constexpr bool operator==(Color, Color) = default;

    // Only declared here, because Color is not complete until its closing brace; the values follow
    // below the struct.
    static const Color White;
    static const Color Black;
    static const Color Clear;
};
inline constexpr Color Color::White{1, 1, 1, 1};
inline constexpr Color Color::Black{0, 0, 0, 1};
// White without alpha, so that blending between Clear and White changes only the alpha and does
// not pass through grey.
inline constexpr Color Color::Clear{1, 1, 1, 0};

// Where local points lie in the space around: three columns of turn and scale, and the place of the origin.
struct Placement {
    Vector3 right{1, 0, 0};
    Vector3 up{0, 1, 0};
    Vector3 forward{0, 0, 1};
    Vector3 origin;

    static Placement From(Vector3 position, Quaternion rotation, Vector3 scale);
    // Undoes this one; a placement scaled to nothing gives one that maps all points to the origin.
    Placement Inverse() const;

    // Turns and scales but does not move, as fits directions and differences of points; the
    // operator below adds the origin for points.
    constexpr Vector3 Turn(Vector3 direction) const {
        return right * direction.x + up * direction.y + forward * direction.z;
    }
    friend constexpr Vector3 operator*(const Placement& place, Vector3 point) {
        return place.Turn(point) + place.origin;
    }
    friend constexpr Placement operator*(const Placement& outer, const Placement& inner) {
        // The inner columns are directions and get no offset, while the inner origin is a point
        // and gets the outer one. If the outer placement doubles and sits at x = 10, an inner
        // origin at x = 1 lands at 12.
        return {outer.Turn(inner.right), outer.Turn(inner.up), outer.Turn(inner.forward), outer * inner.origin};
    }
    friend constexpr bool operator==(const Placement&, const Placement&) = default;
};
