#pragma once

#include <optional>

#include "foundation/base/Hears.h"
#include "liveops/events/common/EventButton.h"
#include "liveops/events/common/EventScreen.h"
#include "liveops/events/common/Intro.h"

namespace Contest {

class ContestEventController;
class State_ContestLobby;

// How the player gets to a contest: through its introduction, through its button, and automatically once the server has
// counted. The screens belong to the contest's look: Popup_ContestIntro, Popup_ContestFinish and, for "Archery",
// State_ArcheryLobby, which is a kind of State_ContestLobby.
class ContestMenu : public Living {
  public:
    explicit ContestMenu(ContestEventController& contest);

    void OpenLobby();
    void OpenNextLevel();
    void AnnounceEnd(MenuTurn turn = {});  // and leads to the final board

  private:
    void PlaceButton();
    void Enter();
    void PlayStory(MenuTurn turn);
    void OpenIntro(MenuTurn turn);
    void Begin(GameState& introduction);
    bool HasNews() const;
    bool IsEndDue() const;
    void OnServerAnswered() { hasServerAnswered = true; }
    void OnMenuInFront();

    ContestEventController& contest;
    const PersistentInt introsShown;
    bool isEndPutOff = false;        // by the player, who can still use the button
    bool hasServerAnswered = false;  // since the main menu was last in front

    EventScreen<State_ContestLobby> lobby;
    std::optional<EventButton> button;
    Intro intro;
    MenuTask end;
    Hears<LiveOpsAnsweredEvent> serverAnswered{*this, &ContestMenu::OnServerAnswered};
    Hears<MainMenuInFrontEvent> menuInFront{*this, &ContestMenu::OnMenuInFront};
};

}  // namespace Contest
