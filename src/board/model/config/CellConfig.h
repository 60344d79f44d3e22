#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "board/model/config/BaseItemConfig.h"

// A square's reference to an item: the item's id in the file and, once the level is loaded, the item itself.
class ItemReference {
  public:
    ItemReference() = default;
    ItemReference(const BaseItemConfig& item) : id(item.id), item(item) {}

    const std::string& Id() const { return id; }
    // Null if no item has this id.
    Ptr<const BaseItemConfig> Get() const { return item; }
    void Resolve(Ptr<const BaseItemConfig> found) { item = found; }

    std::string ToText() const { return id; }
    static bool FromText(std::string_view text, ItemReference& reference);

  private:
    std::string id;
    Ptr<const BaseItemConfig> item;
};

struct CellConfig {
    void Describe(Fields& field);

    std::vector<ItemReference> itemsArr;   // the tiles, from the bottom
    std::vector<ItemReference> cItemsArr;  // the floor from the bottom, and the extras
    bool haveBoat = false;                 // a lily pad, where the floor is a river
    int riverExitIndex = -1;               // the square into which the river flows
    int portalExitIndex = -1;
};
