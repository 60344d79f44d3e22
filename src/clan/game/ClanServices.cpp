/*
 * Creates all of the clan's parts or none, by a single check when the services are constructed.
 */
#include "clan/game/ClanServices.h"

#include "clan/game/ClanServerConfig.h"
#include "server/client/BrisquelServerCommunicationService.h"

namespace Clan {

ClanServices::ClanServices() {
    if (ClanServerConfig::Current().isClanActive) parts.emplace();
}

ClanServices::Parts::Parts()
    : clan(ServiceLocator::Find<BrisquelServerCommunicationService>().ServerRequestHandler()) {}

}  // namespace Clan
