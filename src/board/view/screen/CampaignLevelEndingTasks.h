#pragma once

#include "board/view/screen/LevelEndingTask.h"
#include "foundation/base/EventManager.h"

class BoardConfig;
class GameplayController;

// Goes on when the player leaves the popup.
class CampaignOpenWinPopupTask : public LevelEndingTask {
  public:
    CampaignOpenWinPopupTask(GameplayController& gameplayController, int score)
        : gameplayController(gameplayController), score(score) {}

  protected:
    void ExecuteLevelEndingTask(Delegate<> onComplete) override;

  private:
    GameplayController& gameplayController;
    int score;
};

// Grants what a challenge brings; the win popup shows it.
class ChallengeLevelRewardingEndingTask : public LevelEndingTask {
  public:
    explicit ChallengeLevelRewardingEndingTask(const BoardConfig& boardConfig) : boardConfig(boardConfig) {}

  protected:
    void ExecuteLevelEndingTask(Delegate<> onComplete) override;

  private:
    const BoardConfig& boardConfig;
};

class PiggyBankRewardCollectingTask : public LevelEndingTask {
  public:
    explicit PiggyBankRewardCollectingTask(int score) : score(score) {}

  protected:
    void ExecuteLevelEndingTask(Delegate<> onComplete) override;

  private:
    int score;
};
