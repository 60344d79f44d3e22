/*
 * Keeps the coin number on screen in step with the score of the level. UpdateCoins jumps straight
 * to the current score, while AddCoin climbs towards it as single coins land. Setup has to run
 * before either, since both read the scoring system that it fetches.
 */
#include "board/view/hud/GainedCoinsPresentationController.h"

#include <algorithm>

#include "board/engine/LevelFinalScoringSystem.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<GainedCoinsPresentationController, Base> named(
    "Zoror3.Presentation.Gameplay.GainedCoinsPresentationController");

void GainedCoinsPresentationController::Setup(GameplayController& gameplayController) {
    levelFinalScoringSystem = gameplayController.GetSystem<LevelFinalScoringSystem>();
    UpdateCoins(false);
}

void GainedCoinsPresentationController::Appear(Delegate<> onCompleted) {
    SetVisible(true);
    onAppearingCompleted = std::move(onCompleted);
    onAppear();
}

// The field is emptied before the call, so a callback that calls Appear again does not lose its
// new delegate.
void GainedCoinsPresentationController::AppearingCompleted() { std::exchange(onAppearingCompleted, {})(); }

void GainedCoinsPresentationController::UpdateCoins(bool isFinal) {
    currentAmount = levelFinalScoringSystem->CurrentScore();
    // Once final, it stays final, even if a later call passes false.
    currentAmountFinalized |= isFinal;
    ShowAmount();
}

void GainedCoinsPresentationController::AddCoin(int amount) {
    // After a skip the whole score is shown at once. Coins that are still flying must not take the number beyond it.
    const int score = levelFinalScoringSystem->CurrentScore();
    // With 95 shown and a score of 100, a coin worth 10 gives 100, not 105.
    if (!currentAmountFinalized) currentAmount = std::min(currentAmount + amount, score);
    ShowAmount();
    onCoindAdded();
}

void GainedCoinsPresentationController::Describe(Fields& field) {
    Base::Describe(field);
    field("coinsText", coinsText);
    field("onCoindAdded", onCoindAdded);
    field("onAppear", onAppear);
    field("explosionCoinTarget", explosionCoinTarget);
    field.Call("AppearingCompleted", &GainedCoinsPresentationController::AppearingCompleted);
}
