#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "foundation/base/ServiceLocator.h"
#include "kit/Describe.h"
#include "map/items/FetchableMapItemElements.h"

class MapItem_State;
class MapItem_UserSelect;

struct MapItemUserSelectMetadata {
    std::string itemType;  // the class of the item
    int itemId = 0;
    int elementsCount = 0;  // its own options
    bool hasPurchasable = false;

    void Describe(Fields& field);
    bool operator==(const MapItemUserSelectMetadata&) const = default;
};

struct MapItemStateMetaData {
    std::string itemType;
    int itemId = 0;
    int initIndex = 0;

    void Describe(Fields& field);
    bool operator==(const MapItemStateMetaData&) const = default;
};

struct MapItemsData {
    std::string mapId;
    std::vector<MapItemUserSelectMetadata> userSelectItems;
    std::vector<MapItemStateMetaData> stateItems;

    void Describe(Fields& field);
    bool operator==(const MapItemsData&) const = default;
};

// What there is on each map, for whoever needs it of one that is not open: assets/map/items.json.
struct MapsItemsDatabase {
    std::vector<MapItemsData> mapsItemsData;

    void Describe(Fields& field);
};

// The items of the open map, and what is stored of those of all maps. A stored value is seen when the item next shows
// it: when the map opens, or when the item is told.
class MapItemManager : public virtual Service {
  public:
    MapItemManager();

    // --- Of the open map. The first item with the id; none when there is no such item.
    Ptr<MapItem_State> GetStateItemFromCurrentMap(int itemId) const;
    Ptr<MapItem_UserSelect> GetUserSelectItemFromCurrentMap(int itemId) const;
    const std::vector<Ref<MapItem_State>>& CurrentMapStateItems() const { return currentMapStateItems; }
    const std::vector<Ref<MapItem_UserSelect>>& CurrentMapUserSelectItems() const { return currentMapUserSelectItems; }

    int GetUserSelectItemSelectedIndex(const MapItem_UserSelect& item) const;  // -1: nothing is chosen
    void SetUserSelectItemSelectedIndex(const MapItem_UserSelect& item, int selectedIndex);
    int GetStateItemStateIndex(const MapItem_State& item, int initIndex) const;
    void SetStateItemStateIndex(const MapItem_State& item, int stateIndex);

    // --- Of any map
    int GetUserSelectItemSelectedIndex(int itemId, std::string_view mapId) const;
    void SaveUserSelectItemSelectedIndex(int itemId, std::string_view mapId, int selectedIndex);
    int GetStateItemStateIndex(int itemId, std::string_view mapId, int initIndex) const {
        return GetStateItemStateIndexStatic(itemId, mapId, initIndex);
    }
    static int GetStateItemStateIndexStatic(int itemId, std::string_view mapId, int initIndex);
    void SaveStateItemStateIndex(int itemId, std::string_view mapId, int stateIndex);
    void ResetMapItems();
    const std::vector<MapItemsData>& MapsItems() const { return mapsItemsDatabase.mapsItemsData; }

    FetchableMapItemElementsController& FetchableElements() { return fetchableMapItemElementsController; }

    // --- For the items and the map manager
    void RegisterMapItem_State(MapItem_State& item);
    void RegisterMapItem_UserSelect(MapItem_UserSelect& item);
    void InitializeCurrentMapItems();
    void ClearCurrentMapItems();

  private:
    void ConvertAndDeleteSingleMapSaveDataToMultiMap();

    MapsItemsDatabase mapsItemsDatabase;
    std::vector<Ref<MapItem_State>> currentMapStateItems;
    std::vector<Ref<MapItem_UserSelect>> currentMapUserSelectItems;
    FetchableMapItemElementsController fetchableMapItemElementsController;
};
inline MapItemManager& MapItems() { return ServiceLocator::Find<MapItemManager>(); }
