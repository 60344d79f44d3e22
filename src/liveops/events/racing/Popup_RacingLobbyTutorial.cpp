/*
 * Reveals the tutorial's steps one after another, beginning when the popup starts. Animate() calls
 * itself again when a step's fades are complete.
 */
#include "liveops/events/racing/Popup_RacingLobbyTutorial.h"

#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"

namespace Racing {

const Named<Popup_RacingLobbyTutorial, GameState> named("Popup_RacingLobbyTutorial");

void Popup_RacingLobbyTutorial::Start() { Animate(0); }

void Popup_RacingLobbyTutorial::Animate(int stepIndex) {
    // The number of step images ends the chain; texts and arrows may be fewer. With three images
    // and two arrows, the third step fades in its image alone, and index 3 stops.
    if (stepIndex >= int(stepsImages.size())) return;
    if (stepIndex < int(stepLocalTextAdapters.size())) stepLocalTextAdapters[stepIndex]->GetNode().SetActive(true);
    Sequence fade;
    fade.Then(FadeTo(*stepsImages[stepIndex], 1, 0.5f));
    if (stepIndex < int(stepArrowImages.size())) fade.Then(FadeTo(*stepArrowImages[stepIndex], 1, 0.25f));
    fade.OnComplete({*this, [this, stepIndex] { Animate(stepIndex + 1); }});
}

void Popup_RacingLobbyTutorial::Describe(Fields& field) {
    GameState::Describe(field);
    field("stepsImages", stepsImages);
    field("stepArrowImages", stepArrowImages);
    field("stepLocalTextAdapters", stepLocalTextAdapters);
}

}  // namespace Racing
