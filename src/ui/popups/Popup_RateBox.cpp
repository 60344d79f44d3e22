/*
 * Invites the player with a light that runs over the stars, shows the rating he touches, and hands
 * it to a delegate as the popup closes. Setup locks the confirm button, and the first touch of a
 * star unlocks it.
 */
#include "ui/popups/Popup_RateBox.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"

const Named<Popup_RateBox, GameState> named("Popup_RateBox");

void Popup_RateBox::Setup(Delegate<bool, int> newOnConfirmClick) {
    onConfirmClick = std::move(newOnConfirmClick);
    confirmButton->SetInteractable(false);
}

// A light runs over the stars, to invite the player to touch them.
void Popup_RateBox::Start() {
    float delay = 0.4f;
    for (const Ref<Image>& star : starSceneNodes) {
        star->SetAlpha(0);
        // Star i starts after 0.4 + 0.12 * i seconds, so the third one waits for 0.64.
        FadeTo(*star, 0.8f, 0.5f).SetDelay(delay).SetLoops(-1, Loop::BackAndForth);
        delay += 0.12f;
    }
}

void Popup_RateBox::OnStarClick(int newRateValue) {
    rateValue = newRateValue;
    for (int i = 0; i < std::ssize(starSceneNodes); ++i) {
        Image& star = *starSceneNodes[i];
        // The fade loops endlessly and would overwrite the alpha set below.
        StopMotion(star.GetNode(), Ending::Completing);
        star.SetAlpha(i <= rateValue ? 1 : 0);
    }
    PunchScale(starSceneNodes.at(rateValue)->GetNode(), 0.25f, 0.3f);
    confirmButton->SetInteractable(true);
}

void Popup_RateBox::OnConfirmClick(bool confirm) {
    // Calls the base class by name, as the overridden Back leads here again and would never end.
    GameState::Back();
    onConfirmClick(confirm, rateValue);
}

void Popup_RateBox::Describe(Fields& field) {
    GameState::Describe(field);
    field("starSceneNodes", starSceneNodes);
    field("confirmButton", confirmButton);
    field.Call("OnStarClick", &Popup_RateBox::OnStarClick);
    field.Call("OnConfirmClick", &Popup_RateBox::OnConfirmClick);
}
