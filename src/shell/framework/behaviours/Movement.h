#pragma once

#include "foundation/platform/Base.h"
#include "kit/Signal.h"
#include "runtime/motion/Curve.h"

namespace Effects {

// Flies to a target, which may move. The speed depends on how much of the way is done. Curves can be added to the
// straight path.
class Movement : public Base {
  public:
    void SetTarget(Node& value) { target = value; }
    Signal<> OnReachTarget;  // in every frame while it is at the target

    void Describe(Fields& field) override;

  protected:
    void Start() override;
    void Update() override;

  private:
    struct CurvePath {
        bool activate = false;
        float speed = 1;
        Curve x{{{0, 0}, {10, 10}}}, y = x, z = x;  // over time
        Curve weight{{{0, 0}, {0.5f, 1}, {1, 0}}};  // over the part of the way that is done
        void Describe(Fields& field);
    };
    Vector3 TargetPlace() const;  // relative to the node's parent

    Ref<Node> target;
    Curve speed{{{0, 1}, {0.5f, 5}, {1, 1}}};  // units a second, over the part of the way that is done
    CurvePath curvePath;
    float moveTime = 0;
    float moveTimeMax = 0;  // the length of the whole way
    Vector3 initPosition;   // the place on the straight path
    Vector3 curveOffset;    // the curves' offset from it
};

}  // namespace Effects
