#include <algorithm>

#include "foundation/platform/Base.h"
#include "kit/ValueType.h"

namespace {

// Fills its parent. On a screen that is narrower than what lies in it needs, all of that gets smaller instead. Each
// popup is such a frame around its panel.
//
//     {"name": "frame", "stretch": true, "NarrowScreenFrame": {"neededWidth": 1080}, "children": […]}
class NarrowScreenFrame : public Base {
  public:
    void Describe(Fields& field) override {
        Base::Describe(field);
        field("neededWidth", neededWidth);
    }

  protected:
    void OnEnabled() override { Fit(); }
    void OnSizeChanged() override { Fit(); }

  private:
    void Fit() {
        const Vector2 around = GetNode().Parent()->Size();
        const float needed = neededWidth > 0 ? neededWidth : NeededByPanel();
        if (around.x <= 0) return;
        const float scale = around.x < needed ? around.x / needed : 1;
        const Vector2 room = around / scale - around;
        if (GetNode().SizeDelta() == room) return;
        GetNode().SetScale(scale);
        GetNode().SetSizeDelta(room);
    }
    // Its closing button stands out a little.
    float NeededByPanel() const {
        constexpr float Sides = 2 * 32, Usual = 1120;
        const Ptr<Node> panel = GetNode().FindNode("panel");
        const bool hasOwnWidth = panel && panel->AnchorMin().x == panel->AnchorMax().x;
        return hasOwnWidth ? std::min(panel->SizeDelta().x + Sides, Usual) : 0;
    }

    float neededWidth = 1100;  // 0: what its panel needs
};

const Named<NarrowScreenFrame, Base> named("NarrowScreenFrame");

}  // namespace
