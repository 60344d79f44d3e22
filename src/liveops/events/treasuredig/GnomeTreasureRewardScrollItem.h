#pragma once

#include "economy/Reward.h"
#include "foundation/platform/Base.h"
#include "runtime/interface/Image.h"

namespace TreasureDig {

// What one board pays, in the row of all of them. Several rewards lie in a chest, and a tap tells which.
class GnomeTreasureRewardScrollItem : public Base {
  public:
    enum class ItemState { Normal = 0, Current = 1, Claimed = 2 };

    void Setup(RewardList newRewards, bool leadsToTheLeft);
    void SetState(ItemState state);
    void OnClick();

    void Describe(Fields& field) override;

  private:
    RewardList rewards;
    Ref<Node> singleRewardParent;
    Ref<Image> rewardBundle;
    Ref<Node> currentFrame;
    Ref<Node> claimedOverlay;
    Ref<Node> way;  // to the next one
    Ref<Image> wayFill;
};

}  // namespace TreasureDig
