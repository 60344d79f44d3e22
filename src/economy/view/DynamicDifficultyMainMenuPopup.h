#pragma once

#include "ui/menu/MenuTask.h"

// Gives a player who kept failing lives without end for a while, when he comes back and the main menu opens.
class DynamicDifficultyMainMenuPopup : public virtual Living {
  public:
    DynamicDifficultyMainMenuPopup();

  private:
    MenuTask task;
};
