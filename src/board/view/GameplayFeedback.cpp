/*
 * Plays one-off effects for explosions. The handler copies a randomly chosen molde to the given
 * position and starts it; the copy fires onPlay, and OnFinished() later removes its node and calls
 * back.
 */
#include "board/view/GameplayFeedback.h"

#include <utility>

#include "kit/Random.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<GeneralGameplayFeedBack, Base> namedFeedBack("Zoror3.Presentation.Gameplay.GeneralGameplayFeedBack");
const Named<ExplosionPresentationFeedbackHandler, Base> namedHandler(
    "Zoror3.Presentation.Gameplay.ExplosionPresentationFeedbackHandler");

void GeneralGameplayFeedBack::Play(Delegate<> newOnFinished) {
    onFinished = std::move(newOnFinished);
    onPlay();
}

void GeneralGameplayFeedBack::OnFinished() {
    GetNode().Destroy();
    // The callback is taken out of the member before it runs, so the feedback no longer holds it.
    std::exchange(onFinished, {})();
}

void GeneralGameplayFeedBack::Describe(Fields& field) {
    Base::Describe(field);
    field("onPlay", onPlay);
    // OnFinished() is offered by name because nothing in this class calls it.
    field.Call("OnFinished", &GeneralGameplayFeedBack::OnFinished);
}

void ExplosionPresentationFeedbackHandler::PlayAFeedbackIn(Vector3 position) {
    const auto chosen = Random::Shared().Range(0, static_cast<int>(feedbackMoldes.size()));
    Node& feedback = feedbackMoldes.at(chosen)->GetNode().Copy(*targetTransform);
    // Placed before it is activated, so the copy never shows at the molde's position.
    feedback.SetWorldPosition(position);
    feedback.SetActive(true);
    feedback.Get<GeneralGameplayFeedBack>()->Play();
}

void ExplosionPresentationFeedbackHandler::Describe(Fields& field) {
    Base::Describe(field);
    field("feedbackMoldes", feedbackMoldes);
    field("targetTransform", targetTransform);
}
