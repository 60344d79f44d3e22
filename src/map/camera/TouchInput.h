#pragma once

#include "runtime/interface/Pointer.h"

// Hears what one finger does, from the SingleFingerInputModule on the same node. Places and distances are those of the
// screen.
class ISingleFingerHandler {
  public:
    virtual void OnSingleFingerDown(Vector2 position) = 0;
    virtual void OnSingleFingerUp(Vector2 position) = 0;
    virtual void OnSingleFingerDrag(Vector2 delta) = 0;

  protected:
    ~ISingleFingerHandler() = default;
};

// Hears what two fingers do, from the PinchInputModule on the same node.
class IPinchHandler {
  public:
    virtual void OnPinchStart() = 0;
    virtual void OnPinchEnd() = 0;
    virtual void OnPinchZoom(float gapDelta) = 0;  // how much farther apart they are

  protected:
    ~IPinchHandler() = default;
};

// Follows the first finger, and only while no other finger is down.
class SingleFingerInputModule : public Script, public DragHandler {
  public:
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;

  protected:
    void OnCreated() override;

  private:
    static constexpr int NO_POINTER_ID = -1;
    Ptr<ISingleFingerHandler> singleFingerHandler;
    int currentSingleFinger = NO_POINTER_ID;
    int fingersDownCount = 0;
};

// Follows the first two fingers, and only while there is no third.
class PinchInputModule : public Script, public DragHandler {
  public:
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;

  protected:
    void OnCreated() override;

  private:
    float UpdateGap();  // returns how much the gap between the fingers has grown

    static constexpr int NO_POINTER_ID = -1;
    Ptr<IPinchHandler> pinchHandler;
    int firstFingerID = NO_POINTER_ID, secondFingerID = NO_POINTER_ID;
    int fingersDownCount = 0;
    bool isPinching = false;
    Vector2 firstFingerPosition, secondFingerPosition;
    float gap = 0;
};
