#include "map/story/DoneTask.h"

#include "analytics/ResourcePlace.h"
#include "economy/GameProfiler.h"
#include "foundation/base/KeyValueStore.h"
#include "map/MapManager.h"
#include "map/story/ScenarioManager.h"
#include "map/story/TaskManager.h"

namespace {

// Tasks belong to the first map. If the player opens their list on another map, the story begins with the way to the
// first one.
void BeginOnFirstMap(std::vector<ScenarioItem>& story) {
    const MapManager& maps = ServiceLocator::Find<MapManager>();
    if (!maps.IsInMap() || maps.CurrentMapId() == maps.DefaultMapId()) return;
    if (story.empty() || story.front().scenarioType == ScenarioType::ChangeMap) return;
    ScenarioItem journey;
    journey.scenarioName = story.front().scenarioName;
    journey.scenarioType = ScenarioType::ChangeMap;
    journey.string_0 = maps.DefaultMapId();
    story.insert(story.begin(), journey);
}

}  // namespace

std::vector<ScenarioItem> DoTask(const TaskConfig& task) {
    std::vector<ScenarioItem> story;
    ServiceLocator::Find<KeyValueStore>().Together([&] {
        TaskManager& tasks = ServiceLocator::Find<TaskManager>();
        tasks.SetTaskDone(task);
        story = tasks.GetScenarioItems(task);
        ServiceLocator::Find<ScenarioManager>().SaveScenarioStates(story);
    });
    BeginOnFirstMap(story);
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
