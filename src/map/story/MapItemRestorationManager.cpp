/*
 * Restores the looks of map items from the stories of done tasks, and logs items that should have
 * a look by now but have none. The constructor does both and checks first, so that losses are
 * logged before Restore can fill them. Stored flags limit the constructor's restoration to one
 * run, and the error to one report for each item and map.
 */
#include "map/story/MapItemRestorationManager.h"

#include <fmt/format.h>
#include <ranges>

#include "foundation/base/AssetReader.h"
#include "foundation/base/KeyValueStore.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/ValueType.h"
#include "map/MapLogTag.h"
#include "map/MapManager.h"
#include "map/items/MapItemManager.h"
#include "map/story/TaskManager.h"

namespace {

using MapItemScenarioAction = std::function<void(const ScenarioItem& step, const std::string& mapId)>;

const PersistentBool isRestorationExecuted("MapItemRestorationManager_IsRestorationExecuted_V2");

const std::string& FirstMap() { return Maps().DefaultMapId(); }

void ForEachMapScenarioItemIn(const ResourceScenarioConfig& scenario, ScenarioType type,
                              const MapItemScenarioAction& action) {
    if (scenario.resourcePath.empty()) return;
    const std::unique_ptr<ScenarioConfig> config = scenario.Load();
    if (!config) return;
    // The map of a step follows from the ChangeMap steps before it: after a change to "beach", the
    // next steps get "beach". Each scenario starts again at the first map.
    std::string map = FirstMap();
    for (const ScenarioItem& step : config->scenarioItems) {
        if (step.scenarioType == type) action(step, map);
        if (step.scenarioType == ScenarioType::ChangeMap) map = step.string_0;
    }
}

void ForEachStep(const TaskManager::TaskList& doneTasks, ScenarioType type, const MapItemScenarioAction& action) {
    for (const TaskConfig* task : doneTasks | std::views::reverse) {  // from the earliest on
        ForEachMapScenarioItemIn(task->preScenarioConfig, type, action);
        ForEachMapScenarioItemIn(task->postScenarioConfig, type, action);
    }
}

}  // namespace

void MapItemsExpectedAppearanceDayDatabase::Entry::Describe(Fields& field) {
    field("itemId", itemId);
    field("mapId", mapId);
    field("expectedAppearanceDay", expectedAppearanceDay);
}

void MapItemsExpectedAppearanceDayDatabase::Describe(Fields& field) { field("entries", entries); }

MapItemRestorationManager::MapItemRestorationManager() {
    CheckForMissingItems();
    if (isRestorationExecuted.Get()) return;
    Restore();
    // Set only after Restore returns, so an interrupted run is repeated at the next construction.
    isRestorationExecuted.Set(true);
}

void MapItemRestorationManager::CheckForMissingItems() {
    const auto database = Load<MapItemsExpectedAppearanceDayDatabase>("story/expected-items");
    if (!database) return;
    const int day = Tasks().CurrentDay();
    for (const auto& entry : database->entries) {
        const std::string& map = entry.mapId.empty() ? FirstMap() : entry.mapId;
        // An item is checked only when its day is over: with an expected day of 3, day 3 is passed
        // over and day 4 is checked. An index of -1 means that nothing is selected.
        if (day <= entry.expectedAppearanceDay || MapItems().GetUserSelectItemSelectedIndex(entry.itemId, map) != -1)
            continue;
        const PersistentBool isReported(
            fmt::format("MapItemRestorationManager_AppearanceCheck_V2_{}_{}", map, entry.itemId));
        if (isReported.Get()) continue;
        DebugPro::LogError<MapLogTag>(
            fmt::format("[MapItem] User Select with index {} in map {} has disappeared", entry.itemId, map));
        isReported.Set(true);
    }
}

void MapItemRestorationManager::Restore() {
    const TaskManager::TaskList done = Tasks().GetAllDoneTasks();
    KeyValues().Together([&] {
        // Later steps overwrite earlier ones, so the last state of an item wins. This depends on
        // going through the tasks from the earliest to the latest.
        ForEachStep(done, ScenarioType::MapItem_SetSate, [](const ScenarioItem& step, const std::string& map) {
            MapItems().SaveStateItemStateIndex(step.int_0, map, step.int_1);
        });
        // Fills in only items without a selection, so an existing choice is kept. Of several steps
        // for one item the earliest counts, because once an index other than -1 is stored, the
        // later ones are passed over.
        ForEachStep(done, ScenarioType::MapItem_Selector, [](const ScenarioItem& step, const std::string& map) {
            if (MapItems().GetUserSelectItemSelectedIndex(step.int_0, map) == -1)
                MapItems().SaveUserSelectItemSelectedIndex(step.int_0, map, step.int_1);
        });
    });
}
