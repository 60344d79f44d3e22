#pragma once

#include "economy/Reward.h"

namespace ColorOrder {

// Only for showing pins. The puzzle adds them to its own record.
struct MasterMindPinReward : RewardKind<MasterMindPinReward> {
    using RewardKind::RewardKind;
    void Apply() override {}
};

}  // namespace ColorOrder
