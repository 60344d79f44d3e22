#pragma once

#include "liveops/events/common/EventScreen.h"
#include "ui/menu/MainMenuTasksPriorities.h"
#include "ui/popups/Popup_WaitBox.h"

namespace Racing {

class RacingEventController;
class State_RacingLobby;

// The way into the lobby, for all who lead there: the menu's button, popups and level information.
class RacingLobbyHandler : public Living {
  public:
    explicit RacingLobbyHandler(RacingEventController& race);

    // How the race stands. Without a connection the lobby says that it waits for one.
    void OpenLobby(const MenuTurn& turn = {}) { Open(false, turn); }
    // There the search for opponents begins, and then the next stage. Nothing opens without a connection.
    void OpenMatchMaking() { Open(true, {}); }

  private:
    void Open(bool withMatchMaking, const MenuTurn& turn);
    void SetUp(State_RacingLobby& lobby);
    bool IsDue() const;

    RacingEventController& race;
    bool needsMatchMaking = false;  // the lobby that is about to open
    WaitingScreenController waiting;
    EventScreen<State_RacingLobby> screen;
    MenuTask afterWin{MainMenuTasksPriorities::RacingMainMenuStageLosePopupTask,
                      {*this, &RacingLobbyHandler::IsDue},
                      {*this, &RacingLobbyHandler::OpenLobby}};
};

}  // namespace Racing
