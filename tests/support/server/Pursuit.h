#pragma once

#include "tests/support/server/GameServer.h"

namespace gameserver {

// Adds the pursuit that players without a server get, with what only a server can add: prizes for the best players on a
// leaderboard. They can be claimed on the last day.
Event& AddPursuit(GameServer& server);

// Adds a period of the pursuit's dice game. It has just begun, and has a leaderboard for this many days. The best
// player wins a bicycle.
Event& AddDicePeriod(GameServer& server, int days);

}  // namespace gameserver
