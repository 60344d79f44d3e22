#pragma once

#include <optional>

#include "liveops/events/common/EventButton.h"
#include "liveops/events/common/EventScreen.h"
#include "liveops/events/common/Intro.h"
#include "ui/menu/MainMenuTasksPriorities.h"

namespace ObjectiveLeague {

class ObjectiveLeagueEventController;
class Popup_ObjectiveLeagueIntro;
class State_ObjectiveLeagueLobby;

// How the player gets to his league: through its button, through its first story, and automatically once he can join.
class LeagueMenu : public Living {
  public:
    explicit LeagueMenu(ObjectiveLeagueEventController& league);

    // Opens the lobby. A player who has not joined yet is shown what it takes to join instead.
    void OpenEventPopup(const MenuTurn& turn = {});
    void Join();  // called by the introduction, which closes when the lobby opens

  private:
    void PlaceButton();
    void PlayStory(MenuTurn turn);
    bool IsJoiningDue() const;
    void OpenIntro(MenuTurn turn);
    void OnJoined();
    bool HasNews() const;

    ObjectiveLeagueEventController& league;
    Ref<Popup_ObjectiveLeagueIntro> introPopup;
    EventScreen<State_ObjectiveLeagueLobby> lobby;
    std::optional<EventButton> button;
    Intro story;
    MenuTask joining{MainMenuTasksPriorities::ObjectiveLeagueIntroTask,
                     {*this, &LeagueMenu::IsJoiningDue},
                     {*this, &LeagueMenu::OpenIntro}};
    Hears<LiveOpsAnsweredEvent> serverAnswered{*this, &LeagueMenu::PlaceButton};
    Hears<MainMenuInFrontEvent> menuInFront{*this, &LeagueMenu::PlaceButton};
};

}  // namespace ObjectiveLeague
