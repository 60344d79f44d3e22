#pragma once

#include "ui/rewards/BaseRewardPresentation.h"

namespace Joker {

// What the player has found so far, one of each kind.
class JokerRewardsPresentation : public Base {
  public:
    void AddToCollected(BaseRewardPresentation& found);  // it flies there
    void SetAllCollectedRewardsToGrayMode();
    void SetAllCollectedRewardsToColorMode();

    void Describe(Fields& field) override;

  private:
    Node& NextCell();
    void Merge(BaseRewardPresentation& found, BaseRewardPresentation& same);

    std::vector<Ref<BaseRewardPresentation>> rewardsCollected;
    Ref<Node> collectedRewardsHolder;
    Ref<Node> rewardGridMolde;
    std::vector<Ref<Node>> freeCells;  // of the last row; the last of them is used next
    float rewardScale = 0.8f;
};

}  // namespace Joker
