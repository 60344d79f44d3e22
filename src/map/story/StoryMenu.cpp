/*
 * Puts the story into the main menu as four menu tasks, each made of a condition and an action
 * that receives the menu's turn. A kept story and the first scene of a day play from here, and the
 * player is led to the tasks popup once he has stars. Each action has to see to it that its turn
 * is ended or passed on, some of them only after a callback.
 */
#include "map/story/StoryMenu.h"

#include "economy/GameProfiler.h"
#include "map/MapManager.h"
#include "map/story/DoneTask.h"
#include "map/story/MapStateScenarioPlayer.h"
#include "map/story/ScenarioManager.h"
#include "map/story/TaskManager.h"
#include "map/story/TaskPopupMainMenuController.h"
#include "ui/menu/MainMenuTasksPriorities.h"
#include "ui/tutorial/TutorialManager.h"

StoryMenu::StoryMenu()
    : lateStory(MainMenuTasksPriorities::LateStoryTask, {*this, &StoryMenu::IsStoryKept},
                {*this, &StoryMenu::PlayLate}),
      firstScenario(MainMenuTasksPriorities::FirstScenarioTaskPriority, {*this, &StoryMenu::IsSceneWaiting},
                    {*this, &StoryMenu::PlayFirstScene}, "FirstScenarioTask"),
      openTasks(MainMenuTasksPriorities::OpenTaskPopupTask, {*this, &StoryMenu::HasFirstStars},
                {*this, &StoryMenu::ShowTasks}, "OpenTaskPopupTask"),
      pointAtTasks(MainMenuTasksPriorities::OpenTaskPopupTask, {*this, &StoryMenu::IsFirstStarUnused},
                   {*this, &StoryMenu::PointAtTasks}) {}

void StoryMenu::PlayLate(MenuTurn turn) {
    turn.End();
    // The changes have to be hidden before PlayKept, because the story is what shows them
    // happening.
    ServiceLocator::Find<ScenarioManager>().HideChangedMapItemsInMap(Maps().CurrentMapId());
    PlayKept();
}

bool StoryMenu::IsSceneWaiting() const {
    const TaskManager& tasks = Tasks();
    // The list has at least one entry, as CheckTask either adds a task or descends into a
    // requirement that is not done. It does not ask whether the added task itself is done, hence
    // the second test.
    return !tasks.IsDoneFirstTaskOfDay() && !tasks.IsTaskDone(*tasks.CurrentTasksList().back());
}

void StoryMenu::PlayFirstScene(MenuTurn turn) {
    // The reference points into the loaded days and not into the list, so it outlives a rebuild of
    // the list. DoTask is evaluated as an argument, so the task is done before its steps begin to
    // play.
    const TaskConfig& task = *Tasks().CurrentTasksList().back();
    ServiceLocator::Find<MapStateScenarioPlayer>().PlaySteps(std::to_string(task.id), DoTask(task),
                                                             {*this, [this, turn] { PointAtTasks(turn); }});
}

bool StoryMenu::IsFirstStarUnused() {
    const GameProfiler& profile = Profile();
    // Level 0 here and levels 1 to 3 in HasFirstStars exclude each other, so the two tasks can
    // share one priority.
    return profile.LastUnlockedLevel() == 0 && profile.StarCount() > 0 && ServiceLocator::Has<TutorialManager>() &&
           !Tutorials().IsTutorialShowed(OpenTasksTutorial);
}

void StoryMenu::PointAtTasks(MenuTurn turn) {
    turn.End();
    // The first scene also leads here without asking IsFirstStarUnused, so the manager has to be
    // looked for again.
    if (ServiceLocator::Has<TutorialManager>())
        Tutorials().CheckThenShowTutorial(OpenTasksTutorial, MenuReturnDuration);
}

bool StoryMenu::HasFirstStars() {
    const GameProfiler& profile = Profile();
    return profile.LastUnlockedLevel() >= 1 && profile.LastUnlockedLevel() <= 3 && profile.StarCount() > 0;
}

void StoryMenu::ShowTasks(MenuTurn turn) {
    // The turn is captured by value because the outcome comes later, when this method has
    // returned.
    const auto onOutcome = [turn](Popup_Tasks::Outcome outcome) {
        if (outcome == Popup_Tasks::Outcome::Left)
            turn.GoOn();
        else
            turn.End();
    };
    TaskPopupOpener::TryOpenTaskPopup({*this, onOutcome});
}
