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

// How the player comes to his league: by its button, by the story that begins it, and by himself once he can join.
class LeagueMenu : public Living {
  public:
    explicit LeagueMenu(ObjectiveLeagueEventController& league);

    // The lobby; for who has not joined yet, what that takes.
    void OpenEventPopup(const MenuTurn& turn = {});
    void Join();  // from the introduction, which gives way to the lobby

  private:
    void PlaceButton();
    void PlayStory(MenuTurn turn);
    bool IsJoiningDue() const;
    void OpenIntro(MenuTurn turn);
    void OnJoined();
    bool HasNews() const;

    ObjectiveLeagueEventController& league;
    Ref<Popup_ObjectiveLeagueIntro> opened;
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
