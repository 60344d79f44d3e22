#include "liveops/events/contest/State_TeamBoxLobby.h"

#include "kit/ValueType.h"
#include "runtime/interface/Image.h"

namespace Contest {

const Named<State_TeamBoxLobby, GameState> named("State_TeamBoxLobby");

void State_TeamBoxLobby::Setup(ContestEventController& newContest, ContestMenu& newMenu) {
    State_ContestLobby::Setup(newContest, newMenu);
    teamsBoard->Setup({.places = {*this, [this] { return Places(&ContestEventController::Teams); }},
                       .load = {*contest, &ContestEventController::LoadBoards},
                       .prizeOf = {*contest, &ContestEventController::PrizeOfTeam}});
}

// The tutorial starts anew with each event, even for players who know it from the last one.
void State_TeamBoxLobby::OnSeen() {
    if (contest->GetPhase() != Phase::Running) return;
    tutorials = std::make_unique<ExternalTutorialManager>(tutorial);
    const PersistentBool isReset(contest->Stored().key + "_Is_Tutorial_Reseted");
    if (!isReset.Get()) {
        isReset.Set(true);
        tutorials->ResetTutorialsShowState();
    }
    tutorials->TryStartTutorials();
}

void State_TeamBoxLobby::ShowPhase(Phase phase) {
    State_ContestLobby::ShowPhase(phase);
    for (const Ref<Button>& tab : {playersTab, teamsTab}) tab->SetInteractable(phase != Phase::Calculating);
    ShowTab();
}

// Both boards are loaded together, so there is something to show while the server is asked again.
void State_TeamBoxLobby::OpenTab(bool showTeams) {
    if (areTeamsShown == showTeams) return;
    areTeamsShown = showTeams;
    ShowTab();
    ShownBoard().Show();
    ShownBoard().Load();
}

// While badges can still be won, players without any are told so instead of seeing the teams.
void State_TeamBoxLobby::ShowTab() {
    const bool isTeamsBoardThere = areTeamsShown && (HasBadges() || contest->GetPhase() == Phase::Ended);
    playersBoard->SetVisible(!areTeamsShown);
    teamsBoard->SetVisible(isTeamsBoardThere);
    noBadgesMessage->SetActive(areTeamsShown && !isTeamsBoardThere);
    playersTab->GetNode().Get<Image>()->SetSprite(areTeamsShown ? otherTabSprite : shownTabSprite);
    teamsTab->GetNode().Get<Image>()->SetSprite(areTeamsShown ? shownTabSprite : otherTabSprite);
}

// Badges from other phones are only known from the board.
bool State_TeamBoxLobby::HasBadges() const {
    const std::optional<BoardPlace> mine = contest->Players().mine;
    return contest->Badges() > 0 || (mine && mine->score > 0);
}

void State_TeamBoxLobby::Describe(Fields& field) {
    State_ContestLobby::Describe(field);
    field("teamsBoard", teamsBoard);
    field("noBadgesMessage", noBadgesMessage);
    field("playersTab", playersTab);
    field("teamsTab", teamsTab);
    field("shownTabSprite", shownTabSprite);
    field("otherTabSprite", otherTabSprite);
    field("tutorial", tutorial);
    field.Call("OnPlayersClick", &State_TeamBoxLobby::OnPlayersClick);
    field.Call("OnTeamsClick", &State_TeamBoxLobby::OnTeamsClick);
}

}  // namespace Contest
