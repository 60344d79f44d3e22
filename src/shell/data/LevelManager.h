#pragma once

#include <vector>

#include "board/model/config/LevelCatalogue.h"
#include "foundation/base/AuthoredConfiguration.h"

// The levels of the campaign in their order. An index counts from 0; players read it from 1.
class LevelManager : public virtual Service {
  public:
    // Throws for an index that no level has. None for a level that cannot be read, which is logged.
    Ptr<BoardConfig> GetLevelConfig(int index) const { return levelConfigs.at(index).Load(); }
    int TotalLevels() const { return static_cast<int>(levelConfigs.size()); }
    int LastPublishedLevelIndex() const { return lastPublishedLevelIndex; }
    bool IsPlayerFinishedMainCampaign() const;

    void SetLevels(std::vector<ResourceBoardConfigAsset> value) { levelConfigs = std::move(value); }
    void SetLastPublishedLevelIndex(int value) { lastPublishedLevelIndex = value; }

  private:
    std::vector<ResourceBoardConfigAsset> levelConfigs;
    int lastPublishedLevelIndex = 0;  // who unlocks it has played all there is
};

class LevelsAndTaskConfigurer : public AuthoredConfigurer<LevelManager> {
  public:
    void Describe(Fields& field) override;
    void Configure(LevelManager& levels) override;

  private:
    int lastPublishedLevelIndex = 0;
    std::vector<ResourceBoardConfigAsset> levelConfigs;
};
