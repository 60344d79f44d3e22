#pragma once

#include "ui/level/Popup_GameOver.h"
#include "ui/popups/Popup_ConfirmBox.h"

namespace SeasonPass {

// The popups of a lost or abandoned level while badges are at stake. They tell what the player chose.

class Popup_SeasonPassRewardLoss_LevelExitConfirm : public Popup_ConfirmBox {
  public:
    void Setup(const ConfirmPopupTexts& texts, Delegate<bool> onResult);
};

class Popup_SeasonPassRewardLoss_GameOver : public Popup_GameOver {
  public:
    void Setup(const GameOverPopupGeneralDefinitions& general, GameOverPopupResumeCallbackDefinitions resume,
               GameOverPopupGaveUpCallbackDefinitions gaveUp) override;
};
class Popup_SeasonPassRewardLoss_CampaignGameOver : public Popup_SeasonPassRewardLoss_GameOver {};
class Popup_SeasonPassRewardLoss_NeighbourhoodChallengeGameOver : public Popup_SeasonPassRewardLoss_GameOver {};

}  // namespace SeasonPass
