/*
 * Keeps the lists of items on the open map and reads and writes the number stored for an item,
 * addressed by map id and item id. State items add themselves to their list when they are created;
 * InitializeCurrentMapItems then calls Init on what is registered, and ClearCurrentMapItems
 * empties the lists. The database loaded in the constructor names items by map, so the conversion
 * and the reset can reach stored values without live items. The overloads that take an item fill
 * in the open map's id and go through the same stored values as those that take ids.
 */
#include "map/items/MapItemManager.h"

#include <algorithm>
#include <fmt/format.h>

#include "economy/MapItemValues.h"
#include "foundation/base/AssetReader.h"
#include "foundation/base/KeyValueStore.h"
#include "map/MapManager.h"
#include "map/items/MapItem_State.h"
#include "map/items/MapItem_UserSelect.h"

namespace {

// Stored itself, so the conversion of the old keys is not repeated on later starts.
const PersistentBool isOldSaveDataConverted("MapItemCenterOldSaveDataConversion");

const std::string& CurrentMapId() { return Maps().CurrentMapId(); }

template <class Item>
Ptr<Item> FirstOf(const std::vector<Ref<Item>>& items, int itemId) {
    // Searches in order of registration, so with a duplicate id the item that registered earlier
    // wins.
    const auto found =
        std::ranges::find_if(items, [itemId](const Ref<Item>& one) { return one->GetItemId() == itemId; });
    return found == items.end() ? nullptr : found->Get();
}

void MoveValue(const std::string& from, const std::string& to) {
    KeyValueStore& store = KeyValues();
    // Without this check a missing old key would still write a number to the new key, and the item
    // would no longer fall back to its default.
    if (!store.HasKey(from)) return;
    store.SetInt(to, store.GetInt(from));
    store.DeleteKey(from);
}

}  // namespace

void MapItemUserSelectMetadata::Describe(Fields& field) {
    field("itemType", itemType);
    field("itemId", itemId);
    field("elementsCount", elementsCount);
    field("hasPurchasable", hasPurchasable);
}

void MapItemStateMetaData::Describe(Fields& field) {
    field("itemType", itemType);
    field("itemId", itemId);
    field("initIndex", initIndex);
}

void MapItemsData::Describe(Fields& field) {
    field("mapId", mapId);
    field("userSelectItems", userSelectItems);
    field("stateItems", stateItems);
}

void MapsItemsDatabase::Describe(Fields& field) { field("mapsItemsData", mapsItemsData); }

MapItemManager::MapItemManager() {
    // If nothing can be loaded the database stays empty, and ResetMapItems then finds no keys to
    // delete.
    if (const auto authored = Load<MapsItemsDatabase>("map/items")) mapsItemsDatabase = *authored;
}

void MapItemManager::RegisterMapItem_State(MapItem_State& item) { currentMapStateItems.push_back(item); }
void MapItemManager::RegisterMapItem_UserSelect(MapItem_UserSelect& item) { currentMapUserSelectItems.push_back(item); }

void MapItemManager::InitializeCurrentMapItems() {
    // Has to come before the Init calls below, because they read the keys that name the map.
    if (!isOldSaveDataConverted.Get())
        KeyValues().Together([this] {
            ConvertAndDeleteSingleMapSaveDataToMultiMap();
            // Set after the moves and within the same Together call, so the flag goes with the
            // values it speaks for.
            isOldSaveDataConverted.Set(true);
        });
    // By index, as a look that an item creates may bring further items, which register meanwhile.
    for (std::size_t i = 0; i < currentMapStateItems.size(); ++i) currentMapStateItems[i]->Init();
    for (std::size_t i = 0; i < currentMapUserSelectItems.size(); ++i) currentMapUserSelectItems[i]->Init();
}

// Lookups go by item id alone. Items left over from an earlier map would stand first in the lists
// and be found in place of new ones with the same id.
void MapItemManager::ClearCurrentMapItems() {
    currentMapStateItems.clear();
    currentMapUserSelectItems.clear();
}

