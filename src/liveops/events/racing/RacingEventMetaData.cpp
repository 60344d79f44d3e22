/*
 * Looks up, validates and binds the settings of a race. Opponents name plans by number and stages
 * find their opponents by index, so these links are resolved by search at each call. The check
 * follows every link for every stage and throws at the first one that fails.
 */
#include "liveops/events/racing/RacingEventMetaData.h"

#include <algorithm>
#include <fmt/format.h>
#include <stdexcept>

#include "kit/ValueType.h"
#include "liveops/events/racing/RacingProfiler.h"

namespace Racing {

Ptr<const RacingBotProgressPlanData> RacingEventMetaData::FindPlan(int number) const {
    const auto plan = std::ranges::find(racingBotPlanConfigs, number, &RacingBotProgressPlanData::planNumber);
    // A plan without points counts as missing. The pointer leads into the vector, so it holds only
    // while the list of plans is unchanged.
    return plan == racingBotPlanConfigs.end() || plan->data.empty() ? nullptr : &*plan;
}

const std::vector<RacingBotData>& RacingEventMetaData::BotsOf(int stage) const {
    static const std::vector<RacingBotData> nobody;
    // A negative stage becomes a huge number in the cast and so gets the empty list too. That list
    // is static because a reference to it is returned.
    return std::size_t(stage) < stageBotConfigs.size() ? stageBotConfigs[stage].botConfigs : nobody;
}

void RacingEventMetaData::Check(int winners) const {
    const auto expect = [](bool isSound, std::string_view fault, int number) {
        if (!isSound) throw std::invalid_argument(fmt::format(fmt::runtime(fault), number));
    };
    expect(!racingStages.empty(), "'racingStages' is empty", 0);
    for (int stage = 0; stage < int(racingStages.size()); ++stage) {
        const std::vector<RacingBotData>& bots = BotsOf(stage);
        expect(racingStages[stage].Goal() > 0, "racingStages[{}] needs 'neededBadgeCount' or 'neededWinsCount'", stage);
        expect(bots.size() <= RacingProfiler::Lanes, "stageBotConfigs[{}] has more opponents than there are lanes",
               stage);
        // The player takes part as well, hence the 1: with three winners and one opponent, only
        // two places need a prize.
        expect(racingStages[stage].rewards.size() >= std::min(std::size_t(winners), bots.size() + 1),
               "racingStages[{}] has fewer 'rewards' than winners", stage);
        // The names bind by the order of the members in RacingBotData, lowest number first.
        for (const auto& [first, last] : bots)
            for (int plan = first;; ++plan) {
                expect(bool(FindPlan(plan)), "'racingBotPlanConfigs' has no plan {} with data", plan);
                // Leaving the loop here, after the check, tests the first plan even if the range
                // is reversed: 3 to 5 tests 3, 4 and 5, but 4 to 2 tests just 4.
                if (plan >= last) break;
            }
    }
}

void RacingStageRewardsData::Describe(Fields& field) { field("freeRewardBundle", freeRewardBundle); }

void RacingStageData::Describe(Fields& field) {
    field("neededBadgeCount", neededBadgeCount);
    field("neededWinsCount", neededWinsCount);
    field("rewards", rewards);
    field("racingAllowedHoursWithoutWin", racingAllowedHoursWithoutWin);
}

void RacingBotProgressData::Describe(Fields& field) {
    field("winsFactorBasedOnTime", winsFactorBasedOnTime);
    field("passedTimeMinutes", passedTimeMinutes);
}

void RacingBotProgressPlanData::Describe(Fields& field) {
    field("type", type);
    field("planNumber", planNumber);
    field("data", data);
}

void RacingBotData::Describe(Fields& field) {
    field("planNumberMin", planNumberMin);
    field("planNumberMax", planNumberMax);
}

void RacingEventMetaData::StageBotConfig::Describe(Fields& field) { field("botConfigs", botConfigs); }

void RacingEventMetaData::Describe(Fields& field) {
    BrisquelEventMetaData::Describe(field);
    field("racingTitle", racingTitle);
    field("racingStages", racingStages);
    field("racingBotPlanConfigs", racingBotPlanConfigs);
    field("stageBotConfigs", stageBotConfigs);
}

}  // namespace Racing
