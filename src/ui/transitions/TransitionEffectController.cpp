/*
 * Takes a cover through one closing and one opening. StartTransition calls FadeIn, whose end has
 * to call OnFadeInFinish. That starts FadeOut, whose end has to call OnFadeOutFinish, which
 * destroys the node. A derived class that leaves out one of these calls would leave the cover on
 * the screen.
 */
#include "ui/transitions/TransitionEffectController.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/interface/Input.h"
#include "runtime/motion/Tween.h"

const Named<DarkInTransitionEffectController, Base> namedDarkInTransitionEffectController(
    "Zoror3.Presentation.TransitionEffects.DarkInTransitionEffectController");
const Named<CloudTransitionEffectController, Base> namedCloudTransitionEffectController(
    "Zoror3.Presentation.TransitionEffects.CloudTransitionEffectController");

void BaseTransitionEffectController::StartTransition(Delegate<> fadeInFinished, Delegate<> fadeOutFinished) {
    // Both callbacks are stored before the cover moves, so they are in place however soon FadeIn
    // ends.
    onFadeInFinished = std::move(fadeInFinished);
    onFadeOutFinished = std::move(fadeOutFinished);
    isClosing = true;
    FadeIn();
}

// While the cover closes, it takes the back key as it takes all touches.
void BaseTransitionEffectController::Update() {
    if (isClosing) Input::Use(Key::Back);
}

void BaseTransitionEffectController::OnFadeInFinish() {
    // From here on the cover no longer takes the back key, although it is still opening.
    isClosing = false;
    FadeOut();  // first, so that a switch that fails does not leave the player in the dark
    onFadeInFinished();
}

void BaseTransitionEffectController::OnFadeOutFinish() {
    // The callback is a member of this object, so it is called before the node is destroyed.
    onFadeOutFinished();
    GetNode().Destroy();
}

void DarkInTransitionEffectController::FadeIn() {
    darkImageSceneNode->GetNode().SetActive(true);
    // Makes the cover start clear, whatever alpha the image was given before.
    darkImageSceneNode->SetAlpha(0);
    FadeTo(*darkImageSceneNode, 1, fadeInDuration)
        .OnComplete({*this, &DarkInTransitionEffectController::OnFadeInFinish});
}

void DarkInTransitionEffectController::FadeOut() {
    FadeTo(*darkImageSceneNode, 0, fadeOutDuration)
        .OnComplete({*this, &DarkInTransitionEffectController::OnFadeOutFinish});
}

void DarkInTransitionEffectController::Describe(Fields& field) {
    Base::Describe(field);
    field("darkImageSceneNode", darkImageSceneNode);
    field("fadeInDuration", fadeInDuration);
    field("fadeOutDuration", fadeOutDuration);
}

void CloudTransitionEffectController::FadeIn() {
    cloudsRigbone->GetNode().SetActive(true);
    cloudsRigbone->Play(cloudsInRigboneClip, {}, {*this, &CloudTransitionEffectController::OnFadeInFinish});
}

// Nothing hides the clouds after the clip, because OnFadeOutFinish destroys the whole node.
void CloudTransitionEffectController::FadeOut() {
    cloudsRigbone->Play(cloudsOutRigboneClip, {}, {*this, &CloudTransitionEffectController::OnFadeOutFinish});
}

void CloudTransitionEffectController::Describe(Fields& field) {
    Base::Describe(field);
    field("cloudsRigbone", cloudsRigbone);
    field("cloudsInRigboneClip", cloudsInRigboneClip);
    field("cloudsOutRigboneClip", cloudsOutRigboneClip);
}
