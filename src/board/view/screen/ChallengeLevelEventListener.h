#pragma once

#include "board/view/screen/RewardLossWarning.h"
#include "economy/Reward.h"
#include "ui/level/Popup_WinBase.h"

class BoardConfig;

// Accompanies a level that is played as a challenge: that can be done once, and a loss costs its rewards.
class ChallengeLevelEventListener : public Living {
  public:
    explicit ChallengeLevelEventListener(BoardConfig& boardConfig) : boardConfig(boardConfig) {}

  private:
    void StartChallenge();
    bool IsStarted() const { return challengeStarted; }
    void OnWinSetup(const PopupWinSetupEvent& win);

    BoardConfig& boardConfig;
    bool challengeStarted = false;
    RewardLossWarning warning{{.priority = RewardLossWarningsPriorities::ChallengeLevel,
                               .atStake = {*this, &ChallengeLevelEventListener::IsStarted},
                               .look = "Moldes/UI/ChallengeLevelRewardLoss"}};
    RewardList shownRewards;  // for as long as the win popup shows them
    Hears<LevelStartResourceConsumingEvent> firstMove{*this, &ChallengeLevelEventListener::StartChallenge};
    Hears<PopupWinSetupEvent> winSetup{*this, &ChallengeLevelEventListener::OnWinSetup};
};
