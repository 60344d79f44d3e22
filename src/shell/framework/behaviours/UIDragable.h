#pragma once

#include "foundation/platform/Base.h"
#include "kit/Signal.h"
#include "runtime/interface/Pointer.h"

// Reports where the finger drags its node, snapped to a grid and kept within bounds. The listener moves the node.
class UIDragable : public Base, public DragHandler {
  public:
    enum class State { StartDrag = 0, Dragging = 1, EndDrag = 2 };
    Signal<State> OnStateChanged;

    Vector2 Position() const { return position; }  // anchored
    Vector2 Delta() const { return delta; }        // of the finger, on the screen
    bool IsFreezed() const { return isFreezed; }
    void SetFreezed(bool value) { isFreezed = value; }
    bool IsDragging() const { return current.Get() == this; }
    static void CancelDrag();  // whichever node is dragged

    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void Describe(Fields& field) override;

  private:
    struct Snap {
        bool activated = false;
        Vector2 threshold{1, 1};
        void Describe(Fields& field);
    };
    struct Bound {
        bool activated = false;
        Vector2 min, max;
        void Describe(Fields& field);
    };
    Vector2 PointOf(const PointerEvent& event) const;
    void End();

    static inline Ref<UIDragable> current;
    static inline bool cancelDrag = false;

    Snap snap;
    Bound bound;
    Vector2 offset;  // between the finger and the node
    Vector2 position;
    Vector2 delta;
    bool isFreezed = false;
    bool follows = false;  // true until its drag ends or is cancelled
};
