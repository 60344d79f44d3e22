#pragma once

#include "liveops/events/common/EventButton.h"
#include "liveops/events/common/EventScreen.h"
#include "liveops/events/seasonpass/SeasonPassStepHandler.h"
#include "ui/tutorial/ExternalTutorialManager.h"

namespace SeasonPass {

class SeasonPassEventController;
class State_SeasonPassLobby;

// Opens the season's own screen, and starts what goes with it: tutorials, the message about the lottery.
class SeasonPassLobbyHandler : public Living {
  public:
    explicit SeasonPassLobbyHandler(SeasonPassEventController& season);

    void OpenLobby();  // shows the season's end instead, if that is due
    void OpenLobbyAndPointToStep(SeasonPassStepLocation location);
    Ptr<State_SeasonPassLobby> Shown() const;
    void PlaceMainMenuButton();
    void RemoveMainMenuButton() { button.reset(); }
    void OpenSocials() const;

  private:
    void SetUp(State_SeasonPassLobby& screen);
    void OnSeen();
    bool HasNews() const;

    SeasonPassEventController& season;
    EventScreen<State_SeasonPassLobby> screen;
    ExternalTutorialManager tutorial;
    std::optional<EventButton> button;
};

}  // namespace SeasonPass
