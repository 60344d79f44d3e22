#pragma once

#include "economy/Reward.h"

namespace TreasureDig {

// Only for showing pickaxes. The dig adds them to its own record.
struct GnomeTreasurePickaxeReward : RewardKind<GnomeTreasurePickaxeReward> {
    using RewardKind::RewardKind;
    void Apply() override {}
};

}  // namespace TreasureDig
