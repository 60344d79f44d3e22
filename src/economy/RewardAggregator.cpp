#include "economy/RewardAggregator.h"

#include "economy/Counts.h"
#include "economy/Rewards.h"

namespace {

// Rewards that last for a while count whole minutes, so their counts can be added up as well.
template <class Kind>
void Merge(RewardList& rewards) {
    const RewardList same = RewardAggregator::ExtractAllRewardsOfType<Kind>(rewards);
    if (same.empty()) return;
    auto merged = std::make_unique<Kind>();
    for (const std::unique_ptr<Reward>& reward : same) merged->count = AddClamped(merged->count, reward->count);
    rewards.push_back(std::move(merged));
}

}  // namespace

RewardList RewardAggregator::CloneRewards(const RewardList& rewards) {
    RewardList copies;
    for (const std::unique_ptr<Reward>& reward : rewards) copies.push_back(reward->Clone());
    return copies;
}

RewardList RewardAggregator::AggregateRewards(const RewardList& originalRewards) {
    RewardList rewards = CloneRewards(originalRewards);
    Merge<CoinReward>(rewards);
    Merge<LifeReward>(rewards);
    Merge<InfiniteLifeReward>(rewards);
    Merge<KeyReward>(rewards);
    Merge<DoubleBombBoosterReward>(rewards);
    Merge<InfiniteDoubleBombBoosterReward>(rewards);
    Merge<RainbowBoosterReward>(rewards);
    Merge<InfiniteRainbowBoosterReward>(rewards);
    Merge<TntRainbowBoosterReward>(rewards);
    Merge<InfiniteTntRainbowBoosterReward>(rewards);
    Merge<AllBoostersReward>(rewards);
    Merge<HammerPowerUpReward>(rewards);
    Merge<BroomPowerUpReward>(rewards);
    Merge<HandPowerUpReward>(rewards);
    return rewards;
}
