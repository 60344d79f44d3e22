#pragma once

#include "economy/Reward.h"
#include "kit/As.h"

// Rewards of one simple kind as one of them, for showing. It works on copies: what the player gets is not touched.
class RewardAggregator {
  public:
    // What cannot be merged comes first, in its order.
    static RewardList AggregateRewards(const RewardList& originalRewards);
    static RewardList CloneRewards(const RewardList& rewards);

    // Takes them out of the list, those of kinds of T included.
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
