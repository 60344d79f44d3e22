/*
 * Builds maps from their templates on first demand and searches them for items by id. Each item
 * lookup goes through GetMap, which keeps the built nodes in loadedMaps, so that later calls
 * search the same ones.
 */
#include "map/items/MapItemDatabase.h"

#include "map/MapManager.h"
#include "map/State_Map.h"
#include "map/items/MapItem_State.h"
#include "map/items/MapItem_UserSelect.h"
#include "runtime/templates/Template.h"

MapItemDatabase::MapItemDatabase() = default;
// Defined here because the header only declares Node, and deleting the owned nodes needs the full
// type.
MapItemDatabase::~MapItemDatabase() = default;

Ptr<State_Map> MapItemDatabase::GetMap(std::string_view mapId) {
    auto known = loadedMaps.find(mapId);
    if (known == loadedMaps.end()) {
        const std::vector<MapMetaData>& maps = Maps().MapsMetadata();
        const auto map = std::ranges::find(maps, mapId, &MapMetaData::mapId);
        const Ptr<const Template> source = map == maps.end() ? nullptr : Template::Find(map->mapResourcesPath);
        std::unique_ptr<Node> made = source ? source->Make() : nullptr;
        // A failure is not remembered: the next call for this id tries again.
        if (!made) return nullptr;
        known = loadedMaps.emplace(mapId, std::move(made)).first;
    }
    return known->second->Find<State_Map>(Search::Everything);
}

Ptr<MapItem_State> MapItemDatabase::GetMapItem_State(std::string_view mapId, int itemId) {
    return Find<MapItem_State>(mapId, itemId);
}

Ptr<MapItem_UserSelect> MapItemDatabase::GetMapItem_UserSelect(std::string_view mapId, int itemId) {
    return Find<MapItem_UserSelect>(mapId, itemId);
}

template <class Item>
Ptr<Item> MapItemDatabase::Find(std::string_view mapId, int itemId) {
    const Ptr<State_Map> map = GetMap(mapId);
    Ptr<Item> found;
    if (!map) return found;
    // There is no early exit, which is what lets the last of several equal ids win.
    for (const Ref<Item>& item : map->GetNode().FindAll<Item>(Search::Everything))
        if (item->GetItemId() == itemId) found = item.Get();
    return found;
}
