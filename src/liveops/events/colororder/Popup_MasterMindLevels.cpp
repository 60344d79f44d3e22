/*
 * Fills a scrolling list with an item for each level and scrolls to the current one. The items run
 * from top to bottom but the levels from bottom to top, so the order is reversed when the list is
 * filled.
 */
#include "liveops/events/colororder/Popup_MasterMindLevels.h"

#include <algorithm>

#include "kit/ValueType.h"
#include "liveops/events/colororder/ItemList.h"
#include "liveops/events/colororder/LevelListItem.h"

namespace ColorOrder {

const Named<LevelPopupListItem, Base> namedLevelPopupListItem("LevelPopupListItem");
const Named<Popup_MasterMindLevels, GameState> named("Popup_MasterMindLevels");

void LevelPopupListItem::Setup(int level, int currentLevel, int levelCount, const MiniGameRewardContainer& reward) {
    number->SetText(std::to_string(level + 1));
    current->SetActive(level == currentLevel);
    completed->SetActive(level < currentLevel);
    // The lines link neighbours, so the first level has none below and the last one none above. A
    // single level has neither.
    lineBottom->SetActive(level > 0);
    lineTop->SetActive(level < levelCount - 1);
    last->SetActive(level == levelCount - 1);
    ShowRewards(reward, *rewardsContainer, rewardScale, rewardsContainer->Size().x);
}

void Popup_MasterMindLevels::Setup(const std::vector<MasterMindLevel>& levels, int currentLevel) {
    const int count = static_cast<int>(levels.size());
    // With 3 levels, level 0 goes into items[2] and level 2 into items[0].
    const std::vector<Ref<LevelPopupListItem>> items = ResizeList(*scrollRect->Content(), *levelMolde, levels.size());
    for (int level = 0; level < count; ++level)
        items[count - 1 - level]->Setup(level, currentLevel, count, levels[level].reward);
    // Level 2 of 5 gives 2 / 4 = 0.5. A single level would divide by 0. Once all 5 are solved, the
    // current level is 5 and gives 1.25, which SetScroll clamps to the top.
    SetScroll(count > 1 ? static_cast<float>(currentLevel) / static_cast<float>(count - 1) : 0);
}

// Puts the current level into the middle, except near the ends of the list.
void Popup_MasterMindLevels::SetScroll(float progress) {
    const float content = scrollRect->Content()->Size().y, view = scrollRect->GetNode().Size().y;
    // Nothing to scroll if all levels fit, and the divisor below would be 0 or negative.
    if (content <= view) return;
    // With content 1000 and view 400, progress 0.5 gives (500 - 200) / 600 = 0.5, and 0.1 gives a
    // negative value that becomes 0, the bottom.
    scrollRect->SetPosition({0, std::clamp((content * progress - view / 2) / (content - view), 0.f, 1.f)});
}

void LevelPopupListItem::Describe(Fields& field) {
    Base::Describe(field);
    field("number", number);
    field("current", current);
    field("completed", completed);
    field("lineBottom", lineBottom);
    field("lineTop", lineTop);
    field("last", last);
    field("rewardsContainer", rewardsContainer);
    field("rewardScale", rewardScale);
}

void Popup_MasterMindLevels::Describe(Fields& field) {
    GameState::Describe(field);
    field("scrollRect", scrollRect);
    field("levelMolde", levelMolde);
}

}  // namespace ColorOrder
