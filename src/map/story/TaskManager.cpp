/*
 * Loads the days of the story and works out which tasks are open now. Progress is stored as one
 * key per done task plus the current day and a count, and the list of open tasks is derived from
 * these. It has to be rebuilt with UpdateCurrentTasksList whenever they change, as SetTaskDone and
 * ResetTasks do. The lists hold pointers into the loaded days, so those must stay in place.
 */
#include "map/story/TaskManager.h"

#include <algorithm>
#include <fmt/format.h>

#include "analytics/AnalyticsManager.h"
#include "analytics/StoryEvents.h"
#include "foundation/base/AssetReader.h"
#include "foundation/base/KeyValueStore.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/ValueType.h"

namespace {

const PersistentInt currentDay("CurrentDay");
const PersistentInt doneTasksCount("DoneTasksCount");

bool Add(const TaskConfig& task, TaskManager::TaskList& tasks) {
    // Comparing addresses is enough, because Task returns the same object for the same id. The
    // result tells a caller that walks requirements whether the task is new.
    if (std::ranges::find(tasks, &task) != tasks.end()) return false;
    tasks.push_back(&task);
    return true;
}

void Append(const ResourceScenarioConfig& source, const std::string& name, std::vector<ScenarioItem>& items) {
    if (source.resourcePath.empty()) return;
    const std::unique_ptr<ScenarioConfig> config = source.Load();
    if (!config) return;
    int index = 0;
    for (ScenarioItem& item : config->scenarioItems) {
        // The index starts at 0 for each config, so the items of task 12 become post12_0_,
        // post12_1_ and so on.
        item.scenarioName = fmt::format("{}_{}_", name, index++);
        items.push_back(std::move(item));
    }
}

}  // namespace

void StoryDays::Describe(Fields& field) {
    field("dayConfigs", dayConfigs);
    field("lastTaskId", lastTaskId);
}

TaskManager::TaskManager() {
    if (const auto story = Load<StoryDays>("story/story")) {
        lastTaskId = story->lastTaskId;
        for (const ResourceAsset<DayConfig>& day : story->dayConfigs)
            if (std::unique_ptr<DayConfig> read = day.Load()) days.push_back(std::move(*read));
    }
    // One empty day with a default task stands in when nothing was loaded, so that there is a
    // current day and a last task to start from.
    if (days.empty()) days.emplace_back().tasks.emplace_back();
    UpdateCurrentTasksList();
}

// A stored day may lie beyond the loaded story: with 5 days, a stored 7 is read as 4.
int TaskManager::CurrentDay() const { return std::clamp(currentDay.Get(), 0, TotalDays() - 1); }
void TaskManager::SetCurrentDay(int day) { currentDay.Set(day); }
int TaskManager::DoneTasksCount() const { return doneTasksCount.Get(-1); }

// Searches all days, since a requirement may belong to an earlier one. An unknown id throws.
const TaskConfig& TaskManager::Task(int id) const {
    for (const DayConfig& day : days)
        if (const auto found = std::ranges::find(day.tasks, id, &TaskConfig::id); found != day.tasks.end())
            return *found;
    throw std::out_of_range(fmt::format("The story has no task {}", id));
}

std::string TaskManager::GetTaskDoneString(int taskId) { return fmt::format("IsTaskDone_{}", taskId); }

bool TaskManager::IsTaskDone(const TaskConfig& task) const {
    return PersistentInt(GetTaskDoneString(task.id)).Get() == 1;
}

void TaskManager::UpdateCurrentTasksList() {
    currentTasks.clear();
    CheckTask(LastTaskOfCurrentDay());
}

bool TaskManager::HasTaskToDo() const { return !currentTasks.empty() && currentTasks.front()->id != lastTaskId; }

// Walks back from a task to the requirements that are not done and lists those with nothing left
// before them. If 5 requires 3 and 4 and only 3 is done, 4 is listed, and 5 follows once 4 is
// done. The task itself is not tested, so the last one of the story stays listed after it is done,
// which is why HasTaskToDo compares with lastTaskId.
void TaskManager::CheckTask(const TaskConfig& task) {
    bool isPossible = true;
    for (const int id : task.requirementTasks) {
        const TaskConfig& required = Task(id);
        if (IsTaskDone(required)) continue;
        isPossible = false;
        CheckTask(required);
    }
    if (isPossible) Add(task, currentTasks);
}

