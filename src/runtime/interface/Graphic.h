#pragma once

#include <optional>

#include "runtime/scene/Script.h"

class DrawingList;
struct Paint;

// The base of everything visible: pictures, texts and custom drawings. A graphic fills its node's rectangle.
class Graphic : public Script {
  public:
    Graphic() { roles |= Draws; }

    Color GetColor() const { return color; }
    void SetColor(Color value);
    float Alpha() const { return color.a; }
    void SetAlpha(float value) { SetColor(color.WithAlpha(value)); }
    void SetTint(Color value);  // multiplies the colour; controls show their state with it
    bool IsGrey() const { return grey; }
    void SetGrey(bool value);  // in shades of grey
    bool IsAdditive() const { return additive; }
    void SetAdditive(bool value);  // adds its colours to what lies behind it, like light

    // A touchable graphic stops touches on their way to what lies behind it.
    bool IsTouchable() const { return touchable; }
    void SetTouchable(bool value) { touchable = value; }
    // Whether a touch at `place`, in the node's own coordinates, is on the graphic.
    virtual bool Covers(Vector2 place) const { return GetNode().LocalRect().Contains(place); }

    // The size that layouts and fitters give it, unless a LayoutElement asks for another.
    virtual Vector2 PreferredSize() const { return GetNode().Size(); }

    void Describe(Fields& field) override;

  protected:
    // `paint` has the graphic's colour with the alpha of the groups around it.
    virtual void Draw(DrawingList& list, const Matrix& world, const Paint& paint) = 0;
    // The graphic draws nothing outside this rectangle, so it is left out if the rectangle cannot be seen. A graphic
    // without bounds is always drawn.
    virtual std::optional<Rect> Bounds() const { return {}; }
    void Redraw() const;  // after a change that can be seen

    bool touchable = true;

  private:
    friend class DrawingOrder;
    Color color = Color::White;
    Color tint = Color::White;
    bool grey = false;
    bool additive = false;
};
