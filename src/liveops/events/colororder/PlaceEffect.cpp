/*
 * Flies a pin to a target node and then destroys itself. Setup hides the target by its scale, and
 * Update aims anew at the target's current place until it can show it and report the arrival.
 */
#include "liveops/events/colororder/PlaceEffect.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "kit/ValueType.h"
#include "liveops/events/colororder/ColorView.h"
#include "runtime/motion/Tween.h"
#include "runtime/scene/Time.h"

namespace ColorOrder {

const Named<PlaceEffect, Base> named("PlaceEffect");

void PlaceEffect::Setup(int color, Vector3 newFrom, Node& newTo, Delegate<> newOnArrived) {
    from = newFrom;
    to = newTo;
    onArrived = std::move(newOnArrived);
    ShowColor(*pin, color);
    // A motion still running on the target could undo the scale of 0.
    StopMotion(*to);
    to->SetScale(0);
    GetNode().SetWorldPosition(from);
}

void PlaceEffect::Update() {
    // onArrived is not called in this case.
    if (!to || !to->IsActiveInTree()) return GetNode().Destroy();
    time += Time::Delta();
    const float progress = std::min(time / duration, 1.f);
    // Half a sine wave, 0 at both ends: at progress 0.5 the defaults add 70 to y and make the pin
    // 1.25 times as large.
    const float arc = std::sin(progress * std::numbers::pi_v<float>);
    GetNode().SetWorldPosition(Lerp(from, to->WorldPosition(), Eased(Ease::InOutSine, progress)));
    // The line above sets the position afresh, so the arc does not add up over the frames.
    GetNode().SetPosition(GetNode().Position() + Vector3(0, arc * heightFactor));
    GetNode().SetScale(1 + 0.25f * arc);
    if (progress < 1) return;
    to->SetScale(1);
    onArrived();
    GetNode().Destroy();
}

void PlaceEffect::Describe(Fields& field) {
    Base::Describe(field);
    field("pin", pin);
    field("duration", duration);
    field("heightFactor", heightFactor);
}

}  // namespace ColorOrder
