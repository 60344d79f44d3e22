/*
 * Records which paid looks of map items the player owns, with the profile as the store and keys as
 * the price. Creating the manager first moves purchases saved under the old keys, so later queries
 * find them under a map's id. A purchase spends keys and records the look for the current map. The
 * queries combine price and record, so a look without a price counts as free.
 */
#include "map/selector/MapItemPurchaseManager.h"

#include <fmt/format.h>

#include "economy/GameProfiler.h"
#include "foundation/base/KeyValueStore.h"
#include "foundation/base/PersistentTypes.h"
#include "map/MapManager.h"
#include "map/items/MapItemManager.h"
#include "map/items/MapItem_UserSelect.h"

namespace {

const PersistentBool areOldPurchasesConverted("PurchasableItemsDataConversion");

}  // namespace

MapItemPurchaseManager::MapItemPurchaseManager() {
    if (areOldPurchasesConverted.Get()) return;
    KeyValues().Together([this] {
        ConvertOldSaveData();
        // Set after the conversion, so the old keys are searched again at the next start until one
        // pass has finished.
        areOldPurchasesConverted.Set(true);
    });
}

// When the game had only one map, the keys did not name the map. They belong to the first map that sells the item.
void MapItemPurchaseManager::ConvertOldSaveData() {
    for (const MapItemsData& map : MapItems().MapsItems())
        for (const MapItemUserSelectMetadata& item : map.userSelectItems)
            for (int option = 0; item.hasPurchasable && option < item.elementsCount; ++option) {
                const std::string oldKey = fmt::format("PurchasableItem_{}_{}", item.itemId, option);
                // For item 7 and option 2 the key is "PurchasableItem_7_2". An absent key is
                // skipped, so nothing is written for it.
                if (!KeyValues().HasKey(oldKey)) continue;
                Profile().SavePurchasableCondition(map.mapId, item.itemId, option, KeyValues().GetInt(oldKey) == 1);
                // With the key gone, later maps that sell the same item skip it.
                KeyValues().DeleteKey(oldKey);
            }
}

bool MapItemPurchaseManager::TryPurchaseItem(const MapItem_UserSelect_Single& item, int option) {
    bool isBought = false;
    KeyValues().Together([&] {
        isBought = Profile().TryConsumeKey(item.Costs().at(std::size_t(option)));
        if (isBought) SetItemPurchased(Maps().CurrentMapId(), item.GetItemId(), option);
    });
    return isBought;
}

void MapItemPurchaseManager::SetItemPurchased(std::string_view mapId, int itemId, int itemIndex) {
    Profile().SavePurchasableCondition(mapId, itemId, itemIndex, true);
}

bool MapItemPurchaseManager::IsItemPurchasable(const MapItem_UserSelect_Single& item, int option) const {
    // With costs {0, 5}, option 1 is for sale while options 0 and 2 are free. The range checks
    // come first because operator[] does not check the index.
    return option >= 0 && option < int(item.Costs().size()) && item.Costs()[std::size_t(option)] > 0;
}

bool MapItemPurchaseManager::IsItemAlreadyPurchased(const MapItem_UserSelect_Single& item, int itemIndex) const {
    return IsItemAlreadyPurchased(Maps().CurrentMapId(), item.GetItemId(), itemIndex);
}

bool MapItemPurchaseManager::IsItemAlreadyPurchased(std::string_view mapId, int itemId, int itemIndex) const {
    return Profile().IsPurchasableItemBought(mapId, itemId, itemIndex);
}

std::vector<bool> MapItemPurchaseManager::GetItemsPurchaseCondition(const MapItem_UserSelect_Single& item) const {
    std::vector<bool> available;
    for (int i = 0; i < item.TotalItems(); ++i)
        available.push_back(!IsItemPurchasable(item, i) || IsItemAlreadyPurchased(item, i));
    return available;
}
