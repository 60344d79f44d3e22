#pragma once

#include "ui/menu/MenuTask.h"

// The story in the main menu: a day's first scene plays by itself, all others are the player's to pay for. Who has his
// first stars is shown where.
class StoryMenu : public Living {
  public:
    StoryMenu();

  private:
    bool IsSceneWaiting() const;
    void PlayFirstScene(MenuTurn turn);
    static bool HasFirstStars();
    void ShowTasks(MenuTurn turn);
    static bool IsFirstStarUnused();
    void PointAtTasks(MenuTurn turn);

    MenuTask firstScenario;
    MenuTask openTasks;
    MenuTask pointAtTasks;
};
