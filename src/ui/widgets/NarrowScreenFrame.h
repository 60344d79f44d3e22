#pragma once

#include <limits>

#include "foundation/platform/Base.h"

// Fills its parent. On a screen that is narrower than what lies in it needs, all of that gets smaller instead.
//
//     {"name": "frame", "stretch": true, "NarrowScreenFrame": {"neededWidth": 1080}, "children": […]}
//
// Each popup is such a frame around its panel, with a margin at both sides for the closing button. What hangs beside
// the panel needs a wider one.
//
//     {"base": "Moldes/parts/Popup", "NarrowScreenFrame": {"margin": 120}, "children": […]}
//
// A picture behind all that, Moldes/parts/Backdrop, also gets larger: on screens that are longer or higher than it is.
class NarrowScreenFrame : public Base {
  public:
    static float ScaleAround(const Node& node);  // of all frames in which it lies

    void Describe(Fields& field) override;

  protected:
    void OnEnabled() override { Fit(); }
    void OnSizeChanged() override { Fit(); }

  private:
    void Fit();

    float neededWidth = 1100;
    float filledWidth = std::numeric_limits<float>::max();
    float filledHeight = std::numeric_limits<float>::max();
    Ref<Node> panel;    // whose width is needed in place of that
    float margin = 25;  // beside it
};
