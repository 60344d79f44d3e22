#include "editor/view/MouseScrollController.h"

#include <cmath>

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/interface/Input.h"

const Named<MouseScrollController, Base> named("Zoror3.LevelEditor.Presentation.MouseScrollController");

void MouseScrollController::Update() {
    currentScroll += Input::Wheel();
    if (std::abs(currentScroll) < scrollThreshold) return;
    (currentScroll > 0 ? onScrollDown : onScrollUp)();
    currentScroll = 0;
}

void MouseScrollController::Describe(Fields& field) {
    Base::Describe(field);
    field("scrollThreshold", scrollThreshold);
    field("onScrollUp", onScrollUp);
    field("onScrollDown", onScrollDown);
}
