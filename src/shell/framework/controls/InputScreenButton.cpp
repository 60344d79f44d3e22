/*
 * Passes the presses of an on-screen button on to the shared record that its type selects, and
 * shows the press image meanwhile. Press and release set the record's flags at once, while the
 * call from LateUpdate lets them age by frame.
 */
#include "shell/framework/controls/InputScreenButton.h"

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<InputScreenButton, Script> named("Quorvix.InputScreenButton");

InputManager::Button& InputScreenButton::Record() const {
    switch (type) {
        case ScreenButtonType::Jump:
            return InputManager::Jump;
        case ScreenButtonType::Fire:
            return InputManager::Fire;
        case ScreenButtonType::Accelerate:
            return InputManager::Accelerate;
        case ScreenButtonType::Boost:
            return InputManager::Boost;
        case ScreenButtonType::Break:
            break;
    }
    // Break is returned after the switch, so that a type outside the enumeration also gets a
    // record.
    return InputManager::Break;
}

void InputScreenButton::OnCreated() { pressImage->GetNode().SetActive(false); }

void InputScreenButton::OnPress(const PointerEvent& event) {
    pressImage->GetNode().SetActive(true);
    Record().OnPointerDown();
}

void InputScreenButton::OnRelease(const PointerEvent& event) {
    pressImage->GetNode().SetActive(false);
    Record().OnPointerUp();
}

void InputScreenButton::LateUpdate() { Record().OnLateUpdate(); }

void InputScreenButton::Describe(Fields& field) {
    Script::Describe(field);
    field("type", type);
    field("pressImage", pressImage);
}
