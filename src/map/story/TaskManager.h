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
    int lastTaskId = 0;  // stands for what is not written yet; nobody does it

    void Describe(Fields& field);
};

// How far the player has restored the town. Tasks form a graph: one can be done once all that it requires are.
class TaskManager : public TaskFigures {
  public:
    using Tasks = std::vector<const TaskConfig*>;  // each once; they live as long as this

    TaskManager();

    int CurrentDay() const override;  // never past the last one, whatever is stored
    void SetCurrentDay(int day);
    int DoneTasksCount() const override;
    int LastTaskOfDay() const override { return GetCurrentDayConfig().lastTask; }

    const Tasks& CurrentTasksList() const { return currentTasks; }  // that can be done now
    bool HasTaskToDo() const;                                       // false once all that is written is done
    const TaskConfig& LastTaskOfCurrentDay() const { return Task(GetCurrentDayConfig().lastTask); }
    int LastTaskId() const { return lastTaskId; }
    int TotalDays() const { return int(days.size()); }
    const DayConfig& GetCurrentDayConfig() const { return GetDayConfig(CurrentDay()); }
    const DayConfig& GetDayConfig(int index) const { return days.at(std::size_t(index)); }
    const TaskConfig& Task(int id) const;

    bool IsTaskDone(const TaskConfig& task) const;
    static std::string GetTaskDoneString(int taskId);
    float GetProgressValueFor(const TaskConfig& task) const;  // how much of the day lies up to it, 0 to 1
    float GetDoneTaskProgressValue() const;
    Tasks GetAllDoneTasks() const;          // of all days, the latest first
    Tasks GetAllTasksOfCurrentDay() const;  // what still has to be done before the day's last task
    bool IsDoneFirstTaskOfDay() const;      // false: a story is waiting that starts by itself

    Ptr<const DayGiftData> GetTaskGiftFor(const TaskConfig& task, int day) const;
    // What a task's being done plays: its own story, then the introductions of those that it has opened. Asked for
    // right after SetTaskDone.
    std::vector<ScenarioItem> GetScenarioItems(const TaskConfig& task) const;

    // Whoever calls it has taken the stars for it.
    void SetTaskDone(const TaskConfig& task);
    void SaveTaskDone(int taskId);  // only the flag, of a restored game; then the list is to be updated
    void ResetTasks();
    void UpdateCurrentTasksList();

  private:
    void CheckTask(const TaskConfig& task);
    void Collect(const TaskConfig& task, Tasks& found) const;  // down to the day before

    std::vector<DayConfig> days;
    int lastTaskId = 0;
    Tasks currentTasks;
};
inline TaskManager& Tasks() { return ServiceLocator::Find<TaskManager>(); }
