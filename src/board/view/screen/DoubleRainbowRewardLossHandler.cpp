#include "board/view/screen/DoubleRainbowRewardLossHandler.h"

#include "board/engine/DoubleRainbowManager.h"
#include "board/view/screen/CampaignGameplayState.h"
#include "shell/framework/GameManager.h"
#include "social/NeighborhoodChallengeManager.h"
#include "ui/level/RewardLossPopups.h"

namespace {

constexpr int WarningPriority = 2;

void OpenConfirm(const Popup_ConfirmBox::ConfirmPopupTexts& texts, Delegate<bool> onResult) {
    GameManager::Instance()->OpenPopup<Popup_ConfirmBox>(texts, true, std::move(onResult));
}

void OpenGameOver(const GameOverPopupGeneralDefinitions& general, GameOverPopupResumeCallbackDefinitions resume,
                  GameOverPopupGaveUpCallbackDefinitions gaveUp) {
    GameManager& screens = *GameManager::Instance();
    const bool isInCampaign = bool(As<CampaignGameplayState>(screens.CurrentState()));
    if (isInCampaign)
        screens.OpenPopup<Popup_DoubleRainbowRewardLoss_CampaignGameOver>(general, std::move(resume),
                                                                          std::move(gaveUp));
    else if (ServiceLocator::Find<NeighborhoodChallengeManager>().IsInNeighborhoodChallenge())
        screens.OpenPopup<Popup_DoubleRainbowRewardLoss_NeighbourhoodChallengeGameOver>(general, std::move(resume),
                                                                                        std::move(gaveUp));
    else
        screens.OpenPopup<Popup_GameOver>(general, std::move(resume), std::move(gaveUp));
}

}  // namespace

DoubleRainbowRewardLossHandler::DoubleRainbowRewardLossHandler()
    : warning(WarningPriority, {*this, &OpenConfirm}, {*this, &OpenGameOver}) {}

void DoubleRainbowRewardLossHandler::OnLevelStarted(const LevelStartedEvent& started) {
    if (!ServiceLocator::Find<DoubleRainbowManager>().IsDoubleRainbowActive()) return;
    if (const Ptr<GameplayState> screen = As<GameplayState>(started.currentGameplayState))
        screen->RegisterRewardLossWarning(warning);
}
