#pragma once

#include <string>

#include "kit/Delegate.h"

// The season that plays now, as gift codes and saves need it.
namespace RunningSeason {

std::string StorageKey();  // what the keys of its stored values begin with; empty without a season
bool LacksGoldenTicket();  // false without a season, too
// It is the player's at once; the call comes when that has been celebrated.
void GiveGoldenTicket(Delegate<> onCelebrated);

}  // namespace RunningSeason
