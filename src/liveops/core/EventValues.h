#pragma once

#include <string>

// What this phone has stored of a live event belongs to whoever plays it. Who restores his game here finds nothing of
// the player before him, and his own values again if he has been here before.
namespace EventValues {

void TurnToPlayer(const std::string& event);  // by its id, before anything reads them

}  // namespace EventValues
