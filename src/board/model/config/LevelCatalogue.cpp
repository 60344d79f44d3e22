/*
 * Reads a level on the first request and keeps it by its path, so that later requests get the same
 * object.
 */
#include "board/model/config/LevelCatalogue.h"

#include "board/model/CoreGameplayLogTag.h"
#include "board/model/config/LevelFile.h"
#include "foundation/base/AssetReader.h"

Ptr<BoardConfig> LevelCatalogue::Load(std::string_view path) {
    // Failed loads are not stored, so asking for such a path again reads it again.
    if (const auto known = levels.find(std::string(path)); known != levels.end()) return known->second.get();

    const std::optional<std::string> text = ServiceLocator::Find<AssetReader>().ReadText(path);
    if (!text) return nullptr;
    auto level = std::make_unique<BoardConfig>();
    const JsonResult result = ReadLevel(*text, items, *level);
    // Problems such as an unknown item are logged, but the level is still used. Only text that
    // could not be parsed makes the result null.
    if (!result) DebugPro::LogError<CoreGameplayLogTag>(std::string(path) + ":\n" + result.Text());
    if (!result.parsed) return nullptr;
    level->name = path.substr(path.rfind('/') + 1);
    // The level stays at its own address on the heap, so pointers handed out earlier remain valid
    // when the map grows.
    return levels.emplace(path, std::move(level)).first->second.get();
}

void ResourceBoardConfigAsset::Describe(Fields& field) { field("resourcePath", resourcePath); }
