/*
 * Turns vectors, rectangles and colours into named fields or text, and builds and inverts
 * transforms. A Matrix holds where the three axes and the origin go, so Placing turns the scaled
 * axes one by one, and Inverse solves for the axes with cross products.
 */
#include "runtime/Math.h"

#include <algorithm>
#include <charconv>
#include <fmt/format.h>
#include <numbers>

#include "kit/Describe.h"
#include "kit/ValueType.h"

void Vector2::Describe(Fields& field) {
    field("x", x);
    field("y", y);
}

void Vector3::Describe(Fields& field) {
    field("x", x);
    field("y", y);
    field("z", z);
}

void Rect::Describe(Fields& field) {
    field("x", x);
    field("y", y);
    field("width", width);
    field("height", height);
}

std::string Color::ToText() const {
    auto byte = [](float part) { return int(std::lround(std::clamp(part, 0.f, 1.f) * 255)); };
    std::string text = fmt::format("#{:02x}{:02x}{:02x}", byte(r), byte(g), byte(b));
    // Alpha is written if it rounds to less than 255, so an opaque colour keeps the short form:
    // white is "#ffffff".
    if (byte(a) != 255) text += fmt::format("{:02x}", byte(a));
    return text;
}

bool Color::FromText(std::string_view text, Color& color) {
    if (!text.starts_with('#') || (text.size() != 7 && text.size() != 9)) return false;
    std::uint32_t number = 0;
    const auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), number, 16);
    // Parsing stops at the first character that is no hex digit, so "#12zz56" fails here. `color`
    // is untouched on failure.
    if (error != std::errc() || end != text.data() + text.size()) return false;
    // Six digits get an alpha of 255: "#ff8000" becomes 0xff8000ff.
    color = FromBytes(text.size() == 7 ? number << 8 | 255 : number);
    return true;
}

Matrix Matrix::Placing(Vector3 position, Vector3 degrees, Vector3 scale) {
    Matrix result = Scaling(scale);
    result.position = position;
    auto turn = [](float& from, float& to, float angle) {
        const float radians = angle * (std::numbers::pi_v<float> / 180);
        // The new `from` waits in `turned`, because `to` still needs the old one. An angle of 90
        // takes (1, 0) to (0, 1).
        const float turned = from * std::cos(radians) - to * std::sin(radians);
        to = from * std::sin(radians) + to * std::cos(radians);
        from = turned;
    };
    for (Vector3* axis : {&result.x, &result.y, &result.z}) {
        // The order z, x, y is part of the result; swapping the turns would place rotated nodes
        // differently.
        if (degrees.z != 0) turn(axis->x, axis->y, degrees.z);
        if (degrees.x != 0) turn(axis->y, axis->z, degrees.x);
        if (degrees.y != 0) turn(axis->z, axis->x, degrees.y);
    }
    return result;
}

Matrix Matrix::Orthographic(const Rect& visible) {
    const Vector2 scale = {2 / visible.width, 2 / visible.height};
    Matrix result = Scaling({scale.x, scale.y, 1});
    // The centre goes to 0. For a rectangle at 0, 0 of 200 by 100 the scale is 0.01 and 0.02 and
    // the position -1, -1, so x = 200 lands on 1.
    result.position = -(visible.Center() * scale);
    return result;
}

Matrix Matrix::Inverse() const {
    // A flattened depth would make the volume 0, so the plane's normal stands in for it.
    const Vector3 depth = z == Vector3() ? Vector3::Cross(x, y) : z;
    const float volume = Vector3::Dot(x, Vector3::Cross(y, depth));
    if (volume == 0) {
        const float none = std::numeric_limits<float>::quiet_NaN();
        return {{}, {}, {}, {none, none, none}};
    }
    const Vector3 toX = Vector3::Cross(y, depth) / volume;
    const Vector3 toY = Vector3::Cross(depth, x) / volume;
    const Vector3 toZ = Vector3::Cross(x, y) / volume;
    // The three vectors are the rows of the inverse, while Matrix stores columns, so they are
    // transposed here.
    Matrix result = {{toX.x, toY.x, toZ.x}, {toX.y, toY.y, toZ.y}, {toX.z, toY.z, toZ.z}, {}};
    // Needs the finished axes: the inverse must take `position` back to the origin.
    result.position = -result.Direction(position);
    return result;
}
