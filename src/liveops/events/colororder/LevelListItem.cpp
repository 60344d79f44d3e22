/*
 * Draws one level of the strip as done, current or still to come, and fills the bubble of the
 * current one with its rewards. `ShowRewards` rebuilds its list from nothing on each call, so it
 * can be repeated on the same node.
 */
#include "liveops/events/colororder/LevelListItem.h"

#include <algorithm>

#include "kit/ValueType.h"
#include "runtime/interface/Layout.h"
#include "ui/rewards/RewardPresentationFactory.h"

namespace ColorOrder {

const Named<LevelListItem, Base> named("LevelListItem");

void ShowRewards(const MiniGameRewardContainer& container, Node& list, float rewardScale, float room) {
    while (list.ChildCount() > 0) list.ChildAt(0).DestroyNow();
    for (const std::unique_ptr<Reward>& reward : container.GetRewards())
        if (const auto shown = RewardPresentationFactory().GenerateRewardPresentation(
                RewardPresentationType::BottomValue, *reward, list))
            shown->GetNode().SetScale(rewardScale);
    Layout::Rebuild(list);
    // Only shrinks: 400 wide in a room of 200 gives 0.5, while 100 wide would give 2 and is held
    // at 1.
    list.SetScale(std::min(1.f, room / Layout::PreferredSizeOf(list).x));
}

void LevelListItem::Setup(int level, int currentLevel, const MiniGameRewardContainer& reward) {
    const std::string look = "events/color-order-level";
    dot->SetSprite(level < currentLevel ? look + "-done" : level == currentLevel ? look + "-current" : look);
    bubble->SetActive(level == currentLevel);
    // The bubble of any other level is hidden, so its rewards are not built.
    if (level == currentLevel) ShowRewards(reward, *rewards, rewardScale, rewardWidth);
}

void LevelListItem::Describe(Fields& field) {
    Base::Describe(field);
    field("dot", dot);
    field("bubble", bubble);
    field("rewards", rewards);
    field("rewardScale", rewardScale);
    field("rewardWidth", rewardWidth);
}

}  // namespace ColorOrder
