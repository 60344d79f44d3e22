#pragma once

#include "runtime/Math.h"
#include "runtime/motion/Tween.h"

namespace GlideUtilities {

// Moves the node to a place in the world as if it were thrown: it starts `forceAngle` degrees above the straight line
// and comes down from above. The greater the force, the higher it flies. With `followPath` it turns along its path.
Tween DoMoveWithForce(Node& target, float force, float forceAngle, Vector2 endValue, TweenTime time, bool followPath);

// The direction in which `target` lies from `origin`, from 0 to 360 degrees: 0 is to the right, 90 above.
float CalculateAngle(Vector2 target, Vector2 origin);
Vector2 ZDirection(float degrees);  // the same direction as a vector of length 1

}  // namespace GlideUtilities
