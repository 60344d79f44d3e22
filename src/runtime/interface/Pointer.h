#pragma once

#include <vector>

#include "runtime/scene/Camera.h"

// One finger, or the mouse (0), as the object under it is told. The topmost touchable graphic under the point stops the
// touch; the event goes to the nearest script that wants it, on that node or above it.
struct PointerEvent {
    int id = 0;                // the first touch is 0
    Vector2 position;          // on the screen
    Vector2 movement;          // on the screen, since the last event
    Vector2 pressPosition;     // on the screen
    Ref<Node> target;          // what it went down on
    Ref<const Camera> camera;  // that sees the target

    // Where it is on a node's own plane, as the node counts.
    Vector2 PositionOn(const Node& node) const;
    Vector3 WorldPosition() const;
};

// What a script wants to hear of pointers. A press ends in OnRelease on the same script, wherever the finger is then; a
// click follows when it is still above it and was not dragged.
class PressHandler {
  public:
    virtual void OnPress(const PointerEvent& event) = 0;
    // At most once, and before OnRelease: the finger has moved off it, or drags something else.
    virtual void OnLeave(const PointerEvent& event) {}
    virtual void OnRelease(const PointerEvent& event) = 0;

  protected:
    ~PressHandler() = default;
};

class ClickHandler {
  public:
    virtual void OnClick(const PointerEvent& event) = 0;

  protected:
    ~ClickHandler() = default;
};

// All on the same node hear of a drag.
class DragHandler {
  public:
    // The finger went down where it may begin to drag.
    virtual void OnTouch(const PointerEvent& event) {}
    virtual void OnBeginDrag(const PointerEvent& event) = 0;
    virtual void OnDrag(const PointerEvent& event) = 0;
    virtual void OnEndDrag(const PointerEvent& event) = 0;

  protected:
    ~DragHandler() = default;
};
