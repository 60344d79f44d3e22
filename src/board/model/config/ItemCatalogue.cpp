#include "board/model/config/ItemCatalogue.h"

#include "foundation/base/AssetReader.h"

ItemCatalogue::ItemCatalogue() {
    for (const std::string& path : ServiceLocator::Find<AssetReader>().List("board/items")) {
        std::unique_ptr<BaseItemConfig> item = Load<BaseItemConfig>(path);
        if (!item) continue;
        item->id = path.substr(path.rfind('/') + 1);
        byId.emplace(item->id, item.get());
        items.push_back(std::move(item));
    }
}

Ptr<const BaseItemConfig> ItemCatalogue::Find(std::string_view id) const {
    const auto found = byId.find(id);
    return found == byId.end() ? nullptr : found->second;
}
