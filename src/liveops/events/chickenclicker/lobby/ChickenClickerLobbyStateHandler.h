#pragma once

#include "liveops/events/common/EventButton.h"
#include "liveops/events/common/EventScreen.h"
#include "liveops/events/common/Intro.h"
#include "liveops/events/common/minigame/MiniGameInvitation.h"
#include "ui/menu/MainMenuTasksPriorities.h"
#include "ui/popups/Popup_WaitBox.h"

namespace ChickenClicker {

class ChickenClickerEventController;
class Popup_ChickenClickerEvaluationResult;
class State_ChickenClickerLobby;

// Leads from the main menu to the event's lobby, and opens the popups that wait for the player there.
class ChickenClickerLobbyStateHandler : public Living {
    using Handler = ChickenClickerLobbyStateHandler;

  public:
    explicit ChickenClickerLobbyStateHandler(ChickenClickerEventController& event);

    void OpenLobby();                              // once the time is known; if it cannot be, the player is told
    Ptr<State_ChickenClickerLobby> Shown() const;  // while it is open

  private:
    void OnTimeAsked(bool isKnown);
    void SetUpLobby(State_ChickenClickerLobby& opened);
    void OpenWaitingPopups();  // once the lobby can be seen
    void ShowPassiveEggs(std::int64_t eggs);
    void ShowIntro(MenuTurn turn);

    ChickenClickerEventController& event;
    WaitingScreenController waiting;
    bool isAsking = false;
    Ref<Popup_MiniGameInvitation> invitation;
    EventScreen<State_ChickenClickerLobby> lobby{"liveops/chickenclicker/State_ChickenClickerLobby",
                                                 {*this, &Handler::SetUpLobby},
                                                 {*this, &Handler::OpenWaitingPopups}};
    Connection passiveEggs;       // while the lobby is open
    std::int64_t unseenEggs = 0;  // of the farms, until the lobby can be seen
    Ref<Popup_ChickenClickerEvaluationResult> passiveEggsPopup;
    EventButton button;
    Intro intro;
};

}  // namespace ChickenClicker
