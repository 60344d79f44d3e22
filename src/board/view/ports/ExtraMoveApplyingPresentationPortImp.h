/*
 * Declares the port that turns an extra move tile into an effect on the display, using the game
 * state given to Setup.
 */
#pragma once

#include "board/engine/ExtraMoveApplyingSystem.h"
#include "board/engine/MatchingComboSystem.h"
#include "board/view/screen/PresentationController.h"

class ExtraMoveApplyingPresentationPortImp : public PresentationController, public ExtraMoveApplyingPresentationPort {
  public:
    void Setup(GameplayState& gameState) override { gameplayState = gameState; }
    void PlayExtraMoveEffect(ExtraMove& extraMoveTile) override;

  private:
    Ref<GameplayState> gameplayState;
};
