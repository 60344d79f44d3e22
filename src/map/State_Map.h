#pragma once

#include <string>
#include <vector>

#include "foundation/base/SequentialSortedTaskChain.h"
#include "runtime/motion/Rig.h"
#include "runtime/scene/World.h"
#include "runtime/sound/SoundSource.h"
#include "shell/framework/GameState.h"
#include "ui/menu/MainMenuTask.h"

class MapCameraController;
class MapItemBounceController;
class MapItemGloryShineController;
class ScenarioScreen;
struct MapPictures;

// The screen of a map. Its template holds everything that stands on the map, each thing with its own place in the
// world. As the camera sees it, x goes to the right and down, z to the right and up, and y upwards.
class State_Map : public GameState {
  public:
    State_Map();
    ~State_Map() override;

    // Called once by whoever opened the map. It runs the start tasks, enters the map and then calls back.
    void Setup(Delegate<> onMapStartTasksComplete);

    const std::string& MapId() const { return mapId; }
    MapCameraController& GetCameraController() const;
    // The parent of the people on the map. They are drawn behind or in front of the things that stand there, by their
    // place.
    World& GetWorld() const { return *world; }
    ScenarioScreen& GetScenarioScreen() const;  // the captions of stories
    SoundSource& GetAudioSource() const { return *mapAudioSource; }
    MapItemGloryShineController& GetShineController() const;
    MapItemBounceController& GetBounceController() const;
    Rig& GetPointer() const { return *pointerSkeletonGraphic; }  // shown where an item is pressed

    const MapPictures& Pictures() const;  // of everything that can stand here

    // The template that makes its elements fade in and out.
    const std::string& FadeMolde() const { return mapItemFadeMolde; }

    void Back() override {}  // there is nothing to go back to
    ScreenPlace ReportedAs() const override { return {.levelType = "Campaign"}; }
    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    void EnterMap();

    std::string mapId;
    std::string pictures = "map/town";
    mutable std::unique_ptr<const MapPictures> loadedPictures;
    std::string mapItemFadeMolde = "Moldes/map/Fade";
    std::vector<Ref<ScenorConditionalTask>> awakeMapTasks;
    Ref<MapCameraController> mapCameraController;
    Ref<World> world;
    Ref<SoundSource> mapAudioSource;
    Ref<ScenarioScreen> scenarioScreen;
    Ref<Rig> pointerSkeletonGraphic;
    Ref<MapItemGloryShineController> mapItemGloryShineController;
    Ref<MapItemBounceController> mapItemBounceController;

    SequentialSortedTaskChain startTasks;
    Delegate<> onStartTasksComplete;
};
