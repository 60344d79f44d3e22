#pragma once

#include "liveops/events/pursuit/LobbyViewable.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"

namespace MissionPursuit {

// Invites the player to the lobby.
class Popup_MissionPursuitIntro : public GameState {
  public:
    void Setup(Delegate<> newOpenLobby) { openLobby = std::move(newOpenLobby); }
    void OnOpenLobbyClick();

    void Describe(Fields& field) override;

  private:
    Delegate<> openLobby;
};

// Explains how the pursuit is played.
class Popup_MissionPursuitInfo : public GameState {};

// Shows what the player has got without doing a mission.
class Popup_MissionPursuitPassiveTasksResult : public GameState {
  public:
    void Setup(Income income);

    void Describe(Fields& field) override;

  private:
    Ref<Node> badges;
    Ref<TextAdapter> badgesText;
    Ref<Node> dices;
    Ref<TextAdapter> dicesText;
};

}  // namespace MissionPursuit
