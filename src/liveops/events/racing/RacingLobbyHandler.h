#pragma once

#include "liveops/events/common/EventScreen.h"
#include "ui/menu/MainMenuTasksPriorities.h"
#include "ui/popups/Popup_WaitBox.h"

namespace Racing {

class RacingEventController;
class State_RacingLobby;

// Opens the lobby, for everything that leads there: the menu's button, popups and level information.
class RacingLobbyHandler : public Living {
  public:
    explicit RacingLobbyHandler(RacingEventController& race);

    // Shows how the race stands. Without a connection, the lobby says that it waits for one.
    void OpenLobby(const MenuTurn& turn = {}) { Open(false, turn); }
    // Opens the lobby to look for opponents, and then to start the next stage. Does nothing without a connection.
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
