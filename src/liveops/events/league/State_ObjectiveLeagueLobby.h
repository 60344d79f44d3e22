#pragma once

#include "liveops/events/common/EventBoard.h"
#include "liveops/events/league/LeagueGroupRewards.h"
#include "liveops/events/league/PlayerLeagueView.h"
#include "shell/framework/GameState.h"
#include "ui/RemainedTimePresenter.h"
#include "ui/tutorial/ExternalTutorialManager.h"

namespace ObjectiveLeague {

// The league's lobby, with the board on which the player competes. While the server counts, it shows how long that
// takes. After that, the player gets his box here.
class State_ObjectiveLeagueLobby : public GameState {
  public:
    void Setup(ObjectiveLeagueEventController& newLeague);
    void ShowTutorial();  // once it can be seen

    void OnPlayClick();
    void OnClaimClick();
    void OnInfoClick();
    void OnLeagueInfoClick();
    void Back() override;

    ScreenPlace ReportedAs() const override;
    void Describe(Fields& field) override;

  protected:
    void Update() override;

  private:
    enum class Phase {
        Playing,
        Counting,   // the server ranks the players
        Claimable,  // the final board is loaded
        Over,       // the final board is not loaded yet, or all is handed over
    };
    Phase CurrentPhase() const;
    void Refresh();
    void LoadBoard(const Delegate<ServerRequestingResult>& onDone);
    void CompleteRow(EventBoardRow& row, const BoardPlace& place) const;
    void OpenFinishPopup();

    Ptr<ObjectiveLeagueEventController> league;
    std::optional<Phase> shownPhase;
    bool isClaimed = false;  // the player is being shown what he got
    std::optional<ExternalTutorialManager> tutorial;

    Ref<PlayerLeagueView> leagueView;
    Ref<TextAdapter> score;
    Ref<EventBoard> leaderboard;
    Ref<RemainedTimePresenter> remainedTime;
    Ref<Node> calculatingBoard;
    Ref<RemainedTimePresenter> calculatingRemainedTime;
    Ref<Node> finished;  // says that the final places are known
    Ref<Node> playButton;
    Ref<Node> claimButton;
    Ref<Node> finishButton;  // for a player who gets no box
    Ref<Node> closeButton;
    Ref<LeagueGroupRewards> groupRewards;
};

}  // namespace ObjectiveLeague
