#pragma once

#include "server/ServerConfigManager.h"

// The document of a game without a version.
class ServerConfigManagerStandIn : public ServerConfigManager {
  public:
    ServerConfigManagerStandIn() : ServerConfigManager(0) {}
};
