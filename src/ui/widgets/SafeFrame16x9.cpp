#include "foundation/platform/Base.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

namespace {

// Fills its parent, and on screens wider than 16:9 leaves a margin at both sides: there are cameras and round corners.
class SafeFrame16x9 : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void OnEnabled() override;
    void OnSizeChanged() override;

  private:
    void UpdateSafeFrame();

    float safeInset = 55;  // of each margin, on a screen that is 630 units high
};

const Named<SafeFrame16x9, Base> named("Zoror3.Presentation.UI.SafeFrame16x9");

constexpr float WidestWithoutMargins = 16 / 9.f + 0.001f;
constexpr float ReferenceHeight = 630;

}  // namespace

void SafeFrame16x9::OnEnabled() {
    GetNode().Stretch();
    UpdateSafeFrame();
}

void SafeFrame16x9::OnSizeChanged() { UpdateSafeFrame(); }

void SafeFrame16x9::UpdateSafeFrame() {
    const Vector2 around = GetNode().Parent()->Size();
    if (around.x <= 0.001f || around.y <= 0.001f) return;
    const bool isWide = around.x / around.y > WidestWithoutMargins;
    const Vector2 difference = {isWide ? -2 * safeInset * around.y / ReferenceHeight : 0, 0};
    if (GetNode().SizeDelta() != difference) GetNode().SetSizeDelta(difference);
}

void SafeFrame16x9::Describe(Fields& field) {
    Base::Describe(field);
    field("safeInset", safeInset);
}
