#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>

#include "board/model/config/BoardConfig.h"
#include "board/model/config/ItemCatalogue.h"
#include "foundation/base/ServiceLocator.h"

// The levels, each read once, when it is first asked for. Everybody who asks shares it.
class LevelCatalogue : public virtual Service {
  public:
    // By its path below assets, as "levels/level1". None when there is no such level. What is wrong in it is logged.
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
