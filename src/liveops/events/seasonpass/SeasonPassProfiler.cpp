#include "liveops/events/seasonpass/SeasonPassProfiler.h"

#include <fmt/format.h>

namespace SeasonPass {

namespace {

constexpr int MostSteps = 100;

template <class T>
StoredValue AsItIs(const PersistantType<T>& value) {
    return value.To(value.Get());
}

}  // namespace

std::vector<StoredValue> SeasonPassProfiler::ForCloudSave() const {
    std::vector<StoredValue> values = {AsItIs(earnedBadges),
                                       AsItIs(isGoldenTicketPurchased),
                                       AsItIs(owedSteps),
                                       AsItIs(IsClaimed("FINAL_PRIZE")),
                                       AsItIs(lastShownBadges),
                                       AsItIs(hasSeenTheEnd),
                                       AsItIs(isLotteryShown),
                                       AsItIs(isPremiumPassTold),
                                       lastShownScenario.To(lastShownScenario.Get(-1))};
    for (int step = 0; step < MostSteps; ++step)
        for (const char* bundle : {"FREE_{}", "PREMIUM_{}"})
            values.push_back(AsItIs(IsClaimed(fmt::format(fmt::runtime(bundle), step))));
    return values;
}

}  // namespace SeasonPass
