#include "shell/GameSceneServices.h"

#include "economy/GameProfiler.h"
#include "foundation/base/ConfigurationManager.h"
#include "kit/ValueType.h"
#include "server/ServerConfigManager.h"

GameSceneServices::GameSceneServices() = default;

GameSceneServices::Levels::Levels()
    : doubleRainbow(ServerConfig::Block<DoubleRainbowConfig>("doubleRainbowConfig"),
                    [] { return ServiceLocator::Find<GameProfiler>().LastUnlockedLevel(); }),
      tiles([this] { return doubleRainbow->IsDoubleRainbowActive(); }) {
    ServiceLocator::Find<ConfigurationManager>().Configure(*manager);
}
