/*
 * Turns a finger's movement around the node's centre into the angle of a wheel. Each drag adds the
 * turn since the previous point to a limited target angle, and Update moves the shown angle
 * towards it at a limited speed. The shared record gets the turns as they are, so its total can
 * exceed the wheel's largest angle.
 */
#include "shell/framework/controls/InputScreenSteering.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/scene/Time.h"
#include "shell/framework/controls/InputManager.h"

const Named<InputScreenSteering, Script> named("Quorvix.InputScreenSteering");

namespace {

// The angle in degrees, clockwise on the screen; 0 if one of the points is the centre itself.
float TurnBetween(Vector2 from, Vector2 to) {
    // The result lies between -180 and 180, so the shorter way round counts. From (0, 1) to (1, 0)
    // it is atan2(1, 0), or 90.
    if (from.Length() <= 1e-5f || to.Length() <= 1e-5f) return 0;
    const float angle = std::atan2(from.y * to.x - from.x * to.y, from.x * to.x + from.y * to.y);
    return angle * 180 / std::numbers::pi_v<float>;
}

}  // namespace

void InputScreenSteering::OnPress(const PointerEvent& event) {
    lastPoint = event.PositionOn(GetNode());
    InputManager::Steering.OnPointerDown();
    InputManager::Steering.relativeAngle = InputManager::Steering.totalAngle = 0;
}

void InputScreenSteering::OnDrag(const PointerEvent& event) {
    const Vector2 point = event.PositionOn(GetNode());
    const float turn = TurnBetween(std::exchange(lastPoint, point), point);
    // Clockwise turns lower the node's angle. What exceeds the limit is dropped, so turning back
    // takes effect at once.
    currentAngle = std::clamp(currentAngle - turn, -maxSteeringAngle, maxSteeringAngle);
    InputManager::Steering.relativeAngle = turn;
    InputManager::Steering.totalAngle += turn;
}

void InputScreenSteering::OnRelease(const PointerEvent& event) {
    // Only the target is reset; Update then turns the wheel back gradually.
    currentAngle = 0;
    InputManager::Steering.OnPointerUp();
    InputManager::Steering.relativeAngle = InputManager::Steering.totalAngle = 0;
}

void InputScreenSteering::Update() {
    const float step = steeringSpeed * Time::Delta();
    // At speed 10 and a frame of 0.02 seconds the step is 0.2. A smaller difference is covered
    // exactly, so the wheel does not overshoot.
    steeringAngle += std::clamp(currentAngle - steeringAngle, -step, step);
    steeringTransform->SetAngle(steeringAngle);
}

void InputScreenSteering::LateUpdate() { InputManager::Steering.OnLateUpdate(); }

void InputScreenSteering::Describe(Fields& field) {
    Script::Describe(field);
    field("steeringTransform", steeringTransform);
    field("steeringSpeed", steeringSpeed);
    field("maxSteeringAngle", maxSteeringAngle);
}
