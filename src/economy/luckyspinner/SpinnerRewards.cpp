#include "economy/luckyspinner/SpinnerRewards.h"

#include "foundation/base/Authored.h"
#include "kit/ValueType.h"

const Named<SettingsConfigurer<LuckySpinnerRewards>, AuthoredConfiguration> named("LuckySpinnerRewardHandleConfigurer");

std::size_t LuckySpinner::DrawReward(std::span<const SpinnerReward> rewards, double chance) {
    double total = 0;
    for (const SpinnerReward& slice : rewards) total += slice.weight;
    double left = chance * total;
    for (std::size_t index = 0; index < rewards.size(); ++index) {
        if (left < rewards[index].weight) return index;
        left -= rewards[index].weight;
    }
    return 0;
}

void SpinnerReward::Describe(Fields& field) {
    field("reward", reward);
    field("weight", weight);
}

void LuckySpinnerRewards::Describe(Fields& field) { field("spinnerRewards", spinnerRewards); }
