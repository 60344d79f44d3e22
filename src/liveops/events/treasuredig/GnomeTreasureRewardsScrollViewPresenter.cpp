/*
 * Lines up an item for each board, with the main prize as the last one, and keeps the current
 * board in view. Setup creates the items and has to run before UpdateRewards, which sets their
 * states and scrolls.
 */
#include "liveops/events/treasuredig/GnomeTreasureRewardsScrollViewPresenter.h"

#include <algorithm>

#include "kit/ValueType.h"
#include "runtime/interface/Layout.h"
#include "runtime/motion/Tween.h"

namespace TreasureDig {

const Named<GnomeTreasureRewardsScrollViewPresenter, Base> named("GnomeTreasureRewardsScrollViewPresenter");

void GnomeTreasureRewardsScrollViewPresenter::Setup(const std::vector<GnomeTreasureStepData>& steps, int stepCount) {
    Node& row = *rewardsScrollView->Content();
    while (row.ChildCount() > 0) row.ChildAt(0).DestroyNow();
    items.clear();
    // The last board gets no copy. With 5 boards, the row holds 4 copies, and finalRewardItem
    // becomes items[4]. That item must lie outside the row, since the row's children are destroyed
    // at the start of Setup.
    for (int step = 0; step < stepCount - 1; ++step) {
        Node& item = itemMolde->GetNode().Copy(row);
        item.SetActive(true);
        items.push_back(*item.Get<GnomeTreasureRewardScrollItem>());
    }
    items.push_back(finalRewardItem);
    // There must be rewards for at least as many steps as there are boards, or at() throws.
    for (std::size_t step = 0; step < items.size(); ++step) items[step]->Setup(steps.at(step));
    finalStageText->SetText(std::to_string(stepCount));
    Layout::Rebuild(row);
}

void GnomeTreasureRewardsScrollViewPresenter::UpdateRewards(int currentStepIndex) {
    using enum GnomeTreasureRewardScrollItem::ItemState;
    // When all is dug out, the index equals the number of items, and all of them are claimed.
    for (int step = 0; step < static_cast<int>(items.size()); ++step)
        items[step]->SetState(step < currentStepIndex ? Claimed : step == currentStepIndex ? Current : Normal);
    ScrollTo(currentStepIndex);
}

// Scrolls so that the step is the second one in view.
void GnomeTreasureRewardsScrollViewPresenter::ScrollTo(int step) {
    const float hidden = rewardsScrollView->Content()->Size().x - rewardsScrollView->GetNode().Size().x;
    // The whole row fits into the view, so there is nothing to scroll, and the division by
    // `hidden` is avoided.
    if (hidden <= 0) return;
    const float stepWidth = rewardsScrollView->Content()->Size().x / static_cast<float>(items.size() - 1);
    // The scroll position runs from 0 to 1 over the hidden width. With 5 items in a row 1000 wide
    // and a view of 600, a step is 200 and 400 are hidden: step 2 gives 200 / 400 = 0.5, step 0 is
    // raised to 0, and step 5 is limited to 1.
    const float target = std::clamp((step - 1) * stepWidth / hidden, 0.f, 1.f);
    const auto scroll = [this](float place) { rewardsScrollView->SetPosition({place, 0}); };
    CountTo(rewardsScrollView->Position().x, target, scrollAnimationDuration, {*this, scroll});
}

void GnomeTreasureRewardsScrollViewPresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("rewardsScrollView", rewardsScrollView);
    field("itemMolde", itemMolde);
    field("finalRewardItem", finalRewardItem);
    field("finalStageText", finalStageText);
    field("scrollAnimationDuration", scrollAnimationDuration);
}

}  // namespace TreasureDig
