#include "foundation/platform/TouchDetector.h"

#include "kit/Type.h"
#include "runtime/interface/Input.h"

const Named<TouchDetector, Base> named("Zoror3.Utility.TouchDetector");

void TouchDetector::Update() {
    if (Input::WentDown(0)) onUserTouch();
}
