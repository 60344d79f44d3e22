#include "liveops/events/common/PhoneFrame.h"

#include <algorithm>

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<PhoneFrame, Base> named("PhoneFrame");

void PhoneFrame::OnEnabled() {
    GetNode().Stretch();
    FitIn();
}

void PhoneFrame::FitIn() {
    const Vector2 around = GetNode().Parent()->Size();
    if (around.x <= 0) return;
    const float scale = std::min(around.x / neededWidth, 1.f);
    const Vector2 difference = around / scale - around;
    if (GetNode().SizeDelta() == difference) return;
    GetNode().SetScale(scale);
    GetNode().SetSizeDelta(difference);
    if (background) background->SetSize(backgroundSize * std::max(around.y / scale / backgroundSize.y, 1.f));
}

void PhoneFrame::Describe(Fields& field) {
    Base::Describe(field);
    field("neededWidth", neededWidth);
    field("background", background, {.optional = true});
    field("backgroundSize", backgroundSize);
}
