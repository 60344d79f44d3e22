/*
 * Opens map screens from a table of ids and template paths, and stores the last opened map and an
 * unlock flag for each map. OpenMap checks the id and the template, closes the current screen,
 * opens the new one, and then sets up items and characters before it tells the listeners.
 * OnMapClosed undoes that setup when the screen closes.
 */
#include "map/MapManager.h"

#include <algorithm>
#include <fmt/format.h>

#include "foundation/base/AssetReader.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/Type.h"
#include "map/MapLogTag.h"
#include "map/State_Map.h"
#include "map/items/MapItemManager.h"
#include "map/people/MapCharactersManager.h"
#include "shell/framework/GameManager.h"

const Named<MapLogTag, LogTag> named("Zoror3.Utility.BrisquelLogging.MapLogTag");

namespace {

const PersistentString lastLoadedMapId("LastLoadedMapId");

}  // namespace

void MapMetaData::Describe(Fields& field) {
    field("mapId", mapId);
    field("mapResourcesPath", mapResourcesPath);
}

// The result points into mapsMetadata, so it holds only while that vector is unchanged. If an id
// occurs twice, the first entry wins.
Ptr<const MapMetaData> MapsMetaDatabase::Find(std::string_view mapId) const {
    const auto found = std::ranges::find(mapsMetadata, mapId, &MapMetaData::mapId);
    return found == mapsMetadata.end() ? nullptr : &*found;
}

void MapsMetaDatabase::Describe(Fields& field) {
    field("defaultMap", defaultMap);
    field("mapsMetadata", mapsMetadata);
}

MapManager::MapManager() {
    if (const auto authored = Load<MapsMetaDatabase>("map/maps")) maps = *authored;
    // The stored flag makes the rest run once for each saved game; later starts return early.
    const PersistentBool isDefaultMapSetUnlocked("DefaultMapSetUnlocked");
    if (isDefaultMapSetUnlocked.Get()) return;
    isDefaultMapSetUnlocked.Set(true);
    SetMapUnlocked(maps.defaultMap);
}

Ptr<State_Map> MapManager::OpenMap(std::string_view mapId) {
    OnStartMapChanging.Raise();
    const Ptr<const MapMetaData> map = maps.Find(mapId);
    if (!map) {
        DebugPro::LogException<MapLogTag>(fmt::format("Requested '{}' map ID isn't at MapsMetaDatabase", mapId));
        return nullptr;
    }
    // Checked while the old screen is still open, so a missing template leaves the player where he
    // is.
    if (!Template::Find(map->mapResourcesPath)) return nullptr;
    GameManager& screens = *GameManager::Instance();
    screens.CloseCurrentState();  // before the new map's items register
    const Ptr<State_Map> opened = screens.GoToStateByResourcesPath<State_Map>(map->mapResourcesPath);
    if (!opened) return nullptr;
    currentMap = *opened;
    opened->OnCloseEvent.Add({*this, &MapManager::OnMapClosed});
    MapItems().InitializeCurrentMapItems();
    People().SetupCharactersAnimator();
    lastLoadedMapId.Set(map->mapId);
    SetMapUnlocked(map->mapId);
    OnMapChanged.Raise(*opened);
    return opened;
}

// Clears whatever belongs to the current map, without asking which map that is, so it must have
// run before the next one registers its items.
void MapManager::OnMapClosed() {
    MapItems().ClearCurrentMapItems();
    People().ClearCurrentMapCharactersAnimatorWrappers();
    currentMap = nullptr;
}

// With nothing stored, Get already gives the default map. An unknown id is replaced only in the
// answer; the stored value stays.
std::string MapManager::GetLastLoadedMapId() const {
    const std::string stored = lastLoadedMapId.Get(maps.defaultMap);
    return maps.Find(stored) ? stored : maps.defaultMap;
}

void MapManager::RestoreLastLoadedMapId(std::string_view mapId) { lastLoadedMapId.Set(std::string(mapId)); }

const std::string& MapManager::CurrentMapId() const { return currentMap->MapId(); }

// For the id "town" the key is "MapUnlockStatus_town". Saved games hold these keys, so another
// prefix would lose their unlocked maps.
std::string MapManager::GetMapUnlockDataKey(std::string_view mapId) { return "MapUnlockStatus_" + std::string(mapId); }
bool MapManager::IsMapUnlocked(std::string_view mapId) const {
    return KeepstoreEx::GetBoolean(GetMapUnlockDataKey(mapId));
}
void MapManager::SetMapUnlocked(std::string_view mapId) { KeepstoreEx::SetBoolean(GetMapUnlockDataKey(mapId), true); }
