/*
 * Declares the popup that lists the levels, and the item it repeats for them. An item gets its own
 * level, the current one and their count, and derives from these what it shows.
 */
#pragma once

#include "liveops/events/colororder/MasterMindMetaData.h"
#include "runtime/interface/ScrollView.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"

namespace ColorOrder {

// One level of the list: solved, current or still to come.
class LevelPopupListItem : public Base {
  public:
    void Setup(int level, int currentLevel, int levelCount, const MiniGameRewardContainer& reward);

    void Describe(Fields& field) override;

  private:
    Ref<TextAdapter> number;
    Ref<Node> current;
    Ref<Node> completed;
    Ref<Node> lineBottom;
    Ref<Node> lineTop;
    Ref<Node> last;
    Ref<Node> rewardsContainer;
    float rewardScale = 0.65f;
};

// All levels with their rewards, from the first one at the bottom.
class Popup_MasterMindLevels : public GameState {
  public:
    void Setup(const std::vector<MasterMindLevel>& levels, int currentLevel);

    void Describe(Fields& field) override;

  private:
    // Takes 0 for the first level and 1 for the last.
    void SetScroll(float progress);

    Ref<ScrollView> scrollRect;
    Ref<LevelPopupListItem> levelMolde;
};

}  // namespace ColorOrder
