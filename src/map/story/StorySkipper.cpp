/*
 * Spends the player's stars on the tasks at the head of the current list, then opens the current
 * map again. Both public ways of skipping share SkipScenarios and differ in where they stop and
 * whether gifts are collected. When to offer a skip depends on the stars, on a task being left and
 * on the level of the last refusal, which is kept between sessions.
 */
#include "map/story/StorySkipper.h"

#include <algorithm>
#include <iterator>

#include "analytics/ResourcePlace.h"
#include "economy/GameProfiler.h"
#include "foundation/base/Authored.h"
#include "foundation/base/KeyValueStore.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/ValueType.h"
#include "map/MapManager.h"
#include "map/story/DoneTask.h"
#include "map/story/TaskManager.h"
#include "ui/transitions/GameTransitionManager.h"

const Named<SettingsConfigurer<SkipScenarioSettings>, AuthoredConfiguration> named("SkipScenarioConfigurer");

namespace {

const PersistentInt rejectLevel("SkipScenarioRejectLevel");

void OpenMapAnew(Delegate<> onMapReload) {
    Transitions().GoToMap<DarkInTransitionEffect>(Maps().CurrentMapId(), false, std::move(onMapReload));
}

}  // namespace

void SkipScenarioSettings::Describe(Fields& field) {
    field("requirePassedLevel", requirePassedLevel);
    field("requireStackedStar", requireStackedStar);
    field("skipOfferInterval", skipOfferInterval);
}

StorySkipper::StorySkipper() : settings(Authored<SkipScenarioSettings>()) {}

bool StorySkipper::IsProperTimeToSkipScenario() const {
    if (Profile().StarCount() < settings.requireStackedStar || !Tasks().HasTaskToDo()) return false;
    const int rejected = rejectLevel.Get();
    // With the default settings the first offer is due at level 19, and after a refusal at level
    // 25 the next is due at 35. A stored value below 1 counts as no refusal.
    const int due = rejected < 1 ? settings.requirePassedLevel - 1 : rejected + settings.skipOfferInterval;
    return Profile().LastUnlockedLevel() >= due;
}

void StorySkipper::RejectSkipOffer() { rejectLevel.Set(Profile().LastUnlockedLevel()); }

void StorySkipper::SkipScenarios(const std::function<bool(const TaskConfig&)>& shouldProcessTask,
                                 bool stopWhenStarsDepleted, const OnTaskDone& onDone) {
    KeyValues().Together([&] {
        int stars = Profile().StarCount();
        // The flag matters for tasks that cost nothing: with it the loop ends at 0 stars, without
        // it free tasks are still done.
        while (Tasks().HasTaskToDo() && !(stopWhenStarsDepleted && stars < 1)) {
            const TaskConfig& task = *Tasks().CurrentTasksList().front();
            // The first task that is refused or too dear ends the run, even if a later one could
            // be paid for. With 5 stars and tasks for 2 each, two are done and 1 star is left.
            if (!shouldProcessTask(task) || stars < task.requiremnetStars) break;
            // The day is read before DoTask, since finishing the last task of a day moves
            // CurrentDay on and the gift belongs to the old day.
            const int day = Tasks().CurrentDay();
            DoTask(task);
            stars -= task.requiremnetStars;
            onDone(task, day);
        }
        Profile().SetStarCount(stars);
    });
}

void StorySkipper::SkipScenarioWithStackedStars(Delegate<> onMapReload) {
    const ResourcePlace from({"Misc", "SkipScenario"});
    SkipScenarios([](const TaskConfig&) { return true; }, true);
    OpenMapAnew(std::move(onMapReload));
}

RewardList StorySkipper::SkipScenariosOfTasksRange(Delegate<> onMapReload) {
    const std::vector<int>& beforeLast = Tasks().LastTaskOfCurrentDay().requirementTasks;
    // The limit is the first requirement of the day's last task. If that is 18, tasks up to id 18
    // pass and 19 ends the run. Without requirements, -1 lets no task with an id of 0 or more
    // pass.
    const int limit = beforeLast.empty() ? -1 : beforeLast.front();
    RewardList gifts;
    const auto giveGift = [&gifts](const TaskConfig& task, int day) {
        std::ranges::move(GiveGiftFor(task, day), std::back_inserter(gifts));
    };
    SkipScenarios([limit](const TaskConfig& task) { return task.id <= limit; }, false, giveGift);
    OpenMapAnew(std::move(onMapReload));
    return gifts;
}
