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
    int elementsCount = 0;  // without downloaded ones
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

// The items of all maps, for code that needs them while their map is not open: assets/map/items.json.
struct MapsItemsDatabase {
    std::vector<MapItemsData> mapsItemsData;

    void Describe(Fields& field);
};

// Knows the items of the open map, and what is stored for the items of all maps. A new value is stored without being
// shown: the item shows it when the map next opens, or when it is told to.
class MapItemManager : public virtual Service {
  public:
    MapItemManager();

    // --- Of the open map. These return the first item with the id, or null.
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
