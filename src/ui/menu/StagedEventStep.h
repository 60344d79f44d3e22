#pragma once

#include <vector>

#include "economy/SelectableReward.h"

// A step of a collection event: how many items it needs, and the rewards for them.
struct StagedEventStep {
    std::unique_ptr<Reward> GetNormalReward() const;  // all rewards as one
    std::unique_ptr<Reward> GetManiaReward() const;   // an extra one for quick players; null if there is none

    void Describe(Fields& field);

    int needingItemCount = 0;
    std::vector<SelectableReward> rewards;  // at least one
    SelectableReward maniaReward = {};
};
