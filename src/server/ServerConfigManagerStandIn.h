#pragma once

#include "server/ServerConfigManager.h"

// The built-in document, until there is a server to ask.
class ServerConfigManagerStandIn : public ServerConfigManager {};
