#pragma once

#include <memory>

#include "foundation/base/Provided.h"
#include "server/ServerConfigManager.h"
#include "server/TimeManager.h"
#include "server/client/BrisquelServerCommunicationService.h"
#include "server/client/ServerConfigRequest.h"
#include "server/client/ServerConnection.h"
#include "server/client/URLRepositoryService.h"
#include "server/client/UserCohortAssignmentManager.h"
#include "server/client/UserProfileManager.h"

// The game's connections to its servers, and what it knows from them. They need the device, the network and the
// configurations.
class ServerServices {
  public:
    ServerServices();

    Provided<URLRepositoryService> urls;
    Provided<UserProfileManager> userProfile;
    std::unique_ptr<ServerConnection> connection;
    std::unique_ptr<CohortManagementServerCommunicator> cohortCommunicator;
    Provided<UserCohortAssignmentManager> cohorts;
    Provided<ServerConfigManager> config;
    Provided<ServerConfigRequest> configRequest;
    Provided<TimeManager> time;
    Provided<BrisquelServerCommunicationService> communication;
};
