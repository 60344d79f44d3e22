/*
 * Finishes a story task: takes its stars, marks it done, stores the effects of its story and gives
 * the gift. PayForTask runs the whole path, with DoTask and GiveGiftFor as parts that can also be
 * called alone. The returned story is there to be played, since its changes are saved before it is
 * handed back.
 */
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
    const MapManager& maps = Maps();
    if (!maps.IsInMap() || maps.CurrentMapId() == maps.DefaultMapId()) return;
    // A story that already starts with a map change is left as it is. Otherwise the steps [walk,
    // talk] become [ChangeMap, walk, talk].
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
    KeyValues().Together([&] {
        TaskManager& tasks = Tasks();
        tasks.SetTaskDone(task);
        story = tasks.GetScenarioItems(task);
        ServiceLocator::Find<ScenarioManager>().SaveScenarioStates(story);
    });
    // Comes after saving, so the added journey belongs to the played story but not to the saved
    // states.
    BeginOnFirstMap(story);
    return story;
}

RewardList GiveGiftFor(const TaskConfig& task, int day) {
    const Ptr<const DayGiftData> gift = Tasks().GetTaskGiftFor(task, day);
    if (!gift) return {};
    RewardList rewards = gift->GetRewards();
    const ResourcePlace from({"EndOfTask"});
    // The rewards are applied here and also returned, so a caller must not apply them again.
    for (const std::unique_ptr<Reward>& reward : rewards) reward->Apply();
    return rewards;
}

DoneTask PayForTask(const TaskConfig& task) {
    DoneTask done;
    KeyValues().Together([&] {
        GameProfiler& profile = Profile();
        // Read before DoTask marks the task done, so the gift is looked up for the day on which
        // the task was paid.
        const int day = Tasks().CurrentDay();
        profile.SetStarCount(profile.StarCount() - task.requiremnetStars);
        done.story = DoTask(task);
        profile.SetLastDoneConfigId(task.id);
        done.gift = GiveGiftFor(task, day);
    });
    return done;
}
