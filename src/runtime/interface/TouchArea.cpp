/*
 * Decides whether a touch lies within an optional polygon, after the base class has accepted the
 * place.
 */
#include "runtime/interface/TouchArea.h"

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<TouchArea, Graphic> named("Runtime.TouchArea");

bool TouchArea::Covers(Vector2 place) const {
    if (!Graphic::Covers(place)) return false;
    if (outline.empty()) return true;
    const Rect rect = GetNode().LocalRect();
    const Vector2 point{(place.x - rect.x) / rect.width, (place.y - rect.y) / rect.height};
    bool isInside = false;  // changes with each side that a line from the point to the right crosses
    for (std::size_t i = 0; i < outline.size(); ++i) {
        const Vector2 a = outline[i], b = outline[(i + 1) % outline.size()];
        // Sides with both ends at one height are skipped, which also avoids dividing by zero. In
        // the unit square, (0.5, 0.5) lies left of the side at x = 1 only, so it flips once and is
        // inside.
        if ((a.y > point.y) != (b.y > point.y) && point.x < a.x + (b.x - a.x) * (point.y - a.y) / (b.y - a.y))
            isInside = !isInside;
    }
    return isInside;
}

void TouchArea::Describe(Fields& field) {
    Graphic::Describe(field);
    field("outline", outline);
}
