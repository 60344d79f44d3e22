#pragma once

#include "liveops/events/treasuredig/GnomeTreasureEventMetaData.h"
#include "liveops/events/treasuredig/GnomeTreasureRewardBundlePresenter.h"
#include "runtime/interface/Image.h"

namespace TreasureDig {

// The rewards of one board, in the row of all boards. Several rewards lie in a chest, and a tap shows what is in it.
class GnomeTreasureRewardScrollItem : public Base {
  public:
    enum class ItemState { Normal = 0, Current = 1, Claimed = 2 };

    void Setup(const GnomeTreasureStepData& step);
    void SetState(ItemState state);
    void OnClick();

    void Describe(Fields& field) override;

  private:
    void ReplaceChest(Node& chest);

    RewardList rewards;
    Ref<Node> singleRewardParent;
    Ref<GnomeTreasureRewardBundlePresenter> rewardBundle;
    Ref<Node> currentFrame;
    Ref<Node> claimedOverlay;
    Ref<Image> wayFill;  // to the next one
};

}  // namespace TreasureDig
