#pragma once

#include <string_view>
#include <vector>

#include "foundation/base/ServiceLocator.h"

class MapItem_UserSelect_Single;

// Which looks of the map's items the player has bought with keys.
class MapItemPurchaseManager : public virtual Service {
  public:
    MapItemPurchaseManager();

    // Returns false, and spends nothing, if the player has too few keys.
    bool TryPurchaseItem(const MapItem_UserSelect_Single& item, int option);
    void SetItemPurchased(std::string_view mapId, int itemId, int itemIndex);

    bool IsItemPurchasable(const MapItem_UserSelect_Single& item, int option) const;  // whether it costs something
    bool IsItemAlreadyPurchased(const MapItem_UserSelect_Single& item, int itemIndex) const;
    bool IsItemAlreadyPurchased(std::string_view mapId, int itemId, int itemIndex) const;
    // Tells for each option whether the player may take it.
    std::vector<bool> GetItemsPurchaseCondition(const MapItem_UserSelect_Single& item) const;

  private:
    void ConvertOldSaveData();
};
