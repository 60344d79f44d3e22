/*
 * Declares the combo counter, which reads matches and player moves from frame data, and the
 * handler that shows its result.
 */
#pragma once

#include "board/engine/GameplaySystem.h"
#include "board/engine/PresentationHandler.h"

struct CreatedMatchesData;
struct SuccessfulSwapsData;
struct SuccessfulUserActivationData;

class MatchingComboPresentationHandler : public virtual PresentationHandler {
  public:
    // Gets the total since the player's last move, not just the new matches. It is called only in
    // frames with a match.
    virtual void HandleCombo(int comboCount) = 0;
};

// Counts the matches that follow from one move of the player.
class MatchingComboSystem : public GameplaySystem {
  public:
    explicit MatchingComboSystem(GameplayController& gameplayController);

    void Update(float dt) override;
    void Reset() override { currentCombo = 0; }

  private:
    CreatedMatchesData& createdMatchesData;
    SuccessfulSwapsData& successfulSwapsData;
    SuccessfulUserActivationData& successfulUserActivationData;
    Ptr<MatchingComboPresentationHandler> presentationHandler;
    int currentCombo = 0;
};
