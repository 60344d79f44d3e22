#pragma once

#include "ui/menu/MenuTask.h"

// Points once at the world map's button, when there is somewhere to go.
class WorldMapTutorial : public virtual Living {
  public:
    WorldMapTutorial();

    static bool HasSeveralMaps();
    static void Hide();

  private:
    bool IsDue() const;
    void Show(MenuTurn turn);

    MenuTask task;
};
