#include "board/view/ports/LevelEndingAndStoppingPresentationHandlerImp.h"

#include "board/view/hud/GainedCoinsPresentationController.h"
#include "board/view/screen/GameplayState.h"
#include "foundation/base/TimeScheduler.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "shell/framework/GameManager.h"
#include "ui/popups/Popup_TouchDisabler.h"

const Named<LevelEndingAndStoppingPresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.LevelEndingAndStoppingPresentationHandlerImp");

namespace {

constexpr float PauseBeforeWinSequence = 0.5f;  // seconds
constexpr float PauseAfterWin = 0.5f;
constexpr float PauseAfterLoss = 0.8f;
constexpr int NoScore = -1;

}  // namespace

void LevelEndingAndStoppingPresentationHandlerImp::HandleGameLost(Ptr<StopConditinon> losingCause) {
    TellEnding(PauseAfterLoss, LevelResult::Lose, losingCause, NoScore);
}

void LevelEndingAndStoppingPresentationHandlerImp::HandleGamePreWin(Delegate<> onCompleted) {
    gameplayState->HandlePreWin();
    ServiceLocator::Find<TimeScheduler>().Schedule(PauseBeforeWinSequence, std::move(onCompleted));
}

void LevelEndingAndStoppingPresentationHandlerImp::HandleGameWin(int finalScore) {
    gameplayState->GainedCoins().UpdateCoins(true);
    closingBoardEffectController->CloseBoard(
        {*this, [this, finalScore] { TellEnding(PauseAfterWin, LevelResult::Win, nullptr, finalScore); }});
}

void LevelEndingAndStoppingPresentationHandlerImp::TellEnding(float delay, LevelResult result,
                                                              Ptr<StopConditinon> losingCause, int score) {
    const auto tell = [this, result, losingCause, score] {
        HandleEnablingTouch();
        gameplayState->HandleGameEnding(result, losingCause, score);
    };
    ServiceLocator::Find<TimeScheduler>().Schedule(delay, {*this, tell});
}

void LevelEndingAndStoppingPresentationHandlerImp::HandleRewardDoubling(int addedScore) {
    gameplayState->HandleRewardDoubling(addedScore);
}

void LevelEndingAndStoppingPresentationHandlerImp::HandleEnablingTouch() {
    if (touchDisabler) touchDisabler->Close();
}

void LevelEndingAndStoppingPresentationHandlerImp::HandleDisablingTouch() {
    if (!touchDisabler) touchDisabler = GameManager::Instance()->OpenPopup<Popup_TouchDisabler>().Get();
}

void LevelEndingAndStoppingPresentationHandlerImp::Describe(Fields& field) {
    PresentationController::Describe(field);
    field("closingBoardEffectController", closingBoardEffectController);
}
