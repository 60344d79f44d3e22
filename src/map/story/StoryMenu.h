#pragma once

#include "ui/menu/MenuTask.h"

// The story in the main menu. The first scene of a day plays by itself; for all others the player pays. When he has his
// first stars, he is shown where to spend them.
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
