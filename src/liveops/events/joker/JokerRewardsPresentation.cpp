/*
 * Gathers the won rewards in a grid and keeps one entry for each type of reward. The first of a
 * type gets a cell of its own and is remembered. A later one flies to the entry that is already
 * there and is destroyed on landing, so it never enters the list.
 */
#include "liveops/events/joker/JokerRewardsPresentation.h"

#include <algorithm>

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/interface/Layout.h"
#include "runtime/motion/Tween.h"

namespace Joker {

const Named<JokerRewardsPresentation, Base> named("JokerRewardsPresentation");

void JokerRewardsPresentation::AddToCollected(BaseRewardPresentation& found) {
    const auto kindOf = [](const Ref<BaseRewardPresentation>& shown) { return &TypeOf(shown->PresentingReward()); };
    const auto same = std::ranges::find(rewardsCollected, &TypeOf(found.PresentingReward()), kindOf);
    // A motion that is still running would pull against the ones started below or in Merge.
    StopMotion(found.GetNode());
    if (same != rewardsCollected.end()) return Merge(found, **same);
    Node& cell = NextCell();
    found.GetNode().SetParent(cell, Keep::World);
    MoveTo(found.GetNode(), Vector3(), 0.5f);
    ScaleTo(found.GetNode(), rewardScale, 0.5f);
    rewardsCollected.push_back(found);
}

// Adds a whole row at a time, so that no cell moves when the next one is used.
Node& JokerRewardsPresentation::NextCell() {
    constexpr int Columns = 2;  // as in its template
    if (freeCells.empty()) {
        for (int column = 0; column < Columns; ++column) {
            // New cells go in at the front and are taken from the back. Copies A and B are stored
            // as B, A, so A, the earlier one, is used first.
            freeCells.insert(freeCells.begin(), rewardGridMolde->Copy(*collectedRewardsHolder));
            freeCells.front()->SetActive(true);
        }
        // The new cells need their places now, because the reward keeps its world position when it
        // is put into one.
        Layout::Rebuild(*collectedRewardsHolder);
    }
    Node& next = *freeCells.back();
    freeCells.pop_back();
    return next;
}

void JokerRewardsPresentation::Merge(BaseRewardPresentation& found, BaseRewardPresentation& same) {
    found.GetNode().SetParent(*same.GetNode().Parent(), Keep::World);
    ScaleTo(found.GetNode(), rewardScale, 0.5f);
    // Runs only when the flight has ended, so the lambda holds its own references to both. No
    // amount is added here; the entry that stays just refreshes its value.
    const auto add = [moved = Ref(found), sum = Ref(same)] {
        PunchScale(sum->GetNode(), 0.4f, 0.3f, 1, 0);
        sum->UpdatePresentingValue();
        moved->GetNode().Destroy();
    };
    MoveTo(found.GetNode(), Vector3(), 0.5f).OnComplete({*this, add});
}

void JokerRewardsPresentation::SetAllCollectedRewardsToGrayMode() {
    for (const auto& reward : rewardsCollected) reward->GoToRewardLoseMode();
}

void JokerRewardsPresentation::SetAllCollectedRewardsToColorMode() {
    for (const auto& reward : rewardsCollected) reward->GoToRewardNormalMode();
}

void JokerRewardsPresentation::Describe(Fields& field) {
    Base::Describe(field);
    field("collectedRewardsHolder", collectedRewardsHolder);
    field("rewardGridMolde", rewardGridMolde);
    field("rewardScale", rewardScale);
}

}  // namespace Joker
