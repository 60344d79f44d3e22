#pragma once

#include <span>
#include <vector>

#include "economy/SelectableReward.h"

// A slice of the wheel, and how often it is drawn beside the others.
struct SpinnerReward {
    SelectableReward reward;
    float weight = 1;

    void Describe(Fields& field);
};

// What is on the wheel, in the order of its slices.
struct LuckySpinnerRewards {
    std::vector<SpinnerReward> spinnerRewards;

    void Describe(Fields& field);
};

namespace LuckySpinner {

// The place of the slice that wins; `chance` lies from 0 to 1.
std::size_t DrawReward(std::span<const SpinnerReward> rewards, double chance);

}  // namespace LuckySpinner
