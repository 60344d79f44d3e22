#include <algorithm>

#include "foundation/platform/Base.h"
#include "kit/ValueType.h"

namespace {

// Fills its parent. On a screen that is narrower than what lies in it needs, all of that gets smaller instead.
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
        if (around.x <= 0) return;
        const float scale = std::min(around.x / neededWidth, 1.f);
        const Vector2 room = around / scale - around;
        if (GetNode().SizeDelta() == room) return;
        GetNode().SetScale(scale);
        GetNode().SetSizeDelta(room);
    }

    float neededWidth = 1100;
};

const Named<NarrowScreenFrame, Base> named("NarrowScreenFrame");

}  // namespace
