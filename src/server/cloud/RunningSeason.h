#pragma once

#include <string>
#include <vector>

#include "foundation/base/PersistentTypes.h"
#include "kit/Delegate.h"

// The running season, as far as gift codes and saves need it.
namespace RunningSeason {

std::vector<StoredValue> ForCloudSave();  // the player's progress in it
bool LacksGoldenTicket();                 // also false without a season
// The player owns the ticket from this write on. Its benefits come with the celebration, or else with the next start.
void StoreGoldenTicket();
void CelebrateGoldenTicket(Delegate<> onCelebrated);

}  // namespace RunningSeason
