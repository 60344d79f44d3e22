#pragma once

#include <string>
#include <vector>

#include "analytics/PlayerFigures.h"
#include "foundation/base/EventManager.h"
#include "map/story/DayConfig.h"

struct EndOfTheDayEvent : GameEvent {
    EndOfTheDayEvent(const DayConfig& dayConfig, int currentDay) : dayConfig(dayConfig), currentDay(currentDay) {}
    const DayConfig& dayConfig;
    const int currentDay;  // the one that ends
};
struct TaskDoneEvent : GameEvent {};

// The days of the story: assets/story/story.json.
struct StoryDays {
    std::vector<ResourceAsset<DayConfig>> dayConfigs;
    int lastTaskId = 0;  // stands for the part of the story that is not written yet; it cannot be done

    void Describe(Fields& field);
};

// How far the player has restored the town. Tasks form a graph: a task can be done once all tasks that it requires are
// done.
class TaskManager : public TaskFigures {
  public:
    using TaskList = std::vector<const TaskConfig*>;  // each task once; the tasks live as long as this manager

    TaskManager();

    int CurrentDay() const override;  // never past the last one, whatever is stored
    void SetCurrentDay(int day);
    int DoneTasksCount() const override;  // without the opening scene; -1 before it
    int LastTaskOfDay() const override { return GetCurrentDayConfig().lastTask; }

    const TaskList& CurrentTasksList() const { return currentTasks; }  // those that can be done now
    bool HasTaskToDo() const;                                          // false once everything that is written is done
    const TaskConfig& LastTaskOfCurrentDay() const { return Task(GetCurrentDayConfig().lastTask); }
    int LastTaskId() const { return lastTaskId; }
    int TotalDays() const { return int(days.size()); }
    const DayConfig& GetCurrentDayConfig() const { return GetDayConfig(CurrentDay()); }
    const DayConfig& GetDayConfig(int index) const { return days.at(std::size_t(index)); }
    const TaskConfig& Task(int id) const;

    bool IsTaskDone(const TaskConfig& task) const;
    static std::string GetTaskDoneString(int taskId);
    float GetProgressValueFor(const TaskConfig& task) const;  // how far the day is when this task is done, from 0 to 1
    float GetDoneTaskProgressValue() const;
    TaskList GetAllDoneTasks() const;          // of all days, the latest first
    TaskList GetAllTasksOfCurrentDay() const;  // what still has to be done before the day's last task
    bool IsDoneFirstTaskOfDay() const;         // if not, a story is waiting that starts by itself

    Ptr<const DayGiftData> GetTaskGiftFor(const TaskConfig& task, int day) const;
    // What plays when a task is done: its own story, then the introductions of the tasks that it has opened. Call it
    // right after SetTaskDone.
    std::vector<ScenarioItem> GetScenarioItems(const TaskConfig& task) const;

    // The caller has already taken the stars for it.
    void SetTaskDone(const TaskConfig& task);
    void SaveTaskDone(int taskId);  // only stores the flag, for a restored game; UpdateCurrentTasksList has to follow
    void ResetTasks();
    void UpdateCurrentTasksList();

  private:
    // Adds the task to the current ones if it can be done now, otherwise those that have to be done before it.
    void CheckTask(const TaskConfig& task);
    // Adds the task, and the tasks of the same day that lead to it.
    void AddWithRequired(const TaskConfig& task, TaskList& found) const;

    std::vector<DayConfig> days;
    int lastTaskId = 0;
    TaskList currentTasks;
};
inline TaskManager& Tasks() { return ServiceLocator::Find<TaskManager>(); }
