#pragma once

#include "runtime/interface/Pointer.h"
#include "runtime/scene/Script.h"

// A steering wheel that follows the finger, up to its largest angle and no faster than its speed. It turns back when it
// is released.
class InputScreenSteering : public Script, public PressHandler, public DragHandler {
  public:
    void OnPress(const PointerEvent& event) override;
    void OnRelease(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override {}
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override {}
    void Describe(Fields& field) override;

  protected:
    void Update() override;
    void LateUpdate() override;

  private:
    Ref<Node> steeringTransform;
    float steeringSpeed = 10;  // degrees a second
    float maxSteeringAngle = 70;
    Vector2 lastPoint;
    float currentAngle = 0;   // the angle to which it turns
    float steeringAngle = 0;  // the angle that is shown
};
