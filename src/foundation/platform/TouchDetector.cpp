#include "foundation/platform/TouchDetector.h"

#include "runtime/interface/Input.h"

void TouchDetector::Update() {
    if (Input::WentDown(0)) onUserTouch();
}
