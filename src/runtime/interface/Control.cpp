#include "runtime/interface/Control.h"

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<Control, Script> namedControl("Runtime.Control");
const Named<Button, Control> namedButton("Runtime.Button");

void Control::SetInteractable(bool value) {
    if (value == interactable) return;
    interactable = value;
    if (!value) pressed = false;
    ShowState();
}

void Control::OnPress(const PointerEvent&) {
    pressed = interactable;
    ShowState();
}

void Control::OnRelease(const PointerEvent&) {
    pressed = false;
    ShowState();
}

void Control::OnEnabled() {
    if (!target) target = GetNode().Get<Graphic>().Get();
    ShowState();
}

void Control::OnDisabled() { pressed = false; }

void Control::ShowState() {
    if (target) target->SetTint(StateColor());
}

void Control::Describe(Fields& field) {
    Script::Describe(field);
    field("interactable", interactable);
    field("target", target, {.optional = true});
    field("normalColor", normalColor);
    field("pressedColor", pressedColor);
    field("disabledColor", disabledColor);
}

void Button::OnClick(const PointerEvent&) { Click(); }

void Button::Click() {
    if (!IsInteractable()) return;
    Clicked.Raise();
    click();
}

void Button::Describe(Fields& field) {
    Control::Describe(field);
    field("click", click);
}
