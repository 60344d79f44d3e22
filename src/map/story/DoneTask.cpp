#include "map/story/DoneTask.h"

#include "analytics/ResourcePlace.h"
#include "economy/GameProfiler.h"
#include "foundation/base/KeyValueStore.h"
#include "map/story/ScenarioManager.h"
#include "map/story/TaskManager.h"

std::vector<ScenarioItem> DoTask(const TaskConfig& task) {
    std::vector<ScenarioItem> story;
    ServiceLocator::Find<KeyValueStore>().Together([&] {
        TaskManager& tasks = ServiceLocator::Find<TaskManager>();
        tasks.SetTaskDone(task);
        story = tasks.GetScenarioItems(task);
        ServiceLocator::Find<ScenarioManager>().SaveScenarioStates(story);
    });
    return story;
}

RewardList GiveGiftFor(const TaskConfig& task, int day) {
    const Ptr<const DayGiftData> gift = ServiceLocator::Find<TaskManager>().GetTaskGiftFor(task, day);
    if (!gift) return {};
    RewardList rewards = gift->GetRewards();
    const ResourcePlace from({"EndOfTask"});
    for (const std::unique_ptr<Reward>& reward : rewards) reward->Apply();
    return rewards;
}

DoneTask PayForTask(const TaskConfig& task) {
    DoneTask done;
    ServiceLocator::Find<KeyValueStore>().Together([&] {
        GameProfiler& profile = ServiceLocator::Find<GameProfiler>();
        const int day = ServiceLocator::Find<TaskManager>().CurrentDay();
        profile.SetStarCount(profile.StarCount() - task.requiremnetStars);
        done.story = DoTask(task);
        profile.SetLastDoneConfigId(task.id);
        done.gift = GiveGiftFor(task, day);
    });
    return done;
}
