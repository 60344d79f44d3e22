/*
 * Runs a map's screen from its setup until the map is entered. Setup keeps the callback, queues
 * the awake tasks and executes the chain, whose end leads to EnterMap; that announces the map and
 * then calls back. The getters dereference fields that Describe fills, so they need a screen whose
 * fields are set.
 */
#include "map/State_Map.h"

#include "foundation/base/AssetReader.h"
#include "foundation/base/EventManager.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "map/camera/MapCameraController.h"
#include "map/items/MapItemBounceController.h"
#include "map/items/MapItemGloryShineController.h"
#include "map/scenery/MapPictures.h"
#include "map/story/ScenarioScreen.h"
#include "shell/framework/GameManager.h"
#include "ui/Events.h"

const Named<State_Map, GameState> named("State_Map");

// Defined here, where MapPictures is complete: the header only declares it, and the unique_ptr
// must be able to delete it.
State_Map::State_Map() = default;
State_Map::~State_Map() = default;

void State_Map::Start() {
    DelayCall(Frames(1), [] { GameManager::Instance()->SetLanguageChanging(false); });
}

MapCameraController& State_Map::GetCameraController() const { return *mapCameraController; }
ScenarioScreen& State_Map::GetScenarioScreen() const { return *scenarioScreen; }
MapItemGloryShineController& State_Map::GetShineController() const { return *mapItemGloryShineController; }
MapItemBounceController& State_Map::GetBounceController() const { return *mapItemBounceController; }

// Loads on the first call and keeps the result. If loading fails, an empty MapPictures is kept
// instead, so the reference is valid and the load is not repeated.
const MapPictures& State_Map::Pictures() const {
    if (!loadedPictures) loadedPictures = Load<MapPictures>(pictures);
    if (!loadedPictures) loadedPictures = std::make_unique<MapPictures>();
    return *loadedPictures;
}

void State_Map::Setup(Delegate<> onMapStartTasksComplete) {
    onStartTasksComplete = std::move(onMapStartTasksComplete);
    for (const Ref<ScenorConditionalTask>& task : awakeMapTasks)  // owned by their nodes
        startTasks.AddTask({std::shared_ptr<void>(), task.Get()}, task->Priority(), task->Id());
    startTasks.Execute({*this, &State_Map::EnterMap}, {*this, &State_Map::EnterMap});  // also if a task aborts
}

void State_Map::EnterMap() {
    // Static, so shared by all maps: the event carries true for the first map entered in this run
    // of the program, then false.
    static bool firstTimeEnteredMap = true;
    Events().Propagate(MapEnteredEvent(std::exchange(firstTimeEnteredMap, false)), this);
    // The member is emptied before the call, so the callback may set a new one without it being
    // overwritten here.
    std::exchange(onStartTasksComplete, {})();
}

void State_Map::Describe(Fields& field) {
    GameState::Describe(field);
    field("mapId", mapId);
    field("pictures", pictures);
    field("mapItemFadeMolde", mapItemFadeMolde);
    field("awakeMapTasks", awakeMapTasks, {.optional = true});
    field("mapCameraController", mapCameraController);
    field("world", world);
    field("mapAudioSource", mapAudioSource);
    field("scenarioScreen", scenarioScreen);
    field("pointerSkeletonGraphic", pointerSkeletonGraphic);
    field("mapItemGloryShineController", mapItemGloryShineController);
    field("mapItemBounceController", mapItemBounceController);
}
