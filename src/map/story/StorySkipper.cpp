#include "map/story/StorySkipper.h"

#include <iterator>

#include "economy/GameProfiler.h"
#include "foundation/base/Authored.h"
#include "foundation/base/KeyValueStore.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/ValueType.h"
#include "map/MapManager.h"
#include "map/story/ScenarioManager.h"
#include "map/story/TaskManager.h"
#include "ui/transitions/GameTransitionManager.h"

const Named<SettingsConfigurer<SkipScenarioSettings>, AuthoredConfiguration> named("SkipScenarioConfigurer");

namespace {

const PersistentInt rejectLevel("SkipScenarioRejectLevel");

TaskManager& Tasks() { return ServiceLocator::Find<TaskManager>(); }
GameProfiler& Profile() { return ServiceLocator::Find<GameProfiler>(); }

void OpenMapAnew(Delegate<> onMapReload) {
    ServiceLocator::Find<GameTransitionManager>().GoToMap<DarkInTransitionEffect>(
        ServiceLocator::Find<MapManager>().CurrentMapId(), false, std::move(onMapReload));
}

}  // namespace

DoneTask PayForTask(const TaskConfig& task) {
    DoneTask done;
    ServiceLocator::Find<KeyValueStore>().Together([&] {
        const int day = Tasks().CurrentDay();
        Profile().SetStarCount(Profile().StarCount() - task.requiremnetStars);
        Tasks().SetTaskDone(task);
        done.story = Tasks().GetScenarioItems(task);
        ServiceLocator::Find<ScenarioManager>().SaveScenarioStates(done.story);
        Profile().SetLastDoneConfigId(task.id);
        if (const Ptr<const DayGiftData> gift = Tasks().GetTaskGiftFor(task, day)) done.gift = gift->GetRewards();
        for (const std::unique_ptr<Reward>& reward : done.gift) reward->Apply();
    });
    return done;
}

void SkipScenarioSettings::Describe(Fields& field) {
    field("requirePassedLevel", requirePassedLevel);
    field("requireStackedStar", requireStackedStar);
    field("skipOfferInterval", skipOfferInterval);
}

StorySkipper::StorySkipper() : settings(Authored<SkipScenarioSettings>()) {}

bool StorySkipper::IsProperTimeToSkipScenario() const {
    if (Profile().StarCount() < settings.requireStackedStar) return false;
    const int rejected = rejectLevel.Get();
    const int due = rejected < 1 ? settings.requirePassedLevel - 1 : rejected + settings.skipOfferInterval;
    return Profile().LastUnlockedLevel() >= due;
}

void StorySkipper::RejectSkipOffer() { rejectLevel.Set(Profile().LastUnlockedLevel()); }

RewardList StorySkipper::SkipScenarios(const std::function<bool(const TaskConfig&)>& shouldProcessTask) {
    RewardList gifts;
    while (!Tasks().CurrentTasksList().empty()) {
        const TaskConfig& task = *Tasks().CurrentTasksList().front();
        if (task.id == Tasks().LastTaskId() || !shouldProcessTask(task)) break;
        if (Profile().StarCount() < task.requiremnetStars) break;
        std::ranges::move(PayForTask(task).gift, std::back_inserter(gifts));
    }
    return gifts;
}

void StorySkipper::SkipScenarioWithStackedStars(Delegate<> onMapReload) {
    EventManager& events = ServiceLocator::Find<EventManager>();
    events.Propagate(SkipScenarioStartedEvent());
    SkipScenarios([](const TaskConfig&) { return Profile().StarCount() > 0; });
    events.Propagate(SkipScenarioFinishedEvent());
    OpenMapAnew(std::move(onMapReload));
}

RewardList StorySkipper::SkipScenariosOfTasksRange(Delegate<> onMapReload) {
    const std::vector<int>& beforeLast = Tasks().LastTaskOfCurrentDay().requirementTasks;
    const int limit = beforeLast.empty() ? -1 : beforeLast.front();
    RewardList gifts = SkipScenarios([limit](const TaskConfig& task) { return task.id <= limit; });
    OpenMapAnew(std::move(onMapReload));
    return gifts;
}
