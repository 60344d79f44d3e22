#pragma once

#include "ui/menu/MenuTask.h"

namespace SeasonPass {

class SeasonPassEventController;

// Introduces the season once: with a story on the map, if it has one, and a popup that leads to the lobby.
class SeasonPassIntroHandler : public Living {
  public:
    explicit SeasonPassIntroHandler(SeasonPassEventController& season);

    void CloseIntro() const;

  private:
    bool IsDue() const;
    void Show(MenuTurn turn);
    void ShowPopup(MenuTurn turn);

    SeasonPassEventController& season;
    MenuTask task;
};

}  // namespace SeasonPass
