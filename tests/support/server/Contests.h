#pragma once

#include <string_view>

#include "tests/support/server/World.h"

// Live events in which players compete on a leaderboard, with prizes like the real ones.
namespace gameserver {

// The name says what is collected: "DevodOvoziv" explosives, "VivivuviZove" rainbows, "DizudaRiro" beads of a colour,
// with rewards for the group as well. The players are in the silver league, and need 20 points to join.
Event& AddLeague(World& world, std::string_view name);

// Players win badges, and get a reward at 10, 25 and 50 of them. The second win in a row brings twice as many badges,
// the third three times as many.
Event& AddArchery(World& world);

// Teams and their players collect badges. Only players in a team are offered the event.
Event& AddTeamBoxes(World& world);

// Three steps of three boards each. The wait before the first step is as long as a step, and the time to collect prizes
// after the last one is twice as long.
Event& AddSurvival(World& world, std::int64_t stepLength);

// Adds players who already compete, with scores from `bestScore` down.
void AddRivals(World& world, Event& event, int count, int bestScore);

}  // namespace gameserver
