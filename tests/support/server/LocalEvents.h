#pragma once

#include "tests/support/server/GameServer.h"

namespace gameserver {

// An event that players without a server have in some weeks, here for everybody. `changes` are what only a server gives
// to it: JSON, laid over its data.
//
//     AddLocalEvent(server, "BoatRace");
Event& AddLocalEvent(GameServer& server, const std::string& name, std::string_view changes = "{}");

// The chicken farm with what only a server can give: prizes, and a board for the last day.
Event& AddFarm(GameServer& server);

}  // namespace gameserver
