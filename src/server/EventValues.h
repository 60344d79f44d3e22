#pragma once

#include <string>

// The values that this phone has stored under a live event's id belong to one player. When another player restores his
// game here, they are put aside. He gets his own values back if he has played the event on this phone before.
namespace EventValues {

// Makes the event's values those of the current player. `event` is its id; call this before anything reads the values.
void Claim(const std::string& event);
// The same for all events that have ever run on this phone. Whatever changes the player's id calls this, in one write
// with the change.
void ClaimAll(const std::string& formerPlayer);

}  // namespace EventValues
