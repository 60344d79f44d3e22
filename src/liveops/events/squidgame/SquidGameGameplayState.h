#pragma once

#include "board/view/screen/EventLevel.h"
#include "economy/Events.h"
#include "liveops/events/squidgame/SquidGameEventController.h"

namespace SquidGame {

// The screen of survival's levels. A win brings the next board, but no coins unless the player has them doubled.
class SquidGameGameplayState : public EventLevel {
  public:
    bool Setup(SquidGameEventController& newSurvival, const SquidGameBoard& newBoard, BoardConfig& config);
    int WinsAtStake() const;  // in this step, while its time runs
    bool PaysCoins() const override { return false; }

  protected:
    void Update() override;
    void GoBack() override;
    void OnWinBegun(int) override { CountWin(); }
    void OnLost() override;
    Ptr<Popup_GameOver> OpenGameOverPopup() override;
    void OnResumeSucceed() override;
    void OpenWinPopup(int score, Delegate<> onLeft) override;

  private:
    void OnLifeConsumed();
    void CountWin();

    Ptr<SquidGameEventController> survival;
    SquidGameBoard board;
    bool isWon = false;
    bool isTooLate = false;
    Hears<LifeConsumedEvent> lifeConsumed{*this, &SquidGameGameplayState::OnLifeConsumed};
};

}  // namespace SquidGame
