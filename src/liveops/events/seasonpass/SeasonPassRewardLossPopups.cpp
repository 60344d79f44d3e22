/*
 * Makes the popups for leaving or losing a level known by name, and passes their setup on to a
 * helper together with the event that tells the player's choice. The exit popup and the game over
 * popups use different events, so listeners can tell the two situations apart.
 */
#include "liveops/events/seasonpass/SeasonPassRewardLossPopups.h"

#include "kit/Type.h"
#include "liveops/events/seasonpass/Events.h"
#include "ui/level/RewardLossPopups.h"

namespace SeasonPass {

const Named<Popup_SeasonPassRewardLoss_LevelExitConfirm, Popup_ConfirmBox> namedLevelExitConfirm(
    "Popup_SeasonPassRewardLoss_LevelExitConfirm");
const Named<Popup_SeasonPassRewardLoss_GameOver, Popup_GameOver> namedGameOver("Popup_SeasonPassRewardLoss_GameOver");
// The campaign and neighbourhood variants name the season's game over popup as their base and
// inherit its Setup, so they tell the same event as it does.
const Named<Popup_SeasonPassRewardLoss_CampaignGameOver, Popup_SeasonPassRewardLoss_GameOver> namedCampaignGameOver(
    "Popup_SeasonPassRewardLoss_CampaignGameOver");
const Named<Popup_SeasonPassRewardLoss_NeighbourhoodChallengeGameOver, Popup_SeasonPassRewardLoss_GameOver>
    namedNeighbourhoodChallengeGameOver("Popup_SeasonPassRewardLoss_NeighbourhoodChallengeGameOver");

void Popup_SeasonPassRewardLoss_LevelExitConfirm::Setup(const ConfirmPopupTexts& texts, Delegate<bool> onResult) {
    SetupThenTell<SeasonPassLevelExitConfirmEvent>(*this, texts, std::move(onResult));
}

void Popup_SeasonPassRewardLoss_GameOver::Setup(const GameOverPopupGeneralDefinitions& general,
                                                GameOverPopupResumeCallbackDefinitions resume,
                                                GameOverPopupGaveUpCallbackDefinitions gaveUp) {
    SetupThenTell<SeasonPassGameOverPopupResultEvent>(*this, general, resume, gaveUp);
}

}  // namespace SeasonPass
