/*
 * Hooks extra work onto the choices a player makes when a reward is at stake. The challenge popups
 * hand their callbacks to SetupThenTell, which runs each one and then raises an event with the
 * choice. The double rainbow popup wraps only the replay callback, and there the extra work comes
 * first.
 */
#include "ui/level/RewardLossPopups.h"

#include "board/engine/DoubleRainbowManager.h"
#include "kit/Type.h"

const Named<Popup_ChallengeLevelRewardLosing_GameOver, Popup_GameOver> namedChallengeLevelRewardLosing_GameOver(
    "Popup_ChallengeLevelRewardLosing_GameOver");
const Named<Popup_ChallengeLevelRewardLosing_LevelExitConfirm, Popup_ConfirmBox>
    namedChallengeLevelRewardLosing_LevelExitConfirm("Popup_ChallengeLevelRewardLosing_LevelExitConfirm");
const Named<Popup_DoubleRainbowRewardLoss_GameOver, Popup_GameOver> namedDoubleRainbowRewardLoss_GameOver(
    "Popup_DoubleRainbowRewardLoss_GameOver");
// This class and the next have empty bodies and inherit the replay handling, so only their types
// and names set them apart.
const Named<Popup_DoubleRainbowRewardLoss_CampaignGameOver, Popup_DoubleRainbowRewardLoss_GameOver>
    namedDoubleRainbowRewardLoss_CampaignGameOver("Popup_DoubleRainbowRewardLoss_CampaignGameOver");
const Named<Popup_DoubleRainbowRewardLoss_NeighbourhoodChallengeGameOver, Popup_DoubleRainbowRewardLoss_GameOver>
    namedDoubleRainbowRewardLoss_NeighbourhoodChallengeGameOver(
        "Popup_DoubleRainbowRewardLoss_NeighbourhoodChallengeGameOver");

void Popup_ChallengeLevelRewardLosing_GameOver::Setup(const GameOverPopupGeneralDefinitions& general,
                                                      GameOverPopupResumeCallbackDefinitions resume,
                                                      GameOverPopupGaveUpCallbackDefinitions gaveUp) {
    // The helper calls Popup_GameOver::Setup by its qualified name. An unqualified call would be
    // virtual and come back here without end.
    SetupThenTell<ChallengeLevelGameOverPopupResultEvent>(*this, general, resume, gaveUp);
}

void Popup_ChallengeLevelRewardLosing_LevelExitConfirm::Setup(const ConfirmPopupTexts& texts, Delegate<bool> onResult) {
    SetupThenTell<ChallengeLevelExitConfirmEvent>(*this, texts, std::move(onResult));
}

void Popup_DoubleRainbowRewardLoss_GameOver::Setup(const GameOverPopupGeneralDefinitions& general,
                                                   GameOverPopupResumeCallbackDefinitions resume,
                                                   GameOverPopupGaveUpCallbackDefinitions gaveUp) {
    // The capture copies the old callback before the assignment replaces it. The reset runs first,
    // so whatever the replay starts already finds the rainbow reset.
    gaveUp.OnReplay = {*this, [onReplay = gaveUp.OnReplay] {
                           ServiceLocator::Find<DoubleRainbowManager>().ResetDoubleRainbowAfterLevelRetry();
                           onReplay();
                       }};
    // Resuming and exiting pass through unchanged.
    Popup_GameOver::Setup(general, std::move(resume), std::move(gaveUp));
}
