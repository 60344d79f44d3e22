/*
 * Declares the controller that stands between the level's ending and stopping logic and the
 * screen. It receives wins, losses and touch changes, and passes results to the GameplayState
 * given in Setup after a delay.
 */
#pragma once

#include "board/engine/LevelEndingSystem.h"
#include "board/engine/LevelStoppingSystem.h"
#include "board/view/screen/BoardEffects.h"
#include "board/view/screen/PresentationController.h"

class Popup_TouchDisabler;

// Gives the end of a level its time, and hands the result to the screen. Touches do nothing while a stop condition
// holds.
class LevelEndingAndStoppingPresentationHandlerImp : public PresentationController,
                                                     public LevelEndingPresentationHandler,
                                                     public LevelStoppingPresentationHandler {
  public:
    void Setup(GameplayState& gameState) override { gameplayState = gameState; }

    void HandleGameLost(Ptr<StopConditinon> losingCause) override;
    void HandleGamePreWin(Delegate<> onCompleted) override;
    void HandleGameWin(int finalScore) override;
    void HandleRewardDoubling(int addedScore) override;

    void HandleEnablingTouch() override;
    void HandleDisablingTouch() override;

    void Describe(Fields& field) override;

  protected:
    void OnDestroyed() override { HandleEnablingTouch(); }

  private:
    // Shared last step of winning and losing. A null losingCause marks a win; with a cause set,
    // the report is dropped if the level no longer has a stopping cause when the delay ends.
    void TellEnding(float delay, LevelResult result, Ptr<StopConditinon> losingCause, int score);

    Ref<GameplayState> gameplayState;
    Ref<ClosingBoardEffectController> closingBoardEffectController;
    // Set while touches are blocked by this controller, and tested before opening or closing the
    // popup.
    Ref<Popup_TouchDisabler> touchDisabler;
};
