#include <algorithm>

#include "foundation/platform/Base.h"
#include "kit/ValueType.h"

namespace Racing {

namespace {

// Fills its parent. On a screen that is too narrow for the track, all that is in it gets smaller instead.
class RacingLobbyFrame : public Base {
  public:
    void Describe(Fields& field) override {
        Base::Describe(field);
        field("neededWidth", neededWidth);
    }

  protected:
    void OnEnabled() override {
        GetNode().Stretch();
        Fit();
    }
    void OnSizeChanged() override { Fit(); }

  private:
    void Fit() {
        const Vector2 around = GetNode().Parent()->Size();
        if (around.x <= 0) return;
        const float scale = std::min(around.x / neededWidth, 1.f);
        const Vector2 difference = around / scale - around;
        if (GetNode().SizeDelta() == difference) return;
        GetNode().SetScale(scale);
        GetNode().SetSizeDelta(difference);
    }

    float neededWidth = 1080;
};

const Named<RacingLobbyFrame, Base> named("RacingLobbyFrame");

}  // namespace

}  // namespace Racing
