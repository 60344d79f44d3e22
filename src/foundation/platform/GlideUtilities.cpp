/*
 * Moves a node along a single Bezier curve shaped like a throw. The angle helpers work in degrees,
 * and positions are taken in the plane, without depth.
 */
#include "foundation/platform/GlideUtilities.h"

#include <cmath>
#include <numbers>

#include "runtime/motion/BezierPath.h"
#include "runtime/scene/Node.h"

namespace {
constexpr float degree = std::numbers::pi_v<float> / 180;  // in radians
}

Tween GlideUtilities::DoMoveWithForce(Node& target, float force, float forceAngle, Vector2 endValue, TweenTime time,
                                      bool followPath) {
    const Vector2 start = target.WorldPosition().Flat();
    const float direction = CalculateAngle(endValue, start);
    const bool leadsLeft = direction > 90 && direction < 270;
    // Leftward throws subtract the angle so that both sides tilt upwards: with a forceAngle of 30,
    // a direction of 45 becomes 75 and 135 becomes 105.
    const Vector2 thrown = ZDirection(leadsLeft ? direction - forceAngle : direction + forceAngle);
    // The first control point lies force times the distance from the start, so 0.5 over 10 units
    // gives 5. The second lies `force` units above the end.
    const BezierStep way{start + thrown * (force * (endValue - start).Length()), endValue + Vector2(0, force),
                         endValue};
    Tween flight = MoveAlong(target, {&way, 1}, time);
    if (followPath) flight.SetNose();
    return flight;
}

float GlideUtilities::CalculateAngle(Vector2 target, Vector2 origin) {
    const float angle = std::atan2(target.y - origin.y, target.x - origin.x) / degree;
    // atan2 gives -180 to 180 degrees, so straight down comes out as -90 and becomes 270.
    return angle < 0 ? angle + 360 : angle;
}

Vector2 GlideUtilities::ZDirection(float degrees) { return {std::cos(degrees * degree), std::sin(degrees * degree)}; }
