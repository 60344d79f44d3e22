#pragma once

#include "kit/Signal.h"
#include "runtime/interface/Canvas.h"
#include "runtime/interface/Pointer.h"
#include "runtime/interface/ReadingOrder.h"

// Lets the finger move `content`, which may be larger than the view. When it is let go, the content glides on, and it
// springs back if it was pulled beyond its ends. Smaller content rests on the side where people begin to read, and at
// the top, or at the bottom if it grows from there.
class ScrollView : public ClipArea, public DragHandler {
  public:
    // From 0 (where people begin to read, or the bottom) to 1 (where they end, or the top). A little less or more while
    // the content is pulled beyond its ends.
    Vector2 Position() const;
    void SetPosition(Vector2 value);
    Vector2 Velocity() const { return velocity; }  // units a second
    void SetVelocity(Vector2 value) { velocity = value; }
    Signal<Vector2> Moved;

    Ptr<Node> Content() const { return content.Get(); }
    void SetContent(Node& value) { content = value; }
    bool IsDragged() const { return dragged; }

    void OnTouch(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;
    void LateUpdate() override;
    void OnDisabled() override;

  private:
    Rect ContentRect() const;  // in the view
    Vector2 Beyond() const;    // how far the content was pulled over its end
    bool RestsAtTop() const { return content->Pivot().y > 0; }
    void TellMoved();

    const bool isFromTheRight = ReadingOrder::IsFromTheRight();
    Ref<Node> content;
    bool horizontal = false;
    bool vertical = true;
    Vector2 velocity;
    Vector2 pointerStart;
    Vector3 contentStart;
    Vector3 lastPlace;
    Vector3 toldPlace;
    bool dragged = false;
    int finger = 0;  // that moves the content: of several, the one that began last
};
