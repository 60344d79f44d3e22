/*
 * Collects a season's progress, and what the player has seen of it, as a flat list of stored
 * values. Each value is read from its persistent entry at the moment of the call, so the list is a
 * snapshot and later changes do not reach it.
 */
#include "liveops/events/seasonpass/SeasonPassProfiler.h"

#include <fmt/format.h>

namespace SeasonPass {

namespace {

constexpr int MaxSteps = 100;  // what was claimed of later steps is not saved

template <class T>
StoredValue CurrentValueOf(const PersistantType<T>& value) {
    return value.To(value.Get());
}

}  // namespace

std::vector<StoredValue> SeasonPassProfiler::ForCloudSave() const {
    std::vector<StoredValue> values = {CurrentValueOf(earnedBadges),
                                       CurrentValueOf(isGoldenTicketPurchased),
                                       CurrentValueOf(owedSteps),
                                       CurrentValueOf(IsClaimed("FINAL_PRIZE")),
                                       CurrentValueOf(lastShownBadges),
                                       CurrentValueOf(areAllStepsShown),
                                       CurrentValueOf(isLotteryShown),
                                       CurrentValueOf(areStatisticsSent),
                                       lastShownScenario.To(lastShownScenario.Get(-1))};
    // Adds 200 values: FREE_0, PREMIUM_0, FREE_1 and so on to PREMIUM_99. Steps that the season
    // does not have are read too.
    for (int step = 0; step < MaxSteps; ++step)
        for (const char* bundle : {"FREE_{}", "PREMIUM_{}"})
            values.push_back(CurrentValueOf(IsClaimed(fmt::format(fmt::runtime(bundle), step))));
    return values;
}

}  // namespace SeasonPass