void TaskManager::SetTaskDone(const TaskConfig& task) {
    const int day = CurrentDay();
    if (day == 1 && task.id == 1) AnalyticsManager::SendEvent(AnalyticsData_Flag_First_TaskDone());
    // Decided before anything is stored, as the day may move on below.
    const bool isLastOfDay = task.id == GetDayConfig(day).lastTask;
    KeyValues().Together([&] {
        doneTasksCount.Set(DoneTasksCount() + 1);
        SaveTaskDone(task.id);
        if (!isLastOfDay) return;
        // Sent before the day changes, so listeners still find the old CurrentDay. After the final
        // day the number stays where it is.
        Events().Propagate(EndOfTheDayEvent(GetDayConfig(day), day));
        if (day + 1 < TotalDays()) SetCurrentDay(day + 1);
    });
    // The list is rebuilt before the event, so listeners already see the tasks that have just
    // opened.
    UpdateCurrentTasksList();
    Events().Propagate(TaskDoneEvent(), this);
}

void TaskManager::SaveTaskDone(int taskId) { PersistentInt(GetTaskDoneString(taskId)).Set(1); }

// Call it after SetTaskDone, because only then does the list hold the tasks that this one opened.
// The ending of the done task comes first, then the opening of each listed task that requires it.
std::vector<ScenarioItem> TaskManager::GetScenarioItems(const TaskConfig& task) const {
    std::vector<ScenarioItem> items;
    Append(task.postScenarioConfig, fmt::format("post{}", task.id), items);
    for (const TaskConfig* opened : currentTasks)
        if (std::ranges::count(opened->requirementTasks, task.id))
            Append(opened->preScenarioConfig, fmt::format("pre{}", opened->id), items);
    return items;
}

void TaskManager::AddWithRequired(const TaskConfig& task, TaskList& found) const {
    const int day = CurrentDay();
    // The last task of the previous day is the border, so only tasks of this day are collected.
    if (day > 0 && task.id == GetDayConfig(day - 1).lastTask) return;
    if (!Add(task, found)) return;
    for (const int id : task.requirementTasks) AddWithRequired(Task(id), found);
}

// Tells how far into the day a task lies, whether or not it is done. In a chain of four tasks the
// second gives 2 / 4 = 0.5.
float TaskManager::GetProgressValueFor(const TaskConfig& task) const {
    TaskList before, all;
    AddWithRequired(task, before);
    AddWithRequired(LastTaskOfCurrentDay(), all);
    return float(before.size()) / float(all.size());
}

float TaskManager::GetDoneTaskProgressValue() const {
    TaskList all;
    AddWithRequired(LastTaskOfCurrentDay(), all);
    return float(std::ranges::count_if(all, [this](const TaskConfig* task) { return IsTaskDone(*task); })) /
           float(all.size());
}

TaskManager::TaskList TaskManager::GetAllDoneTasks() const {
    TaskList seen;
    // Unlike AddWithRequired this does not stop at the previous day but follows requirements back
    // to the start. The lambda receives itself as an argument because it cannot name itself.
    const auto visit = [&](const auto& self, const TaskConfig& task) -> void {
        if (!Add(task, seen)) return;
        for (const int id : task.requirementTasks) self(self, Task(id));
    };
    visit(visit, LastTaskOfCurrentDay());
    std::erase_if(seen, [this](const TaskConfig* task) { return !IsTaskDone(*task); });
    return seen;
}

TaskManager::TaskList TaskManager::GetAllTasksOfCurrentDay() const {
    TaskList left;
    const std::vector<int>& required = LastTaskOfCurrentDay().requirementTasks;
    if (required.empty()) return left;
    // Starting from the first requirement leaves the day's last task out of the result.
    AddWithRequired(Task(required.front()), left);
    std::erase_if(left, [this](const TaskConfig* task) { return IsTaskDone(*task); });
    return left;
}

bool TaskManager::IsDoneFirstTaskOfDay() const {
    // A listed task without requirements means that the first scene is still to come.
    return std::ranges::none_of(currentTasks, [](const TaskConfig* task) { return task->requirementTasks.empty(); });
}

Ptr<const DayGiftData> TaskManager::GetTaskGiftFor(const TaskConfig& task, int day) const {
    const std::vector<DayGiftData>& gifts = GetDayConfig(day).giftsData;
    const auto found = std::ranges::find(gifts, task.id, &DayGiftData::task);
    // The pointer leads into the loaded day; null means that the task brings no gift.
    return found == gifts.end() ? nullptr : &*found;
}

void TaskManager::ResetTasks() {
    KeyValues().Together([this] {
        SetCurrentDay(0);
        doneTasksCount.Set(0);
        for (const DayConfig& day : days)
            for (const TaskConfig& task : day.tasks) KeyValues().DeleteKey(GetTaskDoneString(task.id));
    });
    UpdateCurrentTasksList();
}
