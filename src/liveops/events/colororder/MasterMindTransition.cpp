/*
 * Slides two halves in until they meet, and out again. Close places them outside first, while Open
 * starts from where they are, so it belongs after Close. Both finish only when the motion has
 * ended.
 */
#include "liveops/events/colororder/MasterMindTransition.h"

#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"

namespace ColorOrder {

const Named<MasterMindTransition, Base> named("MasterMindTransition");

// At position 0, the two halves meet in the middle.
Routine MasterMindTransition::Close() {
    // With halves 500 wide, the left one starts at -500 and the right one at 500.
    left->SetPosition({-left->Size().x, 0});
    right->SetPosition({right->Size().x, 0});
    for (const Ref<Node>& half : {left, right}) half->SetActive(true);
    sound->Play();
    co_await Move(0);
}

Routine MasterMindTransition::Open() {
    co_await Move(left->Size().x);
    for (const Ref<Node>& half : {left, right}) half->SetActive(false);
}

Routine MasterMindTransition::Move(float place) {
    MoveTo(*left, {-place, 0}, progressTime).SetEase(Ease::InOutSine);
    // Both halves move for the same time, so waiting for one is enough.
    co_await MoveTo(*right, {place, 0}, progressTime).SetEase(Ease::InOutSine).Ended();
}

void MasterMindTransition::Describe(Fields& field) {
    Base::Describe(field);
    field("left", left);
    field("right", right);
    field("sound", sound);
    field("progressTime", progressTime);
}

}  // namespace ColorOrder
