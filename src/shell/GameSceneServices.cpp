#include "shell/GameSceneServices.h"

#include "economy/GameProfiler.h"
#include "kit/ValueType.h"
#include "server/ServerConfigManager.h"

GameSceneServices::GameSceneServices() = default;

GameSceneServices::Levels::Levels()
    : doubleRainbow(ServerConfig::Block<DoubleRainbowConfig>("doubleRainbowConfig"),
                    Question<int>(ServiceLocator::Find<GameProfiler>(), &GameProfiler::LastUnlockedLevel)),
      tiles(Question<bool>(*doubleRainbow, &DoubleRainbowManager::IsDoubleRainbowActive)) {}
