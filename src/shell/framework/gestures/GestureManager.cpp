/*
 * Reads two pointers once a frame, turns them into down, hold and free states, and then asks the
 * registered gestures what they recognize. Gestures join through Add, and Start sorts them by
 * type, so the first one in the list that answers true leads. Activated gestures then learn who
 * leads, and the leader's type and time are kept for callers.
 */
#include "shell/framework/gestures/GestureManager.h"

#include <algorithm>
#include <fmt/format.h>

#include "foundation/base/ServiceLocator.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/device/Device.h"
#include "runtime/interface/Input.h"
#include "runtime/scene/Scenes.h"
#include "runtime/scene/Time.h"
#include "shell/framework/gestures/Gestures.h"

const Named<GestureManager, Script> named("Quorvix.GestureManager");

Ptr<GestureManager> GestureManager::Instance() {
    static Ref<GestureManager> instance;
    if (!instance) instance = Scenes::Find<GestureManager>(Search::Everything).Get();
    return instance.Get();
}

float GestureManager::DpiFactor() {
    const float dotsPerInch = ServiceLocator::Find<Device>().DotsPerInch();
    // 96 dots give 96 / 192 + 0.5 = 1, and 384 give 2.5. A density that is not positive counts as
    // 1.
    return dotsPerInch > 0 ? dotsPerInch / 192 + 0.5f : 1;
}

void GestureManager::Add(Gesture_Base& gesture) { gestureList.push_back(gesture); }

int GestureManager::TouchCount() const {
    const auto isUsed = [](int pointer) {
        return Input::WentDown(pointer) || Input::IsDown(pointer) || Input::WentUp(pointer);
    };
    // The second pointer counts only while the first is in use. The frame of the release still
    // counts, which a tap needs to be recognized.
    return !isUsed(0) ? 0 : isUsed(1) ? 2 : 1;
}

void GestureManager::Start() {
    // This happens once; a gesture added later stays at the end, whatever its type.
    std::ranges::sort(gestureList, {}, [](const Ref<Gesture_Base>& gesture) { return gesture->Type(); });
}

void GestureManager::UpdateTouchs() {
    lastPosition = currPosition;
    currPosition = Input::Position();
    for (int i = 0; i < 2; ++i) {
        Touch& touch = touches.at(i);
        const bool down = Input::WentDown(i), held = Input::IsDown(i);
        if (releaseAllTouchs) {
            // Cleared in the first pass, so only touch 0 is released. A finger that stays on the
            // screen starts no new touch until it goes down again.
            releaseAllTouchs = false;
            touch = {.free = touch.down || touch.hold};
        } else if (touch.free) {
            touch = {};
        } else if (touch.down) {
            // Even a press that ended within its first frame passes through free, so gestures see
            // its release.
            touch = {.hold = down || held, .free = !(down || held)};
        } else if (down) {
            touch = {.down = true};
        } else if (Input::WentUp(i)) {
            touch = {.free = true};
        } else if (!held) {
            touch = {};
        }
    }
}

void GestureManager::Update() {
    UpdateTouchs();
    // References that have become null must go before the loops below use them.
    std::erase(gestureList, nullptr);
    Ptr<Gesture_Base> leading;
    for (const Ref<Gesture_Base>& gesture : gestureList) {
        gesture->isActivated = false;
        // Recognize comes first in the condition, so gestures after the leader are asked too and
        // can keep their own state current.
        if (gesture->Recognize() && !leading) leading = *gesture;
    }
    // A gesture that sets isActivated must also return true from Recognize; otherwise there may be
    // no leader to pass here.
    for (const Ref<Gesture_Base>& gesture : gestureList)
        if (gesture->isActivated) gesture->DoUpdate(*leading);

    activatedType = leading ? leading->Type() : GestureType::Null;
    touchTime = leading ? touchTime + Time::Delta() : 0;
    if (debugText) debugText->SetText(DebugLine());
}

std::string GestureManager::DebugLine() const {
    std::string line = fmt::format("dpi: {}\ntype: {} ", DpiFactor(), NameOf(activatedType));
    const auto add = [&line](Vector2 value) { line += fmt::format("({:.1f}, {:.1f})", value.x, value.y); };
    if (activatedType == GestureType::Swipe) add(swipeVector);
    if (activatedType == GestureType::Tap) add(currPosition);
    return line;
}

void GestureManager::Describe(Fields& field) {
    Script::Describe(field);
    field("debugText", debugText, {.optional = true});
}
