#include "ui/rewards/RewardUnitPresentationController.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"

const Named<RewardUnitPresentationController, Base> named("Zoror3.Presentation.RewardUnitPresentationController");

void RewardUnitPresentationController::Setup(HudElement& hud, int newValue) {
    hudElement = hud;
    value = newValue;
}

void RewardUnitPresentationController::FadeOut(float duration) {
    image->SetColor(Color::White.WithAlpha(0));
    FadeTo(*image, 1, duration);
}

void RewardUnitPresentationController::MoveToHud(float duration) {
    // The counter owns the callback, so that its amount is right in the end, even if this piece is destroyed before.
    HudElement& hud = *hudElement;
    MoveTo(GetNode(), hud.HudPosition().WorldPosition(), duration, Space::World)
        .SetEase(Ease::InOutQuart)
        .SetSnapping()
        .OnComplete({hud, [&hud, unit = Ref(*this), amount = value] {
                         hud.Receive(amount);
                         if (unit) unit->GetNode().Destroy();
                     }});
}

void RewardUnitPresentationController::Describe(Fields& field) {
    Base::Describe(field);
    field("image", image);
}
