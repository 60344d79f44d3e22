#pragma once

#include "board/view/screen/GameplayState.h"

class ChallengeLevelEventListener;

// The screen of the numbered levels.
class CampaignGameplayState : public GameplayState {
  public:
    CampaignGameplayState();
    ~CampaignGameplayState() override;

    bool IsChallengeLevel() const { return challengeLevelEventListener != nullptr; }
    void HandleRewardDoubling(int addedScore) override;

  protected:
    std::unique_ptr<LifeConsumer> CreateLifeConsumer() override;
    void PreSetup(BoardConfig& levelConfig, int levelIndex) override;
    void PostSetup(GameplayController& controller, BoardConfig& levelConfig, int levelIndex) override;
    void OnAborted() override;
    void OnWinBegun(int leastScore) override;
    void HandleInternalPreGameEnding(LevelResult result, Ptr<StopConditinon> losingCause, int score) override;
    void ReloadLevel() override;
    std::string LevelType() const override { return "Campaign"; }

  private:
    void HandleWin(int score);
    void OpenGameOver(Ptr<StopConditinon> losingCause);
    void OpenState_Map();

    std::unique_ptr<ChallengeLevelEventListener> challengeLevelEventListener;  // while it is played as a challenge
};
