#pragma once

#include <span>
#include <vector>

#include "economy/SelectableReward.h"

// A slice of the wheel. Its weight tells how often it is drawn compared with the others.
struct SpinnerReward {
    SelectableReward reward;
    float weight = 1;

    void Describe(Fields& field);
};

// The slices of the wheel, in their order.
struct LuckySpinnerRewards {
    std::vector<SpinnerReward> spinnerRewards;

    void Describe(Fields& field);
};

namespace LuckySpinner {

// The index of the slice that wins. `chance` is from 0 to 1.
std::size_t DrawReward(std::span<const SpinnerReward> rewards, double chance);

}  // namespace LuckySpinner
