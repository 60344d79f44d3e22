/*
 * Controls the timing at the end of a level and blocks touches meanwhile. A loss goes straight to
 * a delayed report, whereas a win first gets a short pause, then updates the coins and closes the
 * board before its own delayed report. Both paths meet in TellEnding, which lifts the touch block
 * and gives the result to GameplayState. Setup must have supplied that state before an ending is
 * handled, and the touch-disabling popup is shared by the ending and stopping sides.
 */
#include "board/engine/LevelEndingSystem.h"
#include "board/engine/LevelStoppingSystem.h"
#include "board/view/hud/GainedCoinsPresentationController.h"
#include "board/view/screen/BoardEffects.h"
#include "board/view/screen/GameplayState.h"
#include "board/view/screen/PresentationController.h"
#include "foundation/base/TimeScheduler.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "shell/framework/GameManager.h"
#include "ui/popups/Popup_TouchDisabler.h"

namespace {

// Pauses for a moment at the end of a level, and then hands the result to the screen. Touches do nothing while a stop
// condition holds.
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
    // Closes the touch blocker together with this controller. Otherwise a popup opened here could
    // stay up and go on swallowing touches after the level's screen is gone.
    void OnDestroyed() override { HandleEnablingTouch(); }

  private:
    void TellEnding(float delay, LevelResult result, Ptr<StopConditinon> losingCause, int score);

    Ref<GameplayState> gameplayState;
    // Filled in through Describe, unlike its two neighbours: gameplayState comes from Setup, and
    // touchDisabler is opened when first needed.
    Ref<ClosingBoardEffectController> closingBoardEffectController;
    Ref<Popup_TouchDisabler> touchDisabler;
};

const Named<LevelEndingAndStoppingPresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.LevelEndingAndStoppingPresentationHandlerImp");

constexpr float PauseBeforeWinSequence = 0.5f;  // seconds
constexpr float PauseAfterWin = 0.5f;
constexpr float PauseAfterLoss = 0.8f;
// Passed as the score of a lost level, where there is no final score to report.
constexpr int NoScore = -1;

}  // namespace

void LevelEndingAndStoppingPresentationHandlerImp::HandleGameLost(Ptr<StopConditinon> losingCause) {
    TellEnding(PauseAfterLoss, LevelResult::Lose, losingCause, NoScore);
}

void LevelEndingAndStoppingPresentationHandlerImp::HandleGamePreWin(Delegate<> onCompleted) {
    // The state hears of the coming win before touches are blocked and before the pause begins.
    // The win sequence itself goes on only when onCompleted is called, 0.5 seconds later.
    gameplayState->HandlePreWin();
    HandleDisablingTouch();  // nothing is left to do on the board, even if the celebration was skipped
    ServiceLocator::Find<TimeScheduler>().Schedule(PauseBeforeWinSequence, std::move(onCompleted));
}

void LevelEndingAndStoppingPresentationHandlerImp::HandleGameWin(int finalScore) {
    gameplayState->GainedCoins().UpdateCoins(true);
    // The report waits for the closing effect and then for a further 0.5 seconds, so the two
    // delays add up. A win passes no losing cause, which also makes TellEnding skip its check for
    // a level that goes on.
    closingBoardEffectController->CloseBoard(
        {*this, [this, finalScore] { TellEnding(PauseAfterWin, LevelResult::Win, nullptr, finalScore); }});
}

void LevelEndingAndStoppingPresentationHandlerImp::TellEnding(float delay, LevelResult result,
                                                              Ptr<StopConditinon> losingCause, int score) {
    // Everything is captured by value because this runs after the delay, when the arguments of
    // TellEnding are gone. Touches are enabled first, so they come back even when the early return
    // below drops the loss.
    const auto tell = [this, result, losingCause, score] {
        HandleEnablingTouch();
        // An advert from an earlier loss may have ended only now. If it brought more moves, the level goes on.
        if (losingCause && !gameplayState->Controller().GetSystem<LevelStoppingSystem>()->StoppingCause()) return;
        gameplayState->HandleGameEnding(result, losingCause, score);
    };
    // Binding the callback to this object ties the delayed report to the controller whose members
    // it uses.
    ServiceLocator::Find<TimeScheduler>().Schedule(delay, {*this, tell});
}

void LevelEndingAndStoppingPresentationHandlerImp::HandleRewardDoubling(int addedScore) {
    gameplayState->HandleRewardDoubling(addedScore);
}

void LevelEndingAndStoppingPresentationHandlerImp::HandleEnablingTouch() {
    // Harmless when no blocker is open, which lets OnDestroyed and TellEnding call it without
    // knowing whether touches were disabled.
    if (touchDisabler) touchDisabler->Close();
}

void LevelEndingAndStoppingPresentationHandlerImp::HandleDisablingTouch() {
    // Opens at most one blocker while the reference is set. Both the pre-win step and a stop
    // condition may ask for it, and a second popup would overwrite the reference to the first,
    // leaving that one with nobody to close it.
    if (!touchDisabler) touchDisabler = GameManager::Instance()->OpenPopup<Popup_TouchDisabler>().Get();
}

void LevelEndingAndStoppingPresentationHandlerImp::Describe(Fields& field) {
    PresentationController::Describe(field);
    field("closingBoardEffectController", closingBoardEffectController);
}
