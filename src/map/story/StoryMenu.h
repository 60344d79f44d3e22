#pragma once

#include "foundation/base/ServiceLocator.h"
#include "ui/menu/MenuTask.h"

// The story in the main menu. The first scene of a day plays by itself; for all others the player pays. When he has his
// first stars, he is shown where to spend them.
class StoryMenu : public virtual Service {
  public:
    StoryMenu();

    // Keeps the story of a task that has just been paid for. If something leads the player elsewhere before PlayKept is
    // called, it plays when the menu opens again.
    void Keep(Delegate<> story) { kept = std::move(story); }
    void PlayKept() { std::exchange(kept, {})(); }

  private:
    bool IsStoryKept() const { return bool(kept); }
    void PlayLate(MenuTurn turn);
    bool IsSceneWaiting() const;
    void PlayFirstScene(MenuTurn turn);
    static bool HasFirstStars();
    void ShowTasks(MenuTurn turn);
    static bool IsFirstStarUnused();
    void PointAtTasks(MenuTurn turn);

    Delegate<> kept;
    MenuTask lateStory;
    MenuTask firstScenario;
    MenuTask openTasks;
    MenuTask pointAtTasks;
};
