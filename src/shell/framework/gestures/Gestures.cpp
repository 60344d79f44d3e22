/*
 * Recognizes a hold, a swipe and a tap, each made with one finger. They share a pattern: the down
 * frame stores the starting point, later frames judge time or distance from it, and a second
 * finger or another leading gesture cancels. Recognize runs in each frame and advances this state,
 * so it is more than a query. After a cancel the starting point is Nowhere, at an infinite
 * distance from any touch.
 */
#include "shell/framework/gestures/Gestures.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/scene/Time.h"

const Named<Gesture_Base, Script> namedGesture_Base("Quorvix.Gesture_Base");
const Named<Gesture_Hold, Gesture_Base> namedGesture_Hold("Quorvix.Gesture_Hold");
const Named<Gesture_Swipe, Gesture_Base> namedGesture_Swipe("Quorvix.Gesture_Swipe");
const Named<Gesture_Tap, Gesture_Base> namedGesture_Tap("Quorvix.Gesture_Tap");

void Gesture_Base::OnCreated() {
    // The manager is used at once, so it must already be found when a gesture is created.
    manager = GestureManager::Instance().Get();
    manager->Add(*this);
}

float Gesture_Base::MovedFrom(Vector2 place) const {
    // At a factor of 2.5, a movement of 50 dots counts as 20.
    return (TouchPosition() - place).Length() / GestureManager::DpiFactor();
}

bool Gesture_Hold::Recognize() {
    const bool down = Manager().TouchDown(0);
    if (Manager().TouchCount() != 1 || !(down || Manager().TouchHold(0))) {
        Cancel();
        return false;
    }
    if (down) {
        holdTime = 0;
        firstPoint = TouchPosition();
        return false;
    }
    if (MovedFrom(firstPoint) < cancelThreshold) {
        holdTime += Time::Delta();
        // Once the time is reached, this stays true in each frame until the finger moves too far,
        // lifts or is joined by another.
        isActivated = holdTime >= startThreshold;
        return isActivated;
    }
    Cancel();
    // The count starts again from the present place. Without continuesHold the point stays
    // Nowhere, so later frames of the same touch end here as well.
    if (continuesHold) firstPoint = TouchPosition();
    return continuesHold;
}

void Gesture_Hold::DoUpdate(const Gesture_Base& leading) {
    if (&leading != this) Cancel();
}

void Gesture_Hold::Cancel() {
    holdTime = 0;
    firstPoint = Nowhere;
}

void Gesture_Hold::Describe(Fields& field) {
    Gesture_Base::Describe(field);
    field("startThreshold", startThreshold);
    field("cancelThreshold", cancelThreshold);
    field("continuesHold", continuesHold);
}

bool Gesture_Swipe::Recognize() {
    const bool single = Manager().TouchCount() == 1;
    if (single && Manager().TouchDown(0)) {
        firstTouch = true;
        firstPos = TouchPosition();
        return false;
    }
    if (!single || !firstTouch || Manager().TouchReleased(0)) {
        CancelSwipe();
        return false;
    }
    if (!Manager().TouchHold(0)) return false;
    // This takes the value from the previous frame: the frame that crosses the threshold can
    // already lead, but the swipe vector is first set one frame later.
    isActivated = started;
    started = started || MovedFrom(firstPos) > startThreshold;
    return started;
}

void Gesture_Swipe::DoUpdate(const Gesture_Base& leading) {
    if (&leading != this) return CancelSwipe();
    Manager().SetSwipeVector((TouchPosition() - firstPos) * GestureManager::DpiFactor());
    // The threshold is not tested again once the swipe has started, so moving the starting point
    // does not end it.
    if (relative) firstPos = TouchPosition();
}

void Gesture_Swipe::CancelSwipe() {
    started = firstTouch = false;
    firstPos = Nowhere;
    // The vector lives in the manager and would otherwise keep its last value after the swipe.
    Manager().SetSwipeVector({});
}

void Gesture_Swipe::Describe(Fields& field) {
    Gesture_Base::Describe(field);
    field("startThreshold", startThreshold);
    field("relative", relative);
}

bool Gesture_Tap::Recognize() {
    if (Manager().TouchCount() != 1) {
        CancelTap();
        return false;
    }
    if (Manager().TouchDown(0)) {
        firstTouch = true;
        touchTime = cancelTime;
        firstPos = TouchPosition();
        return false;
    }
    if (!firstTouch) return false;
    // A tap is recognized only in the single frame in which the touch is free, provided nothing
    // has cancelled it before.
    if (!Manager().TouchHold(0)) return isActivated = Manager().TouchReleased(0);
    touchTime -= Time::Delta();
    // Cancelling clears firstTouch, so the later release is ignored until a new press.
    if (touchTime < 0 || MovedFrom(firstPos) > cancelThreshold) CancelTap();
    return false;
}

void Gesture_Tap::DoUpdate(const Gesture_Base& leading) {
    if (&leading != this) CancelTap();
}

void Gesture_Tap::CancelTap() {
    firstTouch = false;
    touchTime = 0;
    firstPos = Nowhere;
}

void Gesture_Tap::Describe(Fields& field) {
    Gesture_Base::Describe(field);
    field("cancelTime", cancelTime);
    field("cancelThreshold", cancelThreshold);
}
