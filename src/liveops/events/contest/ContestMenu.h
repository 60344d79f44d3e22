#pragma once

#include <optional>

#include "foundation/base/Hears.h"
#include "liveops/events/common/EventButton.h"
#include "liveops/events/common/EventScreen.h"
#include "liveops/events/common/Intro.h"

namespace Contest {

class ContestEventController;
class State_ContestLobby;

// How the player comes to a contest: by its introduction, by its button, and once the server has counted, by himself.
// Its screens are those of the contest's look: Popup_ContestIntro, Popup_ContestFinish and, for "Archery",
// State_ArcheryLobby, which is a kind of State_ContestLobby.
class ContestMenu : public Living {
  public:
    explicit ContestMenu(ContestEventController& contest);

    void OpenLobby();
    void OpenNextLevel();
    void TellEnd(MenuTurn turn = {});  // and lead to the final board

  private:
    void PlaceButton();
    void Enter();
    void PlayStory(MenuTurn turn);
    void OpenIntro(MenuTurn turn);
    void Begin();
    bool HasNews() const;
    bool IsEndDue() const;
    void OnServerAnswered() { hasServerAnswered = true; }
    void OnMenuInFront();

    ContestEventController& contest;
    const PersistentInt introsShown;
    bool isEndPutOff = false;        // by the player, who may come back by the button
    bool hasServerAnswered = false;  // since the main menu was last in front

    EventScreen<State_ContestLobby> lobby;
    std::optional<EventButton> button;
    Intro intro;
    MenuTask end;
    Hears<LiveOpsAnsweredEvent> serverAnswered{*this, &ContestMenu::OnServerAnswered};
    Hears<MainMenuInFrontEvent> menuInFront{*this, &ContestMenu::OnMenuInFront};
};

}  // namespace Contest
