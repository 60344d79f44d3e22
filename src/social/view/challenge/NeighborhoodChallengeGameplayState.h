#pragma once

#include "board/view/screen/GameplayState.h"

// The screen of the challenge's levels. They cost a ticket, and all ways out lead to the lobby.
class NeighborhoodChallengeGameplayState : public GameplayState {
  public:
    static void Open();  // with the level that is chosen now

    void HandleRewardDoubling(int) override {}

  protected:
    std::unique_ptr<LifeConsumer> CreateLifeConsumer() override;
    void PreSetup(BoardConfig&, int) override;
    void PostSetup(GameplayController&, BoardConfig&, int) override {}
    void OnFinishGameClick() override;
    void HandleInternalPreGameEnding(LevelResult result, Ptr<StopConditinon> losingCause, int score) override;
    void ReloadLevel() override { Open(); }
    std::string LevelType() const override { return "Neighbour"; }

  private:
    void HandleLevelWining(int score);
    void OpenGameOver(Ptr<StopConditinon> losingCause);
    void AbortLevel();
};
