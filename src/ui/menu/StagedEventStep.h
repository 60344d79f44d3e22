#pragma once

#include <vector>

#include "economy/SelectableReward.h"

// A step of a collection event: so many items, and what they bring.
struct StagedEventStep {
    std::unique_ptr<Reward> GetNormalReward() const;  // all of them as one
    std::unique_ptr<Reward> GetManiaReward() const;   // one more for who is quick; none if there is nothing more

    void Describe(Fields& field);

    int needingItemCount = 0;
    std::vector<SelectableReward> rewards;  // at least one
    SelectableReward maniaReward = {};
};
