#include "map/story/StoryMenu.h"

#include "map/story/MapStateScenarioPlayer.h"
#include "map/story/Popup_Tasks.h"
#include "map/story/TaskManager.h"
#include "ui/menu/MainMenuTasksPriorities.h"

StoryMenu::StoryMenu()
    : firstScenario(MainMenuTasksPriorities::FirstScenarioTaskPriority, {*this, &StoryMenu::IsSceneWaiting},
                    {*this, &StoryMenu::PlayFirstScene}, "FirstScenarioTask") {}

bool StoryMenu::IsSceneWaiting() const {
    const TaskManager& tasks = ServiceLocator::Find<TaskManager>();
    return !tasks.IsDoneFirstTaskOfDay() && !tasks.IsTaskDone(*tasks.CurrentTasksList().back());
}

void StoryMenu::PlayFirstScene(MenuTurn turn) {
    const TaskConfig& task = *ServiceLocator::Find<TaskManager>().CurrentTasksList().back();
    const DoneTask done = PayForTask(task);
    const auto goOn = [turn] { turn.GoOn(); };
    ServiceLocator::Find<MapStateScenarioPlayer>().PlaySteps(std::to_string(task.id), done.story, {*this, goOn});
}

void StoryMenu::OpenTasks() { GameManager::Instance()->OpenPopup<Popup_Tasks>(Delegate<>()); }
