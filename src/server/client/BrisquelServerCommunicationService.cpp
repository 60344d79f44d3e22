#include "server/client/BrisquelServerCommunicationService.h"

#include "server/client/URLRepositoryService.h"

BrisquelServerCommunicationService::BrisquelServerCommunicationService()
    : handler(ServiceLocator::Find<URLRepositoryService>().CurrentUrls().JWTServer) {}
