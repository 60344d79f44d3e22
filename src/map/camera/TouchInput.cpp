/*
 * Turns the drags of pointers into two gestures: a lone finger that moves, and two fingers that
 * pinch. Both modules count each begin and end of a drag, including those of fingers they do not
 * follow, and remember the ids of those they do. Handlers are looked up once on creation and may
 * be null; the tracking then goes on without calls.
 */
#include "map/camera/TouchInput.h"

#include "kit/Type.h"

const Named<SingleFingerInputModule, Script> namedSingleFinger("SingleFingerInputModule");
const Named<PinchInputModule, Script> namedPinch("PinchInputModule");

void SingleFingerInputModule::OnCreated() { singleFingerHandler = GetNode().Get<ISingleFingerHandler>(); }

void SingleFingerInputModule::OnBeginDrag(const PointerEvent& event) {
    // The count rises even for an ignored finger, because OnEndDrag takes one off for each. If A
    // and then B are down and A lifts, B is not taken up; a new drag starts only from zero
    // fingers.
    if (fingersDownCount++ > 0 || currentSingleFinger != NO_POINTER_ID) return;
    currentSingleFinger = event.id;
    if (singleFingerHandler) singleFingerHandler->OnSingleFingerDown(event.position);
}

void SingleFingerInputModule::OnDrag(const PointerEvent& event) {
    // A second finger only pauses the drag: once it lifts, the count is 1 again and the calls go
    // on.
    if (event.id == currentSingleFinger && fingersDownCount == 1 && singleFingerHandler)
        singleFingerHandler->OnSingleFingerDrag(event.movement);
}

void SingleFingerInputModule::OnEndDrag(const PointerEvent& event) {
    --fingersDownCount;
    if (event.id != currentSingleFinger) return;
    currentSingleFinger = NO_POINTER_ID;
    if (singleFingerHandler) singleFingerHandler->OnSingleFingerUp(event.position);
}

void PinchInputModule::OnCreated() { pinchHandler = GetNode().Get<IPinchHandler>(); }

float PinchInputModule::UpdateGap() {
    // Swaps in the new gap and keeps the old one: from 100 to 130 gives 30, and fingers that close
    // in give a negative number.
    const float before = std::exchange(gap, (firstFingerPosition - secondFingerPosition).Length());
    return gap - before;
}

void PinchInputModule::OnBeginDrag(const PointerEvent& event) {
    const int before = fingersDownCount++;
    if (firstFingerID == NO_POINTER_ID) {
        // After the first finger lifts, no other can replace it until all are up. A lifted second
        // finger can be replaced.
        if (before > 0) return;
        firstFingerID = event.id;
        firstFingerPosition = event.position;
    } else if (secondFingerID == NO_POINTER_ID && before == 1) {
        secondFingerID = event.id;
        secondFingerPosition = event.position;
        // Sets the starting gap, so that the first zoom holds only movement since the second
        // finger landed.
        UpdateGap();
        isPinching = true;
        if (pinchHandler) pinchHandler->OnPinchStart();
    }
}

void PinchInputModule::OnDrag(const PointerEvent& event) {
    if (event.id != firstFingerID && event.id != secondFingerID) return;
    (event.id == firstFingerID ? firstFingerPosition : secondFingerPosition) = event.position;
    // Measured even while a third finger suppresses the zoom, so there is no jump when that one
    // lifts.
    const float delta = UpdateGap();
    if (isPinching && fingersDownCount == 2 && pinchHandler) pinchHandler->OnPinchZoom(delta);
}

void PinchInputModule::OnEndDrag(const PointerEvent& event) {
    --fingersDownCount;
    if (event.id != firstFingerID && event.id != secondFingerID) return;
    (event.id == firstFingerID ? firstFingerID : secondFingerID) = NO_POINTER_ID;
    // Lifting the first of the two ends the pinch; the exchange keeps the other from ending it
    // again.
    if (std::exchange(isPinching, false) && pinchHandler) pinchHandler->OnPinchEnd();
}
