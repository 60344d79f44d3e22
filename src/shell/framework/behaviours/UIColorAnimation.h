#pragma once

#include "kit/EnumNames.h"
#include "runtime/interface/Graphic.h"
#include "runtime/motion/Curve.h"

enum class ColorCopyMode { All = 0, RGB = 1, A = 2 };
constexpr auto NamesOf(ColorCopyMode) {
    using enum ColorCopyMode;
    return std::to_array<EnumName<ColorCopyMode>>({{All, "All"}, {RGB, "RGB"}, {A, "A"}});
}
enum class ColorWrapMode { PingPong = 0, Loop = 1, Once = 2 };
constexpr auto NamesOf(ColorWrapMode) {
    using enum ColorWrapMode;
    return std::to_array<EnumName<ColorWrapMode>>({{PingPong, "PingPong"}, {Loop, "Loop"}, {Once, "Once"}});
}

// Leads a graphic's colour through a gradient.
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

// A gradient to be looked up, for others.
class UIGradientColor : public Script {
  public:
    Color Evaluate(float t) const { return gradient.At(t); }
    Color Evaluate(float value, float max) const;
    void Describe(Fields& field) override;

  private:
    Gradient gradient;
};
