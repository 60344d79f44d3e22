#pragma once

#include "runtime/interface/Graphic.h"

// A curved line between two points of its node, which leaves and arrives in the given directions.
class BezierLine : public Graphic {
  public:
    BezierLine() { touchable = false; }

    Vector2 StartPoint() const { return startPoint; }
    Vector2 StartDirection() const { return startDirection; }
    Vector2 EndPoint() const { return endPoint; }
    Vector2 EndDirection() const { return endDirection; }
    void SetStart(Vector2 point, Vector2 direction);
    void SetEnd(Vector2 point, Vector2 direction);

    static Vector2 CalculateBezierPoint(float t, Vector2 p0, Vector2 p1, Vector2 p2, Vector2 p3);

    void Describe(Fields& field) override;

  protected:
    void Draw(DrawingList& list, const Matrix& world, const Paint& paint) override;

  private:
    Vector2 startPoint, startDirection, endPoint, endDirection;
    float width = 4;
    int positionCount = 24;
};
