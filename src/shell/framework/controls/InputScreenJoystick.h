#pragma once

#include "runtime/interface/Image.h"
#include "runtime/interface/Pointer.h"
#include "shell/framework/controls/InputManager.h"

enum class JoystickHand { Left = 0, Right = 1 };
enum class JoystickShape { Circle = 0, Square = 1 };
enum class JoystickAxes { Horizontal = 1, Vertical = 2, Both = 3 };

// A stick that follows the finger within its reach. Its touchable rectangle is its own node's; base and stick lie in
// it.
class InputScreenJoystick : public Script, public PressHandler, public DragHandler {
  public:
    void OnPress(const PointerEvent& event) override;
    void OnRelease(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override { OnDrag(event); }
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override {}
    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;
    void LateUpdate() override;

  private:
    InputManager::Joystick& Record() const;
    Vector2 HeldBack(Vector2 offset) const;
    void Show(bool value);

    JoystickHand hand = JoystickHand::Left;
    float movementRange = 50;
    JoystickShape shape = JoystickShape::Circle;
    JoystickAxes joystickMoveAxis = JoystickAxes::Both;
    bool hideOnRelease = false;
    bool moveBase = true;       // the base follows a finger that goes beyond the reach
    bool snapsToFinger = true;  // a press brings base and stick under the finger; without it the base never moves
    bool persistent = false;    // the last values stay after the release
    Ref<Node> joystickBase;
    Ref<Node> stick;
    Vector2 initialStickPosition;
    Vector2 initialBasePosition;
    Vector2 intermediateStickPosition;  // the middle of the stick's travel
};
