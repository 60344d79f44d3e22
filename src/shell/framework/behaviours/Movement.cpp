/*
 * Moves a node towards its target a step per frame. A point on the straight path advances on its
 * own, and the curves' offset is added only when the node is placed, so the offset never builds up
 * in the path. Start measures the whole way, against which Update works out how much is done and
 * from that the speed and the offset's weight.
 */
#include "shell/framework/behaviours/Movement.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/scene/Time.h"
#include "shell/framework/behaviours/Share.h"

const Named<Effects::Movement, Base> named("Quorvix.Effects.Movement");

namespace Effects {

// The node's position is relative to its parent, so the target's world position is brought into
// the same space before the two are compared.
Vector3 Movement::TargetPlace() const { return GetNode().Parent()->World().Inverse() * target->WorldPosition(); }

void Movement::Start() {
    initPosition = GetNode().Position();
    if (target) moveTimeMax = (TargetPlace() - initPosition).Length();
}

void Movement::Update() {
    if (!target) return;
    const Vector3 place = TargetPlace();
    // Measured from the node itself, offset included. With a whole way of 10 and 4 left, 0.6 is
    // done.
    const float done = 1 - Share((place - GetNode().Position()).Length(), moveTimeMax);
    const Vector3 way = place - initPosition;
    const float step = speed.At(done) * Time::Delta();
    // The last step lands exactly on the target instead of passing it. This branch also takes a
    // way of length 0, which would otherwise be divided by.
    initPosition = way.Length() <= step ? place : initPosition + way * (step / way.Length());
    if (curvePath.activate) {
        moveTime += Time::Delta();
        const float t = moveTime * curvePath.speed;
        curveOffset = Vector3(curvePath.x.At(t), curvePath.y.At(t), curvePath.z.At(t)) * curvePath.weight.At(done);
    }
    GetNode().SetPosition(initPosition + curveOffset);
    // Tests the straight path, not the node, so any offset still applied does not delay the
    // signal.
    if ((place - initPosition).Length() < 1e-5f) OnReachTarget.Raise();
}

void Movement::Describe(Fields& field) {
    Base::Describe(field);
    field("target", target, {.optional = true});
    field("speed", speed);
    field("curvePath", curvePath);
}

void Movement::CurvePath::Describe(Fields& field) {
    field("activate", activate);
    field("speed", speed);
    field("x", x);
    field("y", y);
    field("z", z);
    field("weight", weight);
}

}  // namespace Effects
