#pragma once

#include "foundation/platform/Base.h"
#include "runtime/templates/Reaction.h"

// Changes that templates can make to a node when a control is used or a clip is played, without code of their own.

class TrasnformChanger : public Base {
  public:
    void SetLocalEulerRotationZ(float degrees) { GetNode().SetAngle(degrees); }
    void SetLocalScaleY(float scale);
    void Describe(Fields& field) override;
};

class ColorSetter : public Base {
  public:
    void SetColor() { onColorSet(color); }
    void Describe(Fields& field) override;

  private:
    Color color;
    Reaction onColorSet;  // gets the colour
};

class ObjectToggeler : public Base {
  public:
    void Toggle() { SetVisible(!Visible()); }
    void Describe(Fields& field) override;
};

// Hides its node as soon as anything on the screen is touched.
class DeactiveOnTouch : public Base {
  protected:
    void Update() override;
};
