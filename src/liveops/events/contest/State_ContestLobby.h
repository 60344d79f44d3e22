#pragma once

#include "liveops/events/common/EventBoard.h"
#include "liveops/events/contest/ContestEventController.h"
#include "runtime/interface/Control.h"
#include "shell/framework/GameState.h"
#include "ui/RemainedTimePresenter.h"

namespace Contest {

class ContestMenu;

// A contest's lobby. It shows the board, and a button for the next level. While the server counts, it shows how long
// that takes. After that it shows the final board, and the same button hands over the prizes.
class State_ContestLobby : public GameState {
  public:
    virtual void Setup(ContestEventController& newContest, ContestMenu& newMenu);
    virtual void OnSeen() {}  // called once nothing covers the lobby any more

    void OnPlayClick();
    void OnInfoClick();
    void Back() override;

    void Describe(Fields& field) override;

  protected:
    using Phase = ContestEventController::Phase;

    void Update() override;
    // Called when the lobby opens, and whenever the contest gets to another phase.
    virtual void ShowPhase(Phase phase);
    virtual void LoadBoard() { playersBoard->Load(); }
    // While the lobby is busy, the player can neither leave nor go on.
    void SetBusy(bool value);

    BoardPlaces Places(BoardPlaces (ContestEventController::*board)() const) const;

    Ptr<ContestEventController> contest;
    Ref<EventBoard> playersBoard;

  private:
    bool CanGoOn() const;

    Ptr<ContestMenu> menu;
    std::optional<Phase> shownPhase;
    bool isBusy = false;

    Ref<TextAdapter> titleText;
    Ref<RemainedTimePresenter> remainedTimePresenter;
    Ref<Node> boards;
    Ref<Node> calculating;  // shown instead of the boards while the server counts
    Ref<RemainedTimePresenter> calculatingRemainedTime;
    Ref<Button> playButton;
    Ref<TextAdapter> playText;
    Ref<Button> infoButton;
    Ref<Button> closeButton;
};

}  // namespace Contest
