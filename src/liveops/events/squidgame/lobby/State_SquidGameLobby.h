#pragma once

#include "liveops/events/common/LobbyHud.h"
#include "liveops/events/squidgame/lobby/SquidGameCourse.h"
#include "liveops/events/squidgame/lobby/SquidGameLobbyPanels.h"

namespace SquidGame {

// Survival's lobby: the pond with the player on it, the players left, the pot, and a panel for what he can do now.
class State_SquidGameLobby : public GameState {
  public:
    void Setup(SquidGameEventController& newSurvival);  // right after it was opened

    void OnPlayClick();
    void OnInfoClick() { survival->Screens().OpenInfo(); }
    void OnGrandPrizeClick() { survival->Screens().OpenGrandPrize(); }
    void OnParticipantsClick() { survival->Screens().OpenParticipants(); }
    void Back() override;  // to the map

    void Describe(Fields& field) override;

  protected:
    void Start() override;
    void LateUpdate() override;

  private:
    void MarkDirty() { dirty = true; }
    void UpdateView();
    void ShowPlayer(PlayerStatus status);
    Routine UpdateEachSecond();

    Ptr<SquidGameEventController> survival;
    Connection changed;
    bool dirty = false;

    Ref<LobbyHud> lobbyHud;
    Ref<SquidGameCourse> course;
    Ref<Node> panel;
    std::vector<Ref<SquidGameLobbyPanel>> panels;
    Ref<RemainedTimePresenter> remainedTime;
    Ref<TextAdapter> playerNumberText;
    Ref<TextAdapter> participantsText;
    Ref<Node> participantsLoading;
    Ref<TextAdapter> grandPrizeText;
    std::vector<Ref<Node>> grandPrizeIcons;  // one for each step
    std::vector<Ref<Node>> votes;            // the player's own
    Ref<Node> playButton;
};

}  // namespace SquidGame
