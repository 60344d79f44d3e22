#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>

#include "board/model/config/BoardConfig.h"
#include "board/model/config/ItemCatalogue.h"
#include "foundation/base/ServiceLocator.h"

// The levels by name, each read once, when it is first asked for. Whoever asks shares the same level.
class LevelCatalogue : public virtual Service {
  public:
    // The folder holds board/items and levels.
    LevelCatalogue(std::filesystem::path assets, ChallengeRecord& challengeRecord);

    // None when there is no such level. What is wrong in its file is logged.
    Ptr<BoardConfig> Load(std::string_view name);

    const ItemCatalogue& Items() const { return items; }

  private:
    std::filesystem::path assets;
    ChallengeRecord& challengeRecord;
    ItemCatalogue items;
    std::unordered_map<std::string, std::unique_ptr<BoardConfig>> levels;
};
