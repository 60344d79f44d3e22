#pragma once

#include <vector>

#include "economy/Reward.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/Delegate.h"

namespace Rewards {

// Gives the reward and stores the values as one, then shows what the player got.
void Give(Reward& reward, const std::vector<StoredValue>& values, Delegate<> onClosed = {});
// What is the player's already. `onClosed` always comes, also when nothing could be shown.
void Show(const Reward& reward, Delegate<> onClosed = {});

}  // namespace Rewards
