#pragma once

#include "board/view/screen/RewardLossWarning.h"
#include "economy/Reward.h"
#include "foundation/base/EventManager.h"

class BoardConfig;
class GameplayState;

// Accompanies a level that is played as a challenge: that can be done once, and a loss costs its rewards.
class ChallengeLevelEventListener : public EventListener {
  public:
    ChallengeLevelEventListener(BoardConfig& boardConfig, GameplayState& gameplayState);

    void OnEvent(const GameEvent& event, Ptr<Living> sender) override;

  private:
    void StartChallenge();

    BoardConfig& boardConfig;
    GameplayState& gameplayState;
    bool challengeStarted = false;
    RewardLossWarning warning;
    RewardList shownRewards;  // for as long as the win popup shows them
};
