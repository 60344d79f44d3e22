#include "map/State_Map.h"

#include "foundation/base/EventManager.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "map/camera/MapCameraController.h"
#include "map/items/MapItemBounceController.h"
#include "map/items/MapItemGloryShineController.h"
#include "shell/framework/GameManager.h"
#include "ui/Events.h"

const Named<State_Map, GameState> named("State_Map");

void State_Map::Start() {
    DelayCall(Frames(1), [] { GameManager::Instance()->SetLanguageChanging(false); });
}

void State_Map::Setup(Delegate<> onMapStartTasksComplete) {
    onStartTasksComplete = std::move(onMapStartTasksComplete);
    for (const Ref<ScenorConditionalTask>& task : awakeMapTasks)  // they belong to their nodes
        startTasks.AddTask({std::shared_ptr<void>(), task.Get()}, task->Priority(), task->Id());
    startTasks.Execute({*this, &State_Map::EnterMap}, {*this, &State_Map::EnterMap});
}

void State_Map::EnterMap() {
    static bool firstTimeEnteredMap = true;
    ServiceLocator::Find<EventManager>().Propagate(MapEnteredEvent(std::exchange(firstTimeEnteredMap, false)), this);
    std::exchange(onStartTasksComplete, {})();
}

void State_Map::Describe(Fields& field) {
    GameState::Describe(field);
    field("mapId", mapId);
    field("mapItemFadeMolde", mapItemFadeMolde);
    field("awakeMapTasks", awakeMapTasks, {.optional = true});
    field("mapCameraController", mapCameraController);
    field("world", world);
    field("mapAudioSource", mapAudioSource);
    field("pointerSkeletonGraphic", pointerSkeletonGraphic);
    field("mapItemGloryShineController", mapItemGloryShineController);
    field("mapItemBounceController", mapItemBounceController);
}
