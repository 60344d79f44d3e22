/*
 * Shapes an arrow from two straight lines that meet at a bend, and a head at the end. Setup moves
 * the arrow's own node to the start, so the parts are placed relative to that point.
 */
#include "editor/view/Arrow.h"

#include <cmath>
#include <numbers>

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<Arrow, Base> named("Zoror3.LevelEditor.Presentation.Arrow");

namespace {

float AngleOf(Vector2 way) { return std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>; }

}  // namespace

void Arrow::Setup(Vector2 start, Vector2 end) {
    GetNode().SetPosition(start);
    const Vector2 way = end - start;
    // A way of (60, 0) bends at (30, 20). The way back, (-60, 0), bends at (-30, -20) from its own
    // start, which is on the other side.
    const Vector2 bend = way / 2 + Vector2{-way.y, way.x} / 3;
    Span(*firstHalf, {}, bend);
    Span(*secondHalf, bend, way);
    arrowHead->SetPosition(way);
    arrowHead->SetAngle(AngleOf(way - bend));
}

void Arrow::Span(Node& line, Vector2 start, Vector2 end) {
    // The line is placed by its middle, so its picture has to be centred on its node.
    line.SetPosition((start + end) / 2);
    line.SetWidth((end - start).Length());
    line.SetAngle(AngleOf(end - start));
}

void Arrow::Describe(Fields& field) {
    Base::Describe(field);
    field("firstHalf", firstHalf);
    field("secondHalf", secondHalf);
    field("arrowHead", arrowHead);
}
