#pragma once

#include "tests/support/server/GameServer.h"

namespace gameserver {

// Fills the server with players, teams, a configuration and one event of each kind that needs a server.
void Populate(GameServer& server);

}  // namespace gameserver
