#pragma once

#include "map/story/TasksPopupPages.h"
#include "ui/menu/MenuTask.h"

class Popup_Tasks;

// The story in the main menu: a day's first scene plays by itself, all others are the player's to pay for. Who has won
// his first stars is shown where.
class StoryMenu : public Living {
  public:
    StoryMenu();

    static Ptr<Popup_Tasks> OpenTasks(TasksPage page = TasksPage::Tasks);

  private:
    bool IsSceneWaiting() const;
    void PlayFirstScene(MenuTurn turn);
    static bool HasFirstStars();
    void ShowTasks(MenuTurn turn);

    MenuTask firstScenario;
    MenuTask openTasks;
};
