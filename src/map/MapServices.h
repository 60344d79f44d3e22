/*
 * Holds the services of the maps and their stories in one struct, so that they live and end
 * together. Members are constructed in the order of their declaration and destroyed in reverse, so
 * a constructor here can rely only on the members above it. Keep that in mind when you move or add
 * one.
 */
#pragma once

#include "foundation/base/Provided.h"
#include "map/MapManager.h"
#include "map/items/MapItemManager.h"
#include "map/people/MapCharactersManager.h"
#include "map/preview/MapItemsPreviewController.h"
#include "map/selector/MapItemPurchaseManager.h"
#include "map/story/MapItemRestorationManager.h"
#include "map/story/MapStateScenarioPlayer.h"
#include "map/story/ScenarioManager.h"
#include "map/story/StoryMenu.h"
#include "map/story/StorySkipper.h"
#include "map/story/TaskManager.h"
#include "map/story/TasksPopupPages.h"
#include "map/wardrobe/WardrobeController.h"
#include "map/world/WorldMapTutorial.h"

// What the maps and their stories need for the whole run.
struct MapServices {
    Provided<MapManager> maps;
    Provided<MapItemManager> items;
    Provided<MapItemPurchaseManager> purchases;
    // A plain member, like restoration and worldMap; the others are wrapped in Provided.
    MapItemsPreviewController preview;
    Provided<MapCharactersManager> mapCharacters;
    Provided<TaskManager> tasks;
    MapItemRestorationManager restoration;
    Provided<ScenarioManager> scenarios;
    Provided<MapStateScenarioPlayer> scenarioPlayer;
    Provided<StorySkipper> skipper;
    Provided<TasksPopupPages> tasksPages;
    Provided<StoryMenu> storyMenu;
    WorldMapTutorial worldMap;
    Provided<WardrobeController> wardrobe;
};
