#include "shell/data/LevelManager.h"

#include "analytics/PlayerFigures.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<SettingsConfigurer<LevelsAndTaskSettings>, AuthoredConfiguration> named(
    "Zoror3.Data.Configuration.LevelsAndTaskConfigurer");

bool LevelManager::IsPlayerFinishedMainCampaign() const {
    return ServiceLocator::Find<PlayerFigures>().LastUnlockedLevel() >= LastPublishedLevelIndex();
}

void LevelsAndTaskSettings::Describe(Fields& field) {
    field("lastPublishedLevelIndex", lastPublishedLevelIndex);
    field("levelConfigs", levelConfigs);
}
