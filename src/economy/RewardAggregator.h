#pragma once

#include "economy/Reward.h"
#include "kit/As.h"

// Merges rewards of the same simple kind into one, for showing. It works on copies, so what the player gets does not
// change.
class RewardAggregator {
  public:
    // Rewards that cannot be merged come first, in their original order.
    static RewardList AggregateRewards(const RewardList& originalRewards);
    static RewardList CloneRewards(const RewardList& rewards);

    // Removes them from the list, including kinds that derive from T.
    template <std::derived_from<Reward> T>
    static RewardList ExtractAllRewardsOfType(RewardList& allRewards);
};

template <std::derived_from<Reward> T>
RewardList RewardAggregator::ExtractAllRewardsOfType(RewardList& allRewards) {
    RewardList extracted, others;
    for (std::unique_ptr<Reward>& reward : allRewards)
        (As<T>(*reward) ? extracted : others).push_back(std::move(reward));
    allRewards = std::move(others);
    return extracted;
}
