#include "ui/widgets/TemplateActions.h"

#include "kit/ValueType.h"
#include "runtime/interface/Input.h"
#include "runtime/interface/PointerDispatch.h"

void TrasnformChanger::SetLocalScaleY(float scale) {
    const Vector3 now = GetNode().Scale();
    GetNode().SetScale({now.x, scale, now.z});
}

void ColorSetter::Describe(Fields& field) {
    Base::Describe(field);
    field("color", color);
    field("onColorSet", onColorSet);
}

void DeactiveOnTouch::Update() {
    for (int pointer = 0; pointer < PointerDispatch::PointerCount; ++pointer)
        if (Input::WentDown(pointer)) return GetNode().SetActive(false);
}
