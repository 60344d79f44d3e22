#include "shell/GameSceneServices.h"

#include "foundation/base/ConfigurationManager.h"

GameSceneServices::GameSceneServices() : doubleRainbow({}, [this] { return player.profiler.LastUnlockedLevel(); }) {
    for (Service* service :
         std::initializer_list<Service*>{&updateManager, &dataManager, &levelCatalogue, &levelManager, &joySystem,
                                         &doubleRainbow, &rainbowBalance, &tiles, &cells, &attachments})
        ServiceLocator::Register(*service);
    ConfigurationManager& configurations = ServiceLocator::Find<ConfigurationManager>();
    configurations.Configure(levelManager);
}
