#pragma once

#include "economy/Reward.h"
#include "foundation/platform/Base.h"
#include "runtime/scene/Routine.h"

namespace TreasureDig {

// Shows the rewards of the current board. Once the player has got them, they are taken out one by one, and pickaxes fly
// to their counter.
class GnomeTreasureRewardPresenter : public Base {
  public:
    void UpdateReward(RewardList newRewards);
    Routine Shake();
    Routine PlayClaimedAnimation(Ref<Node> pickaxeCounter);

    void Describe(Fields& field) override;

  private:
    RewardList rewards;
    Ref<Node> rewardRoot;
    float rewardScale = 0.7f;
    float rewardsWidth = 226;  // of all together, at most
    float bundleOpenDuration = 0.15f;
    float innerRewardClaimIntervalAnimation = 0.5f;
    float innerRewardFadeOutDuration = 0.3f;
    float innerRewardFadeOutMoveOffset = 50;
    float pickaxeFlightDuration = 0.7f;
};

}  // namespace TreasureDig
