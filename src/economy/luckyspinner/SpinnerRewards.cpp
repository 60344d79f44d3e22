#include "economy/luckyspinner/SpinnerRewards.h"

#include "foundation/base/Authored.h"
#include "kit/ValueType.h"

const Named<SettingsConfigurer<LuckySpinnerRewards>, AuthoredConfiguration> named("LuckySpinnerRewardHandleConfigurer");

std::size_t LuckySpinner::DrawReward(std::span<const SpinnerReward> rewards, double chance) {
    double total = 0;
    for (const SpinnerReward& slice : rewards) total += slice.weight;
    double left = chance * total;
    for (std::size_t place = 0; place < rewards.size(); ++place) {
        if (left < rewards[place].weight) return place;
        left -= rewards[place].weight;
    }
    return 0;
}

void SpinnerReward::Describe(Fields& field) {
    field("reward", reward);
    field("weight", weight);
}

void LuckySpinnerRewards::Describe(Fields& field) { field("spinnerRewards", spinnerRewards); }
