#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "foundation/base/ServiceLocator.h"
#include "kit/Describe.h"
#include "kit/Signal.h"

class State_Map;

struct MapMetaData {
    std::string mapId;
    std::string mapResourcesPath;  // of the template of its screen

    void Describe(Fields& field);
};

// All maps of the game: assets/map/maps.json.
struct MapsMetaDatabase {
    std::string defaultMap;  // the first one, open from the start
    std::vector<MapMetaData> mapsMetadata;

    Ptr<const MapMetaData> Find(std::string_view mapId) const;
    void Describe(Fields& field);
};

// Opens the maps, one at a time, and remembers where the player was. None is open while a level is played.
class MapManager : public virtual Service {
  public:
    MapManager();

    // Returns null if there is no such map. Then nothing changes.
    Ptr<State_Map> OpenMap(std::string_view mapId);
    Ptr<State_Map> OpenLastLoadedMap() { return OpenMap(GetLastLoadedMapId()); }
    // Always a map that exists: the stored id may come from a later version of the game.
    std::string GetLastLoadedMapId() const;
    void RestoreLastLoadedMapId(std::string_view mapId);  // only stores it, for a restored game

    bool IsInMap() const { return bool(currentMap); }
    Ptr<State_Map> CurrentMap() const { return currentMap.Get(); }
    const std::string& CurrentMapId() const;  // only while one is open
    const std::string& DefaultMapId() const { return maps.defaultMap; }
    const std::vector<MapMetaData>& MapsMetadata() const { return maps.mapsMetadata; }

    bool IsMapUnlocked(std::string_view mapId) const;
    void SetMapUnlocked(std::string_view mapId);
    static std::string GetMapUnlockDataKey(std::string_view mapId);

    Signal<> OnStartMapChanging;
    Signal<State_Map&> OnMapChanged;  // its items already show their stored states

  private:
    void OnMapClosed();

    MapsMetaDatabase maps;
    Ref<State_Map> currentMap;
};
inline MapManager& Maps() { return ServiceLocator::Find<MapManager>(); }
