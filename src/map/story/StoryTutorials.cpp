/*
 * Shows and hides tutorials at fixed points of the story: after the first scene, when the tasks
 * open, when one is chosen and when one is done. Show and Hide do nothing while no TutorialManager
 * is registered, so callers need not check.
 */
#include "map/story/StoryTutorials.h"

#include <algorithm>
#include <array>
#include <initializer_list>
#include <utility>

#include "analytics/AnalyticsManager.h"
#include "analytics/PlayerEvents.h"
#include "economy/GameProfiler.h"
#include "map/story/MapStateScenarioPlayer.h"
#include "ui/tutorial/TutorialManager.h"

namespace {

constexpr int OpenTasks = 0;
constexpr std::array DoTask{1, 81, 82};  // by the last level that the player has reached
constexpr float PopupOpens = 0.35f;      // seconds until it stands still

void Show(int tutorial, float delay = 0) {
    if (ServiceLocator::Has<TutorialManager>())
        ServiceLocator::Find<TutorialManager>().CheckThenShowTutorial(tutorial, delay);
}

void Hide(std::initializer_list<int> tutorials) {
    if (!ServiceLocator::Has<TutorialManager>()) return;
    for (const int tutorial : tutorials) ServiceLocator::Find<TutorialManager>().CheckAndHideTutorial(tutorial);
}

}  // namespace

void StoryTutorials::AfterFirstScene() { Show(OpenTasks, MenuReturnDuration); }

void StoryTutorials::OnTasksOpened() {
    Hide({OpenTasks});
    const int level = ServiceLocator::Find<GameProfiler>().LastUnlockedLevel();
    // Level 0 shows tutorial 1, level 1 shows 81 and level 2 shows 82. From level 3 on there is
    // none, and the range check keeps the index inside the array.
    if (level >= 0 && level < int(DoTask.size())) Show(DoTask[std::size_t(level)], PopupOpens);
}

// Which of the three was shown is not remembered, so all are hidden.
void StoryTutorials::OnTaskChosen() { Hide({DoTask[0], DoTask[1], DoTask[2]}); }

void StoryTutorials::AfterTask(int taskId) {
    constexpr int LastOfDayOne = 19;
    if (taskId == LastOfDayOne) AnalyticsManager::SendEvent(AnalyticsData_DayOne_End());
    // Pairs of task id and tutorial: task 3 shows tutorial 73, while task 4 is not listed and
    // shows nothing.
    constexpr std::array<std::pair<int, int>, 4> tutorials{{{1, 4}, {2, 72}, {3, 73}, {5, 22}}};
    const auto found = std::ranges::find(tutorials, taskId, &std::pair<int, int>::first);
    if (found != tutorials.end()) Show(found->second, MenuReturnDuration);
}
