#pragma once

#include "runtime/Math.h"
#include "runtime/motion/Tween.h"

namespace GlideUtilities {

// Moves it as if thrown, to a place in the world: it leaves `forceAngle` degrees above the straight way and comes down
// from above, the more so the greater the force. With `followPath` it looks along its way.
Tween DoMoveWithForce(Node& target, float force, float forceAngle, Vector2 endValue, TweenTime time, bool followPath);

// From the second point towards the first, 0 to 360.
float CalculateAngle(Vector2 from, Vector2 to);
Vector2 ZDirection(float degrees);

}  // namespace GlideUtilities
