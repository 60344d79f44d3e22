#include "board/view/screen/ChallengeLevelEventListener.h"

#include "board/view/screen/ChallengeRewards.h"
#include "board/view/screen/GameplayState.h"
#include "shell/framework/GameManager.h"
#include "ui/level/RewardLossPopups.h"

namespace {

constexpr int WarningPriority = 1;

void OpenLevelExitConfirm(const Popup_ConfirmBox::ConfirmPopupTexts& texts, Delegate<bool> onResult) {
    GameManager::Instance()->OpenPopup<Popup_ChallengeLevelRewardLosing_LevelExitConfirm>(texts, std::move(onResult));
}

void OpenGameOver(const GameOverPopupGeneralDefinitions& general, GameOverPopupResumeCallbackDefinitions resume,
                  GameOverPopupGaveUpCallbackDefinitions gaveUp) {
    GameManager::Instance()->OpenPopup<Popup_ChallengeLevelRewardLosing_GameOver>(general, std::move(resume),
                                                                                  std::move(gaveUp));
}

}  // namespace

ChallengeLevelEventListener::ChallengeLevelEventListener(BoardConfig& boardConfig, GameplayState& gameplayState)
    : boardConfig(boardConfig),
      gameplayState(gameplayState),
      warning(WarningPriority, {*this, &OpenLevelExitConfirm}, {*this, &OpenGameOver}) {}

void ChallengeLevelEventListener::OnWinSetup(const PopupWinSetupEvent& win) {
    shownRewards = ChallengeRewardsOf(boardConfig.challengeLevelConfig);
    for (const auto& reward : shownRewards) win.winPopup.CreateRewardPresentationAtBottom(*reward, 0);
}

void ChallengeLevelEventListener::StartChallenge() {
    if (std::exchange(challengeStarted, true)) return;
    boardConfig.SetChallengeLevelPlayed();
    gameplayState.RegisterRewardLossWarning(warning);
}
