#include "board/model/config/LevelCatalogue.h"

#include <fmt/format.h>
#include <utility>

#include "board/model/RegisterBoardTypes.h"
#include "board/model/config/LevelFile.h"
#include "board/model/config/TextFile.h"

LevelCatalogue::LevelCatalogue(std::filesystem::path assets, ChallengeRecord& challengeRecord)
    : assets(std::move(assets)), challengeRecord(challengeRecord), items(this->assets / "board/items") {}

Ptr<BoardConfig> LevelCatalogue::Load(std::string_view name) {
    std::unique_ptr<BoardConfig>& level = levels[std::string(name)];
    if (level) return level.get();

    const std::filesystem::path file = assets / "levels" / fmt::format("{}.json", name);
    const std::optional<std::string> text = ReadTextFile(file);
    if (!text) return nullptr;
    auto read = std::make_unique<BoardConfig>();
    const JsonResult result = ReadLevel(*text, items, *read);
    if (!result) DebugPro::LogError<CoreGameplayLogTag>(fmt::format("{}: {}", file.generic_string(), result.Text()));
    if (!result.parsed) return nullptr;
    read->name = name;
    read->challengeRecord = challengeRecord;
    level = std::move(read);
    return level.get();
}
