#pragma once

#include "board/engine/GameplayController.h"
#include "foundation/platform/Base.h"
#include "kit/Delegate.h"
#include "runtime/templates/Reaction.h"
#include "ui/TextAdapter.h"

class LevelFinalScoringSystem;

// Counts the coins that the win sequence brings in.
class GainedCoinsPresentationController : public Base {
  public:
    void Setup(GameplayController& gameplayController);

    void Appear(Delegate<> onCompleted);
    void AppearingCompleted();  // called by the template at the end of its animation

    void UpdateCoins(bool isFinal);  // shows the score; after the final one, coins that still arrive change nothing
    void AddCoin(int amount);
    Vector3 ExplosionCoinTargetPosition() const { return explosionCoinTarget->WorldPosition(); }

    void Describe(Fields& field) override;

  private:
    void ShowAmount() { coinsText->SetText(std::to_string(currentAmount)); }

    Ref<TextAdapter> coinsText;
    Reaction onCoindAdded;
    Reaction onAppear;
    Ref<Node> explosionCoinTarget;
    Ptr<LevelFinalScoringSystem> levelFinalScoringSystem;
    Delegate<> onAppearingCompleted;
    int currentAmount = 0;
    bool currentAmountFinalized = false;
};
