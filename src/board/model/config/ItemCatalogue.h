#pragma once

#include <memory>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "board/model/config/BaseItemConfig.h"

// Every item that levels may place. The files in assets/board/items hold one each, and their names are the items' ids.
class ItemCatalogue {
  public:
    // Reads them all. A file that holds no item is logged and left out.
    ItemCatalogue();

    Ptr<const BaseItemConfig> Find(std::string_view id) const;
    const std::vector<std::unique_ptr<BaseItemConfig>>& All() const { return items; }  // by id

  private:
    std::vector<std::unique_ptr<BaseItemConfig>> items;
    std::unordered_map<std::string_view, const BaseItemConfig*> byId;
};
