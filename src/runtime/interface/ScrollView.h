#pragma once

#include "kit/Signal.h"
#include "runtime/interface/Canvas.h"
#include "runtime/interface/Pointer.h"

// Moves `content`, which may be larger than the view, with the finger. It glides on when let go and springs back from
// beyond its ends.
class ScrollView : public ClipArea, public PressHandler, public DragHandler {
  public:
    // From 0 (left, bottom) to 1 (right, top); a little beyond while it is pulled.
    Vector2 Position() const;
    void SetPosition(Vector2 value);
    Vector2 Velocity() const { return velocity; }  // units a second
    void SetVelocity(Vector2 value) { velocity = value; }
    Signal<Vector2> Moved;

    Ptr<Node> Content() const { return content.Get(); }
    void SetContent(Node& value) { content = value; }
    bool IsDragged() const { return dragged; }

    void OnPress(const PointerEvent& event) override;
    void OnRelease(const PointerEvent& event) override {}
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void Describe(Fields& field) override;

  protected:
    void LateUpdate() override;
    void OnDisabled() override;

  private:
    Vector2 Beyond() const;  // how far the content's edge was pulled into the view
    void MoveContent(Vector2 by);

    Ref<Node> content;
    bool horizontal = false;
    bool vertical = true;
    Vector2 velocity;
    Vector2 lastPlace;
    Vector2 toldPosition{-1, -1};
    bool dragged = false;
};
