/*
 * Offers small actions to templates. Describe registers methods by name with field.Call, beside
 * the plain fields, while DeactiveOnTouch needs no call and checks the input itself in each
 * Update.
 */
#include "ui/widgets/TemplateActions.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/interface/Input.h"
#include "runtime/interface/PointerDispatch.h"

const Named<DeactiveOnTouch, Base> namedDeactiveOnTouch("DeactiveOnTouch");
const Named<TrasnformChanger, Base> namedTrasnformChanger("Zoror3.Presentation.TrasnformChanger");
const Named<ColorSetter, Base> namedColorSetter("Zoror3.Presentation.ColorSetter");
const Named<ObjectToggeler, Base> namedObjectToggeler("Zoror3.Presentation.ObjectToggeler");

void TrasnformChanger::SetLocalScaleY(float scale) {
    // x and z are read back and written unchanged, because SetScale takes all three at once.
    const Vector3 now = GetNode().Scale();
    GetNode().SetScale({now.x, scale, now.z});
}

void ColorSetter::Describe(Fields& field) {
    Base::Describe(field);
    field("color", color);
    field("onColorSet", onColorSet);
    field.Call("SetColor", &ColorSetter::SetColor);
}

void DeactiveOnTouch::Update() {
    // Each pointer is checked, so a second finger counts too. Where the touch lands is not tested,
    // and the first press found ends the loop.
    for (int pointer = 0; pointer < PointerDispatch::PointerCount; ++pointer)
        if (Input::WentDown(pointer)) return GetNode().SetActive(false);
}

void TrasnformChanger::Describe(Fields& field) {
    Base::Describe(field);
    field.Call("SetLocalEulerRotationZ", &TrasnformChanger::SetLocalEulerRotationZ);
    field.Call("SetLocalScaleY", &TrasnformChanger::SetLocalScaleY);
}

void ObjectToggeler::Describe(Fields& field) {
    Base::Describe(field);
    field.Call("Toggle", &ObjectToggeler::Toggle);
}
