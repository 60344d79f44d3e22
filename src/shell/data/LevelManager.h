#pragma once

#include <vector>

#include "board/model/config/LevelCatalogue.h"
#include "foundation/base/Authored.h"

struct LevelsAndTaskSettings {
    void Describe(Fields& field);

    int lastPublishedLevelIndex = 0;  // a player who unlocks it has played all there is
    std::vector<ResourceBoardConfigAsset> levelConfigs;
};

// The levels of the campaign in their order. An index counts from 0; players see it counted from 1.
class LevelManager : public virtual Service {
  public:
    // Throws if no level has this index. Returns none if the level cannot be read, and logs why.
    Ptr<BoardConfig> GetLevelConfig(int index) const { return settings.levelConfigs.at(index).Load(); }
    int TotalLevels() const { return static_cast<int>(settings.levelConfigs.size()); }
    int LastPublishedLevelIndex() const { return settings.lastPublishedLevelIndex; }
    bool IsPlayerFinishedMainCampaign() const;

    void SetLevels(std::vector<ResourceBoardConfigAsset> value) { settings.levelConfigs = std::move(value); }
    void SetLastPublishedLevelIndex(int value) { settings.lastPublishedLevelIndex = value; }

  private:
    LevelsAndTaskSettings settings = Authored<LevelsAndTaskSettings>();
};
