#pragma once

#include <vector>

#include "runtime/scene/Camera.h"

// What a script is told about a finger or the mouse. The topmost touchable graphic under the pointer stops the touch.
// The event goes to the nearest script that handles it, on the graphic's node or above it.
struct PointerEvent {
    int id = 0;                // 0 is the first touch, or the mouse
    Vector2 position;          // on the screen
    Vector2 movement;          // on the screen, since the last event
    Vector2 pressPosition;     // on the screen
    Ref<Node> target;          // the node that was touched
    Ref<const Camera> camera;  // that sees the target

    // Where the pointer is on a node's plane, in that node's coordinates.
    Vector2 PositionOn(const Node& node) const;
    Vector3 WorldPosition() const;
};

// A script derives from the handlers of the events that it wants. Each press ends with OnRelease on the same script,
// wherever the finger is by then. A click follows if the finger is still above the script's node and has not dragged
// anything.
class PressHandler {
  public:
    virtual void OnPress(const PointerEvent& event) = 0;
    // Called at most once, before OnRelease, when the finger has moved off the node or begins to drag something else.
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

// All DragHandlers on the same node are told of a drag.
class DragHandler {
  public:
    // The finger was put down, and a drag may follow.
    virtual void OnTouch(const PointerEvent& event) {}
    virtual void OnBeginDrag(const PointerEvent& event) = 0;
    virtual void OnDrag(const PointerEvent& event) = 0;
    virtual void OnEndDrag(const PointerEvent& event) = 0;

  protected:
    ~DragHandler() = default;
};
