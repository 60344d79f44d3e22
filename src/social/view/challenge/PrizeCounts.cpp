/*
 * Goes through the direct children of a row and overwrites the count of each countable reward,
 * leaving other children alone; the presentations must therefore be in the row before the call.
 */
#include "social/view/challenge/PrizeCounts.h"

#include "economy/Rewards.h"
#include "kit/Numbers.h"
#include "kit/Type.h"
#include "ui/rewards/RewardPresentations.h"

void WritePrizeCounts(const Node& row) {
    for (const Node& shown : row.Children()) {
        const Ptr<CountableRewardPresentation> presentation = shown.Get<CountableRewardPresentation>();
        if (!presentation) continue;
        const Reward& reward = presentation->PresentingReward();
        const std::string count = GroupedText(std::int64_t(reward.count));
        shown.FindNode("rewardValuePresenterText")
            ->Get<TextAdapter>()
            ->SetText(As<CoinReward>(reward) ? count : "×" + count);
    }
}
