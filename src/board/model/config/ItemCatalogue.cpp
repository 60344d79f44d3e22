/*
 * Loads the items once, in the constructor, and afterwards answers searches by id from an index
 * that points into the owned list.
 */
#include "board/model/config/ItemCatalogue.h"

#include <exception>
#include <fmt/format.h>

#include "board/model/CoreGameplayLogTag.h"
#include "foundation/base/AssetReader.h"

namespace {

// Boards and the editor ask every item for its type, and would fail if an item had none.
bool HasType(const BaseItemConfig& item, std::string_view path) {
    try {
        item.GetItemType();
        return true;
    } catch (const std::exception& reason) {
        DebugPro::LogError<CoreGameplayLogTag>(fmt::format("{}: {}", path, reason.what()));
        return false;
    }
}

}  // namespace

ItemCatalogue::ItemCatalogue() {
    for (const std::string& path : ServiceLocator::Find<AssetReader>().List("board/items")) {
        std::unique_ptr<BaseItemConfig> item = Load<BaseItemConfig>(path);
        // The null test has to come first, because HasType dereferences the item.
        if (!item || !HasType(*item, path)) continue;
        // The path "board/items/Grass" gives the id "Grass". A path without a slash is used whole,
        // since npos + 1 is 0.
        item->id = path.substr(path.rfind('/') + 1);
        // The key is a view of the item's own id, so the id must not change afterwards. Moving the
        // unique_ptr leaves the item where it is and keeps the view valid. If an id occurs twice,
        // the index keeps the first item, while the list holds both.
        byId.emplace(item->id, item.get());
        items.push_back(std::move(item));
    }
}

Ptr<const BaseItemConfig> ItemCatalogue::Find(std::string_view id) const {
    const auto found = byId.find(id);
    return found == byId.end() ? nullptr : found->second;
}
