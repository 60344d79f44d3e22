#pragma once

#include "liveops/events/treasuredig/GnomeTreasureEventMetaData.h"
#include "liveops/events/treasuredig/GnomeTreasureRewardScrollItem.h"
#include "runtime/interface/ScrollView.h"
#include "ui/TextAdapter.h"

namespace TreasureDig {

// The way to the main prize, with the rewards of each board.
class GnomeTreasureRewardsScrollViewPresenter : public Base {
  public:
    void Setup(const std::vector<GnomeTreasureStepData>& steps, int stepCount);
    void UpdateRewards(int currentStepIndex);

    void Describe(Fields& field) override;

  private:
    void ScrollTo(int step);

    std::vector<Ref<GnomeTreasureRewardScrollItem>> items;  // the last one is the main prize
    Ref<ScrollView> rewardsScrollView;
    Ref<GnomeTreasureRewardScrollItem> itemMolde;
    Ref<GnomeTreasureRewardScrollItem> finalRewardItem;
    Ref<TextAdapter> finalStageText;
    float scrollAnimationDuration = 0.5f;
};

}  // namespace TreasureDig
