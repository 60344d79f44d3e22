#pragma once

#include "economy/SelectableReward.h"
#include "liveops/core/BrisquelEventMetaData.h"

namespace Joker {

// How likely it is that the player finds the joker in the box that he opens, from 0 to 1.
struct JokerChance {
    float firstTimePossibilityChance = 0;  // until the player has met him once
    float noneFirstTimePossibilityChance = 0;

    void Describe(Fields& field);
};

struct JokerEventMetaData : BrisquelEventMetaData {
    void ThrowIfUnsound() const;
    void Describe(Fields& field) override;

    std::vector<int> tryCosts;   // in coins, of going on after the joker; the last one also counts for all later ones
    std::vector<int> playCosts;  // likewise, from the second play on
    SelectableReward finalReward;
    std::vector<JokerChance> possibilityConfigs;  // one for each step
};

}  // namespace Joker
