#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "board/model/config/BaseItemConfig.h"

// Every item that levels may place, read once from the files of a folder. Their ids are the files' names.
class ItemCatalogue {
  public:
    // Files that hold no item are logged and left out.
    explicit ItemCatalogue(const std::filesystem::path& folder);

    Ptr<const BaseItemConfig> Find(std::string_view id) const;
    const std::vector<std::unique_ptr<BaseItemConfig>>& All() const { return items; }  // by id

  private:
    std::vector<std::unique_ptr<BaseItemConfig>> items;
    std::unordered_map<std::string_view, const BaseItemConfig*> byId;
};
