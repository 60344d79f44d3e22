#pragma once

#include "foundation/base/EventManager.h"
#include "server/ServerConfigData.h"

// Holds the server's latest document, or the built-in one.
class ServerConfigManager : public virtual Service {
  public:
    ServerConfigData data;
};

// There is a new document.
struct ServerConfigEvent : GameEvent {
    explicit ServerConfigEvent(const ServerConfigData& serverConfigData) : serverConfigData(serverConfigData) {}

    const ServerConfigData& serverConfigData;
};
