#pragma once

#include "board/engine/Events.h"
#include "board/view/screen/RewardLossWarning.h"
#include "economy/Reward.h"
#include "foundation/base/Hears.h"
#include "ui/level/Popup_WinBase.h"

class BoardConfig;
class GameplayState;

// Accompanies a level that is played as a challenge: that can be done once, and a loss costs its rewards.
class ChallengeLevelEventListener : public Living {
  public:
    ChallengeLevelEventListener(BoardConfig& boardConfig, GameplayState& gameplayState);

  private:
    void StartChallenge();
    void OnWinSetup(const PopupWinSetupEvent& win);

    BoardConfig& boardConfig;
    GameplayState& gameplayState;
    bool challengeStarted = false;
    RewardLossWarning warning;
    RewardList shownRewards;  // for as long as the win popup shows them
    Hears<LevelStartResourceConsumingEvent> firstMove{*this, &ChallengeLevelEventListener::StartChallenge};
    Hears<PopupWinSetupEvent> winSetup{*this, &ChallengeLevelEventListener::OnWinSetup};
};
