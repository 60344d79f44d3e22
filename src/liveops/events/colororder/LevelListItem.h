#pragma once

#include "foundation/platform/Base.h"
#include "liveops/events/colororder/MasterMindMetaData.h"
#include "runtime/interface/Image.h"

namespace ColorOrder {

// Shows the rewards of a level. If there are many, they get smaller, so that the list is no wider than `room`.
void ShowRewards(const MiniGameRewardContainer& container, Node& list, float rewardScale, float room);

// A level on the strip beside the table. The current one also shows its rewards.
class LevelListItem : public Base {
  public:
    void Setup(int level, int currentLevel, const MiniGameRewardContainer& reward);

    void Describe(Fields& field) override;

  private:
    Ref<Image> dot;
    Ref<Node> bubble;
    Ref<Node> rewards;
    float rewardScale = 1;
    float rewardWidth = 200;  // of all rewards together, at most
};

}  // namespace ColorOrder
