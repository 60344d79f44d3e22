/*
 * Holds the rules for the data of a collection: who can join, and which step lists a controller
 * can work with.
 */
#include "liveops/events/collection/HerbariumCandyEventMetaData.h"

#include <algorithm>
#include <stdexcept>

#include "economy/GameProfiler.h"
#include "kit/ValueType.h"

namespace Collection {

bool HerbariumCandyEventMetaData::InternalCanJoin() const {
    // With minLevelRequired at 20, a player whose last unlocked level is 19 can already join.
    return Profile().LastUnlockedLevel() >= minLevelRequired - 1;
}

void HerbariumCandyEventMetaData::ThrowIfUnsound(int reachedStep) const {
    // The step is an index, so an empty list fails even for step 0.
    if (reachedStep < 0 || reachedStep >= int(steps.size()))
        throw std::invalid_argument("field 'steps' has fewer steps than the player has reached");
    // A step that needs 0 items would be passed without any, and the progress popup divides by
    // this number.
    if (std::ranges::any_of(steps, [](const StagedEventStep& step) { return step.needingItemCount < 1; }))
        throw std::invalid_argument("a step has a needingItemCount below 1");
    if (std::ranges::any_of(steps, [](const StagedEventStep& step) { return step.rewards.empty(); }))
        throw std::invalid_argument("a step has no rewards");
}

void HerbariumCandyEventMetaData::Describe(Fields& field) {
    BrisquelEventMetaData::Describe(field);
    field("rewardManiaDurationInSecond", rewardManiaDurationInSecond);
    field("steps", steps);
}

}  // namespace Collection
