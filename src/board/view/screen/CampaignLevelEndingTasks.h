#pragma once

#include "board/view/screen/LevelEndingTask.h"
#include "foundation/base/EventManager.h"

class GameplayController;

// Opens the win popup, and completes when the player leaves it.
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

class PiggyBankRewardCollectingTask : public LevelEndingTask {
  public:
    explicit PiggyBankRewardCollectingTask(int score) : score(score) {}

  protected:
    void ExecuteLevelEndingTask(Delegate<> onComplete) override;

  private:
    int score;
};
