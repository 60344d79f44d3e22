#pragma once

#include "tests/support/server/GameServer.h"

namespace gameserver {

// Adds an event that players without a server get in some weeks; here everybody gets it. `changes` is JSON, laid over
// the event's data, for what only a server can add.
//
//     AddLocalEvent(server, "BoatRace");
Event& AddLocalEvent(GameServer& server, const std::string& name, std::string_view changes = "{}");

// Adds the chicken farm with what only a server can give: prizes, and a leaderboard for the last day.
Event& AddFarm(GameServer& server);

}  // namespace gameserver
