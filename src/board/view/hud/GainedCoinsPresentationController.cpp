#include "board/view/hud/GainedCoinsPresentationController.h"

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

void GainedCoinsPresentationController::AppearingCompleted() { std::exchange(onAppearingCompleted, {})(); }

void GainedCoinsPresentationController::UpdateCoins(bool isFinal) {
    currentAmount = levelFinalScoringSystem->CurrentScore();
    currentAmountFinalized |= isFinal;
    ShowAmount();
}

void GainedCoinsPresentationController::AddCoin(int amount) {
    if (!currentAmountFinalized) currentAmount += amount;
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
