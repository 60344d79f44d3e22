#pragma once

#include "liveops/events/common/EventBoard.h"
#include "liveops/events/contest/ContestEventController.h"
#include "runtime/interface/Control.h"
#include "shell/framework/GameState.h"
#include "ui/RemainedTimePresenter.h"

namespace Contest {

class ContestMenu;

// A contest's own screen: who is how far, and the way to the next level. While the server counts, it says how long that
// takes; then it shows the final board, and the way to the next level is that to the prizes.
class State_ContestLobby : public GameState {
  public:
    virtual void Setup(ContestEventController& newContest, ContestMenu& newMenu);
    virtual void OnSeen() {}  // once nothing covers it any more

    void OnPlayClick();
    void OnInfoClick();
    void Back() override;

    void Describe(Fields& field) override;

  protected:
    using Phase = ContestEventController::Phase;

    void Update() override;
    // The contest has come further, or the lobby was opened.
    virtual void ShowPhase(Phase phase);
    virtual void LoadBoard() { playersBoard->Load(); }
    // Meanwhile the player may not leave or go on.
    void SetBusy(bool value);

    BoardPlaces Places(BoardPlaces (ContestEventController::*board)() const) const;

    Ptr<ContestEventController> contest;
    Ref<EventBoard> playersBoard;

  private:
    bool CanGoOn() const;

    Ptr<ContestMenu> menu;
    std::optional<Phase> shown;
    bool isBusy = false;

    Ref<TextAdapter> titleText;
    Ref<RemainedTimePresenter> remainedTimePresenter;
    Ref<Node> boards;
    Ref<Node> calculating;  // in their place
    Ref<RemainedTimePresenter> calculatingRemainedTime;
    Ref<Button> playButton;
    Ref<TextAdapter> playText;
    Ref<Button> infoButton;
    Ref<Button> closeButton;
};

}  // namespace Contest
