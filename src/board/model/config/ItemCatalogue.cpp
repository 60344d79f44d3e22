#include "board/model/config/ItemCatalogue.h"

#include <algorithm>
#include <fmt/format.h>

#include "board/model/RegisterBoardTypes.h"
#include "board/model/config/TextFile.h"
#include "kit/Json.h"
#include "kit/ValueType.h"

ItemCatalogue::ItemCatalogue(const std::filesystem::path& folder) {
    for (const std::filesystem::path& file : JsonFilesIn(folder)) {
        std::unique_ptr<BaseItemConfig> item;
        const JsonResult result = FromJson(ReadTextFile(file).value_or(""), item);
        if (!result)
            DebugPro::LogError<CoreGameplayLogTag>(fmt::format("{}: {}", file.generic_string(), result.Text()));
        if (!item) continue;
        item->id = file.stem().string();
        byId.emplace(item->id, item.get());
        items.push_back(std::move(item));
    }
}

Ptr<const BaseItemConfig> ItemCatalogue::Find(std::string_view id) const {
    const auto found = byId.find(id);
    return found == byId.end() ? nullptr : found->second;
}
