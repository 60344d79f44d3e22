#pragma once

#include <string>
#include <vector>

#include "foundation/base/PersistentTypes.h"
#include "kit/Delegate.h"

// The season that plays now, as gift codes and saves need it.
namespace RunningSeason {

std::string Id();                         // empty without a season
std::vector<StoredValue> ForCloudSave();  // the player's progress in it
bool LacksGoldenTicket();                 // false without a season, too
// It is the player's from this write on. What it brings comes with its celebration, or else with the next start.
void StoreGoldenTicket();
void CelebrateGoldenTicket(Delegate<> onCelebrated);

}  // namespace RunningSeason
