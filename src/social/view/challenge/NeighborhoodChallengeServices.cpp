/*
 * Builds the manager from the authored settings and a block of the server's configuration, then
 * connects it to the server addresses and the update loop.
 */
#include "social/view/challenge/NeighborhoodChallengeServices.h"

#include "foundation/base/Authored.h"
#include "kit/ValueType.h"
#include "server/ServerConfigManager.h"
#include "server/client/URLRepositoryService.h"

NeighborhoodChallengeServices::NeighborhoodChallengeServices()
    : manager(Authored<NeighborhoodChallengeSettings>(),
              ServerConfig::Block<NeighborhoodChallengeServerConfig>("neighborhoodChallengeServerConfig")) {
    const auto& servers = ServiceLocator::Find<URLRepositoryService>();
    // The address is looked up at each check, so a later change of the URLs counts too.
    manager->SetServerCheck({servers, [&servers] { return !servers.CurrentUrls().QuillmarkServer.empty(); }});
    ServiceLocator::Find<UpdateManager>().RegisterUpdatable(manager->Ticket());
}
