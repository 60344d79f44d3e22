#pragma once

#include <string>

// What this phone has stored about a live event belongs to the player who played it. When another player restores his
// game here, these values are put aside. He gets his own values back if he has played here before.
namespace EventValues {

void TurnToPlayer(const std::string& event);  // `event` is its id; call this before anything reads the values

}  // namespace EventValues
