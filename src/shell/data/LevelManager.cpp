#include "shell/data/LevelManager.h"

#include "analytics/PlayerFigures.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<LevelsAndTaskConfigurer, AuthoredConfiguration> named("Zoror3.Data.Configuration.LevelsAndTaskConfigurer");

bool LevelManager::IsPlayerFinishedMainCampaign() const {
    return ServiceLocator::Find<PlayerFigures>().LastUnlockedLevel() >= lastPublishedLevelIndex;
}

void LevelsAndTaskConfigurer::Describe(Fields& field) {
    field("lastPublishedLevelIndex", lastPublishedLevelIndex);
    field("levelConfigs", levelConfigs);
}

void LevelsAndTaskConfigurer::Configure(LevelManager& levels) {
    levels.SetLevels(levelConfigs);
    levels.SetLastPublishedLevelIndex(lastPublishedLevelIndex);
}
