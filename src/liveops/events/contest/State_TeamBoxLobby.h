#pragma once

#include "liveops/events/contest/State_ContestLobby.h"
#include "ui/tutorial/ExternalTutorialManager.h"

namespace Contest {

// The team contest's lobby. It has two boards, each on a tab: one of the players, and one of their teams.
class State_TeamBoxLobby : public State_ContestLobby {
  public:
    void Setup(ContestEventController& newContest, ContestMenu& newMenu) override;
    void OnSeen() override;

    void OnPlayersClick() { OpenTab(false); }
    void OnTeamsClick() { OpenTab(true); }

    void Describe(Fields& field) override;

  private:
    void ShowPhase(Phase phase) override;
    void LoadBoard() override { ShownBoard().Load(); }
    void OpenTab(bool showTeams);
    void ShowTab();
    EventBoard& ShownBoard() { return areTeamsShown ? *teamsBoard : *playersBoard; }
    bool HasBadges() const;

    bool areTeamsShown = false;
    Ref<EventBoard> teamsBoard;
    Ref<Node> noBadgesMessage;  // shown instead of the teams' board
    Ref<Button> playersTab;
    Ref<Button> teamsTab;
    std::string shownTabSprite;
    std::string otherTabSprite;

    ExternalTutorialSettings tutorial;
    std::unique_ptr<ExternalTutorialManager> tutorials;
};

}  // namespace Contest
