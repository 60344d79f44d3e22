#pragma once

#include <limits>

#include "foundation/platform/Base.h"

// Fills its parent. If the screen is narrower than its content needs, the whole content gets smaller instead.
//
//     {"name": "frame", "stretch": true, "NarrowScreenFrame": {"neededWidth": 1080}, "children": […]}
//
// Each popup is such a frame around its panel, with a margin at both sides for the closing button. Things that hang
// beside the panel need a wider margin:
//
//     {"base": "Moldes/parts/Popup", "NarrowScreenFrame": {"margin": 120}, "children": […]}
//
// The picture behind everything, Moldes/parts/Backdrop, also grows if the screen is wider or higher than it is.
class NarrowScreenFrame : public Base {
  public:
    static float ScaleAround(const Node& node);  // the scale of all frames around the node

    void Describe(Fields& field) override;

  protected:
    void OnEnabled() override { Fit(); }
    void OnSizeChanged() override { Fit(); }

  private:
    void Fit();

    float neededWidth = 1100;
    // How large the content is. If the screen is larger, the content grows.
    float filledWidth = std::numeric_limits<float>::max();
    float filledHeight = std::numeric_limits<float>::max();
    Ref<Node> panel;    // its width is needed instead of `neededWidth`
    float margin = 25;  // on each side of the panel
};
