#pragma once

#include "economy/Reward.h"

namespace TreasureDig {

// Pickaxes as they are shown. The dig adds them to its own record.
struct GnomeTreasurePickaxeReward : RewardKind<GnomeTreasurePickaxeReward> {
    using RewardKind::RewardKind;
    void Apply() override {}
};

}  // namespace TreasureDig
