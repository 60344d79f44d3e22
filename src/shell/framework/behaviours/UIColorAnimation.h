#pragma once

#include "runtime/interface/Graphic.h"
#include "runtime/motion/Curve.h"

enum class ColorCopyMode { All = 0, RGB = 1, A = 2 };
enum class ColorWrapMode { PingPong = 0, Loop = 1, Once = 2 };

// Moves a graphic's colour through a gradient.
class UIColorAnimation : public Script {
  public:
    void Describe(Fields& field) override;

  protected:
    void Start() override { Advance(); }
    void Update() override { Advance(); }

  private:
    void Advance();

    Ref<Graphic> graphic;  // by default that of its own node
    Gradient gradient;
    ColorCopyMode copyMode = ColorCopyMode::All;
    ColorWrapMode wrapMode = ColorWrapMode::PingPong;
    float speed = 1;
    float length = 1;  // of the cycle, in seconds
    float time = 0;
    float timeAdvance = 1;  // -1 on the way back
};

// A gradient from which other code takes colours.
class UIGradientColor : public Script {
  public:
    Color Evaluate(float t) const { return gradient.At(t); }
    Color Evaluate(float value, float max) const;
    void Describe(Fields& field) override;

  private:
    Gradient gradient;
};
