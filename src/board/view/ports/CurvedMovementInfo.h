#pragma once

#include "kit/Describe.h"
#include "runtime/motion/Ease.h"

// How something is thrown from one place to another, see GlideUtilities::DoMoveWithForce.
struct CurvedMovementInfo {
    float speed = 0;  // units a second
    float force = 0;
    float forceAngle = 0;  // degrees
    Ease curve = Ease::Linear;

    void Describe(Fields& field) {
        field("speed", speed);
        field("force", force);
        field("forceAngle", forceAngle);
        field("curve", curve);
    }
};
