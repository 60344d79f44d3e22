#pragma once

#include <optional>

#include "runtime/scene/Script.h"

class DrawingList;
struct Paint;

// Whatever is seen: pictures, texts, drawings of one's own. It fills its node's rectangle.
class Graphic : public Script {
  public:
    Graphic() { roles |= Draws; }

    Color GetColor() const { return color; }
    void SetColor(Color value);
    float Alpha() const { return color.a; }
    void SetAlpha(float value) { SetColor(color.WithAlpha(value)); }
    void SetTint(Color value);  // multiplies the colour; controls show their state with it
    bool IsGrey() const { return grey; }
    void SetGrey(bool value);  // without its own colours
    bool IsAdditive() const { return additive; }
    void SetAdditive(bool value);  // as light

    // A touchable graphic stops touches on their way to what lies behind it.
    bool IsTouchable() const { return touchable; }
    void SetTouchable(bool value) { touchable = value; }
    // Whether a touch at that place, as its node counts, is on it.
    virtual bool Covers(Vector2 place) const { return GetNode().LocalRect().Contains(place); }

    // The size that layouts and fitters give it when nothing else is said.
    virtual Vector2 PreferredSize() const { return GetNode().Size(); }

    void Describe(Fields& field) override;

  protected:
    // `paint` has the graphic's colour with the alpha of the groups around it.
    virtual void Draw(DrawingList& list, const Matrix& world, const Paint& paint) = 0;
    // Nothing is drawn outside of it, so that it can be left out when that cannot be seen; none: it is always drawn.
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
