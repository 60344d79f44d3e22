#include "social/view/challenge/NeighborhoodChallengeServices.h"

#include "foundation/base/Authored.h"
#include "kit/ValueType.h"
#include "server/ServerConfigManager.h"

NeighborhoodChallengeServices::NeighborhoodChallengeServices()
    : manager(Authored<NeighborhoodChallengeSettings>(),
              ServerConfig::Block<NeighborhoodChallengeServerConfig>("neighborhoodChallengeServerConfig")) {
    ServiceLocator::Find<UpdateManager>().RegisterUpdatable(manager->Ticket());
}
