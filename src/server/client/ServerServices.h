#pragma once

#include "foundation/base/Provided.h"
#include "server/client/BrisquelServerCommunicationService.h"
#include "server/client/URLRepositoryService.h"
#include "server/client/UserProfileManager.h"
#include "server/client/VornhalWebRequestServerConnection.h"

// The game's lines to its servers, which find device, network and configurations.
struct ServerServices {
    Provided<URLRepositoryService> urls;
    Provided<UserProfileManager> userProfile;
    Provided<VornhalWebRequestServerConnection> connection;
    Provided<BrisquelServerCommunicationService> communication;
};
