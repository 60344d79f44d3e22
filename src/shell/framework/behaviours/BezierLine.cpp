/*
 * Draws a cubic Bézier curve as a line through evenly spaced values of t. The setters store an end
 * and its direction and ask for a redraw; Draw then samples the curve through CalculateBezierPoint
 * and hands the points to the drawing list.
 */
#include "shell/framework/behaviours/BezierLine.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/drawing/DrawingList.h"

const Named<BezierLine, Graphic> named("Quorvix.BezierLine");

void BezierLine::SetStart(Vector2 point, Vector2 direction) {
    startPoint = point;
    startDirection = direction;
    Redraw();
}

void BezierLine::SetEnd(Vector2 point, Vector2 direction) {
    endPoint = point;
    endDirection = direction;
    Redraw();
}

// The four weights add up to 1 for any t. At t = 0 only p0 counts and at t = 1 only p3, so the
// curve meets both ends; at 0.5 the weights are 1/8, 3/8, 3/8 and 1/8.
Vector2 BezierLine::CalculateBezierPoint(float t, Vector2 p0, Vector2 p1, Vector2 p2, Vector2 p3) {
    const float u = 1 - t;
    return p0 * (u * u * u) + p1 * (3 * u * u * t) + p2 * (3 * u * t * t) + p3 * (t * t * t);
}

void BezierLine::Draw(DrawingList& list, const Matrix& world, const Paint& paint) {
    // With a single point the division by positionCount - 1 below would be by zero.
    if (positionCount < 2) return;
    std::vector<Vector2> points;
    points.reserve(positionCount);
    // Both directions are offsets from their own end, so endDirection points back towards where
    // the curve comes from. The default 24 points give t = 0, 1/23 and so on up to 1, which makes
    // 23 straight pieces.
    for (int i = 0; i < positionCount; ++i)
        points.push_back(CalculateBezierPoint(float(i) / float(positionCount - 1), startPoint,
                                              startPoint + startDirection, endPoint + endDirection, endPoint));
    list.DrawLine(world, points, width, paint);
}

void BezierLine::Describe(Fields& field) {
    Graphic::Describe(field);
    field("startPoint", startPoint);
    field("startDirection", startDirection);
    field("endPoint", endPoint);
    field("endDirection", endDirection);
    field("width", width);
    field("positionCount", positionCount);
}
