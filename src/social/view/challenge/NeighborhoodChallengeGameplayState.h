#pragma once

#include "board/view/screen/EventLevel.h"

// The screen of the challenge's levels. Each costs a ticket.
class NeighborhoodChallengeGameplayState : public EventLevel {
  public:
    // With the level that is chosen now. If the challenge is over, the player comes to the lobby instead.
    static void Open();

    void HandleRewardDoubling(int) override {}

  protected:
    std::unique_ptr<LifeConsumer> CreateLifeConsumer() override;
    void PreSetup(BoardConfig&, int) override;
    std::string ExitMessage() const override;
    void GoBack() override;
    void OnAborted() override;
    void OnWinBegun(int leastScore) override;
    void OpenWinPopup(int score, Delegate<> onLeft) override;
    Ptr<Popup_GameOver> OpenGameOverPopup() override;
    int TriesLeft() const override;
    void ReloadLevel() override { Open(); }
    std::string LevelType() const override { return "Neighbour"; }
};