// When the game had only one map, the keys did not name the map.
void MapItemManager::ConvertAndDeleteSingleMapSaveDataToMultiMap() {
    const std::string& mapId = Maps().DefaultMapId();
    const auto map = std::ranges::find(MapsItems(), mapId, &MapItemsData::mapId);
    if (map == MapsItems().end()) return;
    // For item 7, the value under "mapItemSelectedIndex_7" moves to the key for the default map
    // and item 7, and the old key is deleted. An item without an old value is left as it is.
    for (const MapItemUserSelectMetadata& item : map->userSelectItems)
        MoveValue(fmt::format("mapItemSelectedIndex_{}", item.itemId),
                  MapItemValues::SelectedOptionKey(mapId, item.itemId));
    for (const MapItemStateMetaData& item : map->stateItems)
        MoveValue(fmt::format("mapItemStateIndex_{}", item.itemId), MapItemValues::StateKey(mapId, item.itemId));
}

// Deletes the keys of the items that the database lists, whichever map is open. Items on the open
// map are not redrawn; the next read gives -1 for a selection and the caller's initIndex for a
// state.
void MapItemManager::ResetMapItems() {
    KeyValueStore& store = KeyValues();
    store.Together([this, &store] {
        for (const MapItemsData& map : MapsItems()) {
            for (const MapItemUserSelectMetadata& item : map.userSelectItems)
                store.DeleteKey(MapItemValues::SelectedOptionKey(map.mapId, item.itemId));
            for (const MapItemStateMetaData& item : map.stateItems)
                store.DeleteKey(MapItemValues::StateKey(map.mapId, item.itemId));
        }
    });
}

Ptr<MapItem_State> MapItemManager::GetStateItemFromCurrentMap(int itemId) const {
    return FirstOf(currentMapStateItems, itemId);
}
Ptr<MapItem_UserSelect> MapItemManager::GetUserSelectItemFromCurrentMap(int itemId) const {
    return FirstOf(currentMapUserSelectItems, itemId);
}

int MapItemManager::GetUserSelectItemSelectedIndex(const MapItem_UserSelect& item) const {
    return GetUserSelectItemSelectedIndex(item.GetItemId(), CurrentMapId());
}
void MapItemManager::SetUserSelectItemSelectedIndex(const MapItem_UserSelect& item, int selectedIndex) {
    SaveUserSelectItemSelectedIndex(item.GetItemId(), CurrentMapId(), selectedIndex);
}
// Returns -1 when nothing is stored, which keeps "no choice yet" apart from option 0.
int MapItemManager::GetUserSelectItemSelectedIndex(int itemId, std::string_view mapId) const {
    return MapItemValues::SelectedOption(mapId, itemId).Get(-1);
}
void MapItemManager::SaveUserSelectItemSelectedIndex(int itemId, std::string_view mapId, int selectedIndex) {
    MapItemValues::SelectedOption(mapId, itemId).Set(selectedIndex);
}

int MapItemManager::GetStateItemStateIndex(const MapItem_State& item, int initIndex) const {
    return GetStateItemStateIndexStatic(item.GetItemId(), CurrentMapId(), initIndex);
}
void MapItemManager::SetStateItemStateIndex(const MapItem_State& item, int stateIndex) {
    SaveStateItemStateIndex(item.GetItemId(), CurrentMapId(), stateIndex);
}
// The caller decides what a missing value means: a single item passes its own initial state, while
// groups and related items pass -1 to find out whether anything is stored.
int MapItemManager::GetStateItemStateIndexStatic(int itemId, std::string_view mapId, int initIndex) {
    return MapItemValues::State(mapId, itemId).Get(initIndex);
}
void MapItemManager::SaveStateItemStateIndex(int itemId, std::string_view mapId, int stateIndex) {
    MapItemValues::State(mapId, itemId).Set(stateIndex);
}
