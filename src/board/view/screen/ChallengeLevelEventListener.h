#pragma once

#include "board/view/screen/RewardLossWarning.h"
#include "economy/Reward.h"
#include "ui/level/Popup_WinBase.h"

class BoardConfig;

// Accompanies a level that is played as a challenge. The player has one chance, and a loss costs him the rewards.
class ChallengeLevelEventListener : public Living {
  public:
    explicit ChallengeLevelEventListener(BoardConfig& boardConfig) : boardConfig(boardConfig) {}

    void GiveRewards();  // call this within the write that stores the win; the win popup shows them later

  private:
    void StartChallenge();
    bool IsStarted() const { return challengeStarted; }
    void OnWinSetup(const PopupWinSetupEvent& win);

    BoardConfig& boardConfig;
    bool challengeStarted = false;
    RewardLossWarning warning{{.priority = RewardLossWarningsPriorities::ChallengeLevel,
                               .atStake = {*this, &ChallengeLevelEventListener::IsStarted},
                               .look = "Moldes/UI/ChallengeLevelRewardLoss"}};
    RewardList rewards;  // that were given
    Hears<LevelStartResourceConsumingEvent> firstMove{*this, &ChallengeLevelEventListener::StartChallenge};
    Hears<PopupWinSetupEvent> winSetup{*this, &ChallengeLevelEventListener::OnWinSetup};
};
