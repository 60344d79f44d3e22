#include <algorithm>
#include <limits>

#include "foundation/platform/Base.h"
#include "kit/ValueType.h"

namespace {

// Fills its parent. On a screen that is narrower than what lies in it needs, all of that gets smaller instead.
//
//     {"name": "frame", "stretch": true, "NarrowScreenFrame": {"neededWidth": 1080}, "children": […]}
//
// Each popup is such a frame around its panel, with a margin at both sides for the closing button. What hangs beside
// the panel needs a wider one.
//
//     {"base": "Moldes/parts/Popup", "NarrowScreenFrame": {"margin": 120}, "children": […]}
//
// A picture behind all that, Moldes/parts/Backdrop, also gets larger: on screens that are longer than it is.
class NarrowScreenFrame : public Base {
  public:
    void Describe(Fields& field) override {
        Base::Describe(field);
        field("neededWidth", neededWidth);
        field("filledWidth", filledWidth);
        field("around", panel, {.optional = true});
        field("margin", margin);
    }

  protected:
    void OnEnabled() override { Fit(); }
    void OnSizeChanged() override { Fit(); }

  private:
    void Fit() {
        const Vector2 screen = GetNode().Parent()->Size();
        if (screen.x <= 0) return;
        const float needed = panel ? panel->SizeDelta().x + 2 * margin : neededWidth;  // little if it stretches
        const float scale = screen.x / std::clamp(screen.x, needed, std::max(needed, filledWidth));
        const Vector2 room = screen / scale - screen;
        if (GetNode().SizeDelta() == room) return;
        GetNode().SetScale(scale);
        GetNode().SetSizeDelta(room);
    }

    float neededWidth = 1100;
    float filledWidth = std::numeric_limits<float>::max();
    Ref<Node> panel;    // whose width is needed in place of that
    float margin = 25;  // beside it
};

const Named<NarrowScreenFrame, Base> named("NarrowScreenFrame");

}  // namespace
