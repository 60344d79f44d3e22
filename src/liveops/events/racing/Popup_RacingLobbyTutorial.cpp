#include "liveops/events/racing/Popup_RacingLobbyTutorial.h"

#include "foundation/base/LocalizationService.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"

namespace Racing {

const Named<Popup_RacingLobbyTutorial, GameState> named("Popup_RacingLobbyTutorial");

void Popup_RacingLobbyTutorial::Start() {
    if (ServiceLocator::Find<LocalizationService>().IsPersian()) LeadToTheLeft();
    Animate(0);
}

// As people read it.
void Popup_RacingLobbyTutorial::LeadToTheLeft() {
    for (Node& part : trail->Children()) {
        const Vector3 place = part.AnchoredPosition();
        part.SetAnchoredPosition({-place.x, place.y, place.z});
    }
    for (const Ref<Image>& arrow : stepArrowImages) arrow->GetNode().SetAngle(180);
}

void Popup_RacingLobbyTutorial::Animate(int stepIndex) {
    if (stepIndex >= int(stepsImages.size())) return;
    if (stepIndex < int(stepLocalTextAdapters.size())) stepLocalTextAdapters[stepIndex]->GetNode().SetActive(true);
    Sequence fade;
    fade.Then(FadeTo(*stepsImages[stepIndex], 1, 0.5f));
    if (stepIndex < int(stepArrowImages.size())) fade.Then(FadeTo(*stepArrowImages[stepIndex], 1, 0.25f));
    fade.OnComplete({*this, [this, stepIndex] { Animate(stepIndex + 1); }});
}

void Popup_RacingLobbyTutorial::Describe(Fields& field) {
    GameState::Describe(field);
    field("trail", trail);
    field("stepsImages", stepsImages);
    field("stepArrowImages", stepArrowImages);
    field("stepLocalTextAdapters", stepLocalTextAdapters);
}

}  // namespace Racing
