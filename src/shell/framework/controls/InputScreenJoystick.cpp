/*
 * Turns a finger's place into two axis values from -1 to 1 and moves the base and the stick to
 * match. A press sets the middle of the travel or deflects at once; each drag measures the offset
 * from that middle, limits it and writes the values into the left or right record. A release puts
 * both nodes back, but the values are cleared later, in LateUpdate, unless they are persistent.
 */
#include "shell/framework/controls/InputScreenJoystick.h"

#include <algorithm>
#include <cmath>

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<InputScreenJoystick, Script> named("Quorvix.InputScreenJoystick");

namespace {

// Moves the node so that its pivot lies under the finger.
void PutUnder(const PointerEvent& event, Node& node) {
    node.SetPosition(Vector3(event.PositionOn(*node.Parent()), node.Position().z));
}

bool Has(JoystickAxes axes, JoystickAxes axis) { return (static_cast<int>(axes) & static_cast<int>(axis)) != 0; }

}  // namespace

InputManager::Joystick& InputScreenJoystick::Record() const {
    return hand == JoystickHand::Left ? InputManager::JoystickLeft : InputManager::JoystickRight;
}

void InputScreenJoystick::OnCreated() {
    // The positions of the layout are kept before a press can move the nodes, because a release
    // returns to them.
    initialStickPosition = intermediateStickPosition = stick->AnchoredPosition().Flat();
    initialBasePosition = joystickBase->AnchoredPosition().Flat();
    if (hideOnRelease) Show(false);
}

void InputScreenJoystick::Show(bool value) {
    joystickBase->SetActive(value);
    stick->SetActive(value);
}

void InputScreenJoystick::OnPress(const PointerEvent& event) {
    if (snapsToFinger) {
        PutUnder(event, *joystickBase);
        PutUnder(event, *stick);
        // The middle is read back from the stick, so the press itself is no deflection.
        intermediateStickPosition = stick->AnchoredPosition().Flat();
    } else {
        // Without snapping, the finger may land away from the middle, so the press counts as a
        // drag.
        OnDrag(event);
    }
    Record().OnPointerDown();
    if (hideOnRelease) Show(true);
}

void InputScreenJoystick::OnDrag(const PointerEvent& event) {
    // This placement only converts the finger's place into anchored coordinates. The final place
    // of the stick is set below.
    PutUnder(event, *stick);
    const Vector2 finger = stick->AnchoredPosition().Flat();
    Vector2 offset = finger - intermediateStickPosition;
    if (!Has(joystickMoveAxis, JoystickAxes::Horizontal)) offset.x = 0;
    if (!Has(joystickMoveAxis, JoystickAxes::Vertical)) offset.y = 0;

    const Vector2 within = HeldBack(offset);
    if (within != offset && moveBase && snapsToFinger) {
        // With a range of 50 and an offset of (80, 0), follow is (30, 0): base and middle move by
        // 30, and the stick stays under the finger with an offset of 50.
        const Vector2 follow = offset / offset.Length() * (offset.Length() - movementRange);
        joystickBase->SetAnchoredPosition(joystickBase->AnchoredPosition() + Vector3(follow));
        intermediateStickPosition += follow;
        offset -= follow;
    } else {
        offset = within;
    }
    stick->SetAnchoredPosition(intermediateStickPosition + offset);
    // An offset of 0 skips the division, which would give NaN if the range were 0 too.
    const auto part = [this](float way) { return way == 0 ? 0 : std::clamp(way / movementRange, -1.f, 1.f); };
    Record().horizontalValue = part(offset.x);
    Record().verticalValue = part(offset.y);
}

Vector2 InputScreenJoystick::HeldBack(Vector2 offset) const {
    if (shape == JoystickShape::Square)
        return {std::clamp(offset.x, -movementRange, movementRange),
                std::clamp(offset.y, -movementRange, movementRange)};
    // For a range of 50, (60, 80) has length 100 and becomes (30, 40).
    return offset.Length() <= movementRange ? offset : offset / offset.Length() * movementRange;
}

void InputScreenJoystick::OnRelease(const PointerEvent& event) {
    joystickBase->SetAnchoredPosition(initialBasePosition);
    stick->SetAnchoredPosition(initialStickPosition);
    intermediateStickPosition = initialStickPosition;
    Record().OnPointerUp();
    if (hideOnRelease) Show(false);
}

void InputScreenJoystick::LateUpdate() {
    InputManager::Joystick& record = Record();
    record.OnLateUpdate();
    if (!persistent && !record.isPointerDown) record.horizontalValue = record.verticalValue = 0;
}

void InputScreenJoystick::Describe(Fields& field) {
    Script::Describe(field);
    field("hand", hand);
    field("MovementRange", movementRange);
    field("shape", shape);
    field("JoystickMoveAxis", joystickMoveAxis);
    field("HideOnRelease", hideOnRelease);
    field("MoveBase", moveBase);
    field("SnapsToFinger", snapsToFinger);
    field("persistent", persistent);
    field("JoystickBase", joystickBase);
    field("Stick", stick);
}
