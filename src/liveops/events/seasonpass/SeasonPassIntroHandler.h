#pragma once

#include "liveops/events/seasonpass/SeasonPassLobbyHandler.h"
#include "ui/menu/MenuTask.h"

namespace SeasonPass {

// Introduces the season once: with a story on the map, if it has one, and a popup that leads to the lobby.
class SeasonPassIntroHandler : public Living {
  public:
    SeasonPassIntroHandler(const SeasonPassEventMetaData& data, const SeasonPassProfiler& stored,
                           SeasonPassLobbyHandler& lobby);

    void CloseIntro() const;

  private:
    bool IsDue() const;
    void Show(MenuTurn turn);
    void ShowPopup(MenuTurn turn);

    const SeasonPassEventMetaData& data;
    const SeasonPassProfiler& stored;
    SeasonPassLobbyHandler& lobby;
    MenuTask task;
};

}  // namespace SeasonPass
