#pragma once

#include <string_view>

#include "tests/support/server/World.h"

// Live events in which players compete on a board, with prizes as the real ones have.
namespace gameserver {

// "DevodOvoziv" for explosives, "VivivuviZove" for rainbows, "DizudaRiro" for a colour and with rewards for the group.
// Its players are in silver league; one joins with 20 points.
Event& AddLeague(World& world, std::string_view name);

// Players shoot for badges, with milestones at 10, 25 and 50 of them. Two wins in a row double, three treble a win's.
Event& AddArchery(World& world);

// Teams collect badges, and so do their players. Only who is in a team is offered it.
Event& AddTeamBoxes(World& world);

// Three steps of three boards each, with as long a wait before and twice as long a time for the prizes.
Event& AddSurvival(World& world, std::int64_t stepLength);

// Some who compete already. Their scores go down from the given one.
void AddRivals(World& world, Event& event, int count, int bestScore);

}  // namespace gameserver
