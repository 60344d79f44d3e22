#pragma once

#include "foundation/platform/Base.h"
#include "liveops/events/colororder/MasterMindMetaData.h"
#include "runtime/interface/Image.h"

namespace ColorOrder {

void ShowRewards(const MiniGameRewardContainer& container, Node& list, float rewardScale);

// A level on the strip beside the table. The one that is played says what it brings.
class LevelListItem : public Base {
  public:
    void Setup(int level, int currentLevel, const MiniGameRewardContainer& reward);

    void Describe(Fields& field) override;

  private:
    Ref<Image> dot;
    Ref<Node> bubble;
    Ref<Node> rewards;
    float rewardScale = 0.58f;
};

}  // namespace ColorOrder
