#pragma once

#include "ui/menu/MenuTask.h"

// When a player who kept failing comes back and the main menu opens, gives him infinite lives for a while.
class DynamicDifficultyMainMenuPopup : public virtual Living {
  public:
    DynamicDifficultyMainMenuPopup();

  private:
    MenuTask task;
};
