#pragma once

#include "tests/support/server/GameServer.h"

namespace gameserver {

// The pursuit as players without a server have it, with what only a server gives to it: prizes for the best on its
// board. On its last day they are claimed.
Event& AddPursuit(GameServer& server);

// A period of its dice game that has begun, with a board for so many days. Its best player gets a bicycle.
Event& AddDicePeriod(GameServer& server, int days);

}  // namespace gameserver
