/*
 * Turns angles into quaternions and back, builds and inverts placements, and reads and writes
 * colours as text. Angles are degrees at the border and radians within. A quaternion turns a point
 * by way of Placement::From, so both follow the same formulas, which hold only for quaternions of
 * length 1.
 */
#include "runtime/scene/Geometry.h"

#include <charconv>
#include <fmt/format.h>
#include <numbers>

#include "kit/ValueType.h"

namespace {

constexpr float DegreesToRadians = std::numbers::pi_v<float> / 180;

float WholeTurn(float radians) {
    // The remainder keeps the sign of its input, so a quarter turn backwards gives -90 here and
    // 270 after the correction.
    const float degrees = std::fmod(radians / DegreesToRadians, 360.f);
    return degrees < 0 ? degrees + 360 : degrees;
}

}  // namespace

void Vector2::Describe(Fields& field) {
    field("x", x);
    field("y", y);
}

void Vector3::Describe(Fields& field) {
    field("x", x);
    field("y", y);
    field("z", z);
}

void Rectangle::Describe(Fields& field) {
    field("x", x);
    field("y", y);
    field("width", width);
    field("height", height);
}

Quaternion Quaternion::FromAngles(Vector3 degrees) {
    // A quaternion holds the sine and cosine of half the angle: 90 degrees about z become z = w =
    // 0.707.
    const Vector3 half = degrees * (DegreesToRadians / 2);
    const Quaternion aboutX{std::sin(half.x), 0, 0, std::cos(half.x)};
    const Quaternion aboutY{0, std::sin(half.y), 0, std::cos(half.y)};
    const Quaternion aboutZ{0, 0, std::sin(half.z), std::cos(half.z)};
    // The rightmost factor acts first, which gives the order z, x, y; Angles relies on this same
    // order.
    return aboutY * aboutX * aboutZ;
}

Vector3 Quaternion::Angles() const {
    // Rounding can push the value slightly beyond 1, for which asin would give no number.
    const float sineX = std::clamp(2 * (w * x - y * z), -1.f, 1.f);
    if (std::abs(sineX) > 0.9999f)  // looking straight up or down: the turn about z is told as one about y
        return {WholeTurn(std::asin(sineX)), WholeTurn(2 * std::atan2(y, w)), 0};
    return {WholeTurn(std::asin(sineX)), WholeTurn(std::atan2(2 * (w * y + x * z), 1 - 2 * (x * x + y * y))),
            WholeTurn(std::atan2(2 * (w * z + x * y), 1 - 2 * (x * x + z * z)))};
}

Quaternion Quaternion::Normalized() const {
    const float length = std::sqrt(x * x + y * y + z * z + w * w);
    // A quaternion of length zero has no direction and becomes the one that turns nothing.
    return length > 0 ? Quaternion{x / length, y / length, z / length, w / length} : Quaternion{};
}

Quaternion operator*(Quaternion a, Quaternion b) {
    return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y, a.w * b.y - a.x * b.z + a.y * b.w + a.z * b.x,
            a.w * b.z + a.x * b.y - a.y * b.x + a.z * b.w, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
}

Vector3 operator*(Quaternion turn, Vector3 point) { return Placement::From({}, turn, {1, 1, 1}) * point; }

std::string Color::ToText() const {
    const auto byte = [](float channel) { return std::lround(std::clamp(channel, 0.f, 1.f) * 255); };
    std::string text = fmt::format("#{:02x}{:02x}{:02x}", byte(r), byte(g), byte(b));
    // Full alpha is left out, so opaque colours have seven characters; an alpha of 0.5 rounds to
    // 128 and adds "80".
    if (byte(a) != 255) text += fmt::format("{:02x}", byte(a));
    return text;
}

bool Color::FromText(std::string_view text, Color& color) {
    if ((text.size() != 7 && text.size() != 9) || text[0] != '#') return false;
    // The last entry stays 255 when the text has no alpha digits, which makes the colour opaque.
    unsigned channels[4] = {0, 0, 0, 255};
    for (std::size_t i = 0; 2 * i + 1 < text.size(); ++i) {
        const char* digits = text.data() + 1 + 2 * i;
        // Parsing must use up both digits: "1g" stops after one and is refused. `color` is only
        // written once all channels are read, so a failure leaves it as it was.
        if (std::from_chars(digits, digits + 2, channels[i], 16).ptr != digits + 2) return false;
    }
    color = {channels[0] / 255.f, channels[1] / 255.f, channels[2] / 255.f, channels[3] / 255.f};
    return true;
}

Placement Placement::From(Vector3 position, Quaternion q, Vector3 scale) {
    // Without a turn the columns are just the scales, which spares the products below.
    if (q == Quaternion{}) return {{scale.x, 0, 0}, {0, scale.y, 0}, {0, 0, scale.z}, position};
    const float xx = q.x * q.x, yy = q.y * q.y, zz = q.z * q.z;
    const float xy = q.x * q.y, xz = q.x * q.z, yz = q.y * q.z;
    const float wx = q.w * q.x, wy = q.w * q.y, wz = q.w * q.z;
    return {Vector3{1 - 2 * (yy + zz), 2 * (xy + wz), 2 * (xz - wy)} * scale.x,
            Vector3{2 * (xy - wz), 1 - 2 * (xx + zz), 2 * (yz + wx)} * scale.y,
            Vector3{2 * (xz + wy), 2 * (yz - wx), 1 - 2 * (xx + yy)} * scale.z, position};
}

Placement Placement::Inverse() const {
    const auto cross = [](Vector3 a, Vector3 b) {
        return Vector3{a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
    };
    // Each cross product is at right angles to two of the columns. Divided by the volume that the
    // columns span, the three are the rows of the inverse.
    const Vector3 rowX = cross(up, forward), rowY = cross(forward, right), rowZ = cross(right, up);
    const float volume = right.x * rowX.x + right.y * rowX.y + right.z * rowX.z;
    if (volume == 0) return {{}, {}, {}, {}};
    // With a scale of 2 on all axes the cross products have length 4 and the volume is 8, so the
    // inverse scales by 0.5.
    const float factor = 1 / volume;
    Placement inverse{Vector3{rowX.x, rowY.x, rowZ.x} * factor,
                      Vector3{rowX.y, rowY.y, rowZ.y} * factor,
                      Vector3{rowX.z, rowY.z, rowZ.z} * factor,
                      {}};
    // The old origin must land on zero, so it is taken through the finished inverse columns and
    // negated.
    inverse.origin = -inverse.Turn(origin);
    return inverse;
}
