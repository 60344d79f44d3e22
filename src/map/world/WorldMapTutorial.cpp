/*
 * Offers the tutorial for the world map's button as a task of the main menu. The constructor
 * registers IsDue as the task's condition and Show as its action. IsDue, Show and Hide refer to
 * the tutorial by the same number.
 */
#include "map/world/WorldMapTutorial.h"

#include <algorithm>

#include "kit/ValueType.h"
#include "map/MapManager.h"
#include "map/story/MapStateScenarioPlayer.h"
#include "server/ServerConfigManager.h"
#include "ui/menu/MainMenuTasksPriorities.h"
#include "ui/tutorial/TutorialManager.h"

namespace {

constexpr int WorldMapButtonTutorial = 94;

// The tutorial is drawn for a menu that also has the clan's button.
struct ClanSwitch {
    bool isClanActive = false;
    void Describe(Fields& field) { field("isClanActive", isClanActive); }
};

}  // namespace

WorldMapTutorial::WorldMapTutorial()
    : task(MainMenuTasksPriorities::WorldMapTutorialTask, {*this, &WorldMapTutorial::IsDue},
           {*this, &WorldMapTutorial::Show}, "WorldMapTutorialTask") {}

// Unlocked maps are counted, not known ones: with five maps of which one is unlocked the result is
// false.
bool WorldMapTutorial::HasSeveralMaps() {
    const MapManager& maps = Maps();
    return std::ranges::count_if(maps.MapsMetadata(),
                                 [&maps](const MapMetaData& map) { return maps.IsMapUnlocked(map.mapId); }) > 1;
}

void WorldMapTutorial::Hide() {
    if (ServiceLocator::Has<TutorialManager>()) Tutorials().CheckAndHideTutorial(WorldMapButtonTutorial);
}

bool WorldMapTutorial::IsDue() const {
    // The check for a TutorialManager must stay before Tutorials(), which IsDue uses without a
    // further check.
    return HasSeveralMaps() && ServerConfig::Block<ClanSwitch>("clanServerConfig").isClanActive &&
           ServiceLocator::Has<TutorialManager>() && !Tutorials().IsTutorialShowed(WorldMapButtonTutorial);
}

void WorldMapTutorial::Show(MenuTurn turn) {
    // The menu's turn ends in the callback, so the callback keeps its own copy of the turn.
    Tutorials().CheckThenShowTutorial(WorldMapButtonTutorial, MenuReturnDuration, {}, {*this, [turn] { turn.End(); }});
}
