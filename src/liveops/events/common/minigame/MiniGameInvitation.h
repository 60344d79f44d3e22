#pragma once

#include "liveops/core/BrisquelEventMetaData.h"
#include "shell/framework/GameState.h"
#include "ui/RemainedTimePresenter.h"
#include "ui/menu/MenuTask.h"

// Invites the player into a puzzle's lobby: when the event begins, and again when its time is over and he has pins or
// pickaxes left. The popup stays open until the lobby is there.
class Popup_MiniGameInvitation : public GameState {
  public:
    void Setup(const BrisquelEventMetaData& event, Delegate<> newOnConfirm);
    void Setup(Question<TimeSpan> remainedTime, Delegate<> newOnConfirm);
    void OnConfirmClick() { onConfirm(); }

    void Describe(Fields& field) override;

  private:
    Delegate<> onConfirm;
    Ref<RemainedTimePresenter> remainedTimePresenter;  // only in popups for an event that still runs
};

// Opens this popup by itself whenever the main menu opens and `isDue` is true. The menu's other tasks only wait as long
// as the popup is open.
//
//     LastChance lastChance{MainMenuTasksPriorities::GnomeTreasureTask, "liveops/treasuredig/Popup_LastChance", data,
//                           {*this, &Dig::IsLastChance}, {*this, &Dig::OpenLobby}};
class LastChance : public Living {
  public:
    // `openLobby` has to pass the turn on to the lobby: EventScreen::Open(turn).
    LastChance(int priority, std::string look, const BrisquelEventMetaData& event, Question<bool> isDue,
               Delegate<MenuTurn> openLobby);

  private:
    void Show(MenuTurn turn);

    const std::string look;
    const BrisquelEventMetaData& event;
    const Delegate<MenuTurn> openLobby;
    const MenuTask task;
};
