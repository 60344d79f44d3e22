#pragma once

#include <string>

#include "kit/Delegate.h"

// The season that plays now, as gift codes and saves need it.
namespace RunningSeason {

std::string StorageKey();  // what the keys of its stored values begin with; empty without a season
bool LacksGoldenTicket();  // false without a season, too
void GiveGoldenTicket(Delegate<> onCelebrated);

}  // namespace RunningSeason
