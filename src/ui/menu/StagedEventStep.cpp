#include "ui/menu/StagedEventStep.h"

#include "economy/RewardConversionUtility.h"
#include "kit/As.h"
#include "kit/ValueType.h"

std::unique_ptr<Reward> StagedEventStep::GetNormalReward() const {
    if (rewards.size() == 1) return rewards.front().GetReward();
    return std::make_unique<ComplexReward>(RewardConversionUtility::GetRewards(rewards));
}

std::unique_ptr<Reward> StagedEventStep::GetManiaReward() const {
    if (maniaReward.reward.empty()) return nullptr;
    std::unique_ptr<Reward> reward = maniaReward.GetReward();
    return As<EmptyReward>(*reward) ? nullptr : std::move(reward);
}

void StagedEventStep::Describe(Fields& field) {
    field("needingItemCount", needingItemCount, {.formerly = {"needingBeadCount"}});
    field("rewards", rewards);
    field("maniaReward", maniaReward);
}
