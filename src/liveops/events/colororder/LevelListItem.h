#pragma once

#include "foundation/platform/Base.h"
#include "liveops/events/colororder/MasterMindMetaData.h"
#include "runtime/interface/Image.h"

namespace ColorOrder {

// Many get smaller, so that the list is no wider than `room`.
void ShowRewards(const MiniGameRewardContainer& container, Node& list, float rewardScale, float room);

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
    float rewardWidth = 138;  // of all together, at most
};

}  // namespace ColorOrder
