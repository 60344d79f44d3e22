/*
 * Writes the combo number into its texts, starts the animation and reports back after a fixed
 * time.
 */
#include "board/view/hud/RainbowExplosionComboPresenter.h"

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<RainbowExplosionComboPresenter, Base> named("Zoror3.Presentation.Gameplay.RainbowExplosionComboPresenter");

void RainbowExplosionComboPresenter::Setup(int comboValue, Delegate<> onCompleted) {
    for (const Ref<TextAdapter>& text : valueTexts) text->SetText(std::to_string(comboValue));
    animationPlayer->Play();
    // The time does not follow the animation, so a clip longer than this would still be running
    // when the callback comes.
    DelayCall(Seconds(2), [onCompleted] { onCompleted(); });
}

void RainbowExplosionComboPresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("valueTexts", valueTexts);
    field("animationPlayer", animationPlayer);
}
