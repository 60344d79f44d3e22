#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>

#include "board/model/config/BoardConfig.h"
#include "board/model/config/ItemCatalogue.h"
#include "foundation/base/ServiceLocator.h"

// All levels. Each one is read when it is first asked for, and then shared by everybody who asks for it.
class LevelCatalogue : public virtual Service {
  public:
    // Loads a level by its path below assets, such as "levels/level1". Returns null if there is no such level. Mistakes
    // in the level are logged.
    Ptr<BoardConfig> Load(std::string_view path);

    const ItemCatalogue& Items() const { return items; }

  private:
    ItemCatalogue items;
    std::unordered_map<std::string, std::unique_ptr<BoardConfig>> levels;
};

// Names a level in authored data.
struct ResourceBoardConfigAsset {
    void Describe(Fields& field);
    Ptr<BoardConfig> Load() const { return ServiceLocator::Find<LevelCatalogue>().Load(resourcePath); }

    std::string resourcePath;
};
