/*
 * Maps the event's costs, final reward and joker chances to named fields, and rejects cost lists
 * that cannot be used.
 */
#include "liveops/events/joker/JokerEventMetaData.h"

#include <algorithm>
#include <stdexcept>

#include "kit/ValueType.h"

namespace Joker {

void JokerChance::Describe(Fields& field) {
    field("firstTimePossibilityChance", firstTimePossibilityChance);
    field("noneFirstTimePossibilityChance", noneFirstTimePossibilityChance);
}

void JokerEventMetaData::ThrowIfUnsound() const {
    // Emptiness is tested first, because the minimum of an empty list is undefined. A cost of 0
    // passes, and the buttons show it as free.
    for (const std::vector<int>& costs : {tryCosts, playCosts})
        if (costs.empty() || std::ranges::min(costs) < 0)
            throw std::invalid_argument("field 'tryCosts' or 'playCosts' is empty, or has a cost below 0");
}

void JokerEventMetaData::Describe(Fields& field) {
    BrisquelEventMetaData::Describe(field);
    field("tryCosts", tryCosts);
    field("playCosts", playCosts);
    field("finalReward", finalReward);
    field("possibilityConfigs", possibilityConfigs);
}

}  // namespace Joker
