#pragma once

#include "liveops/core/BrisquelEventMetaData.h"
#include "shell/framework/GameState.h"
#include "ui/RemainedTimePresenter.h"
#include "ui/menu/MenuTask.h"

// Invites the player into a puzzle's lobby: when it begins, and once more when its time is over and he has something
// left. It stays open until the lobby is there.
class Popup_MiniGameInvitation : public GameState {
  public:
    void Setup(const BrisquelEventMetaData& event, Delegate<> newOnConfirm);
    void Setup(Question<TimeSpan> remainedTime, Delegate<> newOnConfirm);
    void OnConfirmClick() { onConfirm(); }

    void Describe(Fields& field) override;

  private:
    Delegate<> onConfirm;
    Ref<RemainedTimePresenter> remainedTimePresenter;  // of an event that still runs
};

// Opens such a popup by itself whenever the main menu opens and it is due. The menu's other tasks wait only for as long
// as it is open.
//
//     LastChance lastChance{MainMenuTasksPriorities::GnomeTreasureTask, "liveops/treasuredig/Popup_LastChance", data,
//                           {*this, &Dig::IsLastChance}, {*this, &Dig::OpenLobby}};
class LastChance : public Living {
  public:
    // A puzzle's lobby takes the turn over: EventScreen::Open(turn).
    LastChance(int priority, std::string look, const BrisquelEventMetaData& event, Question<bool> isDue,
               Delegate<MenuTurn> openLobby);

  private:
    void Show(MenuTurn turn);

    const std::string look;
    const BrisquelEventMetaData& event;
    const Delegate<MenuTurn> openLobby;
    const MenuTask task;
};
