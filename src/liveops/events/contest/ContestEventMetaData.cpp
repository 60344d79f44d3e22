/*
 * Checks the data of a contest, binds its fields to their names, and turns prize entries into
 * reward lists. The controller runs Check in its constructor, so data that break a rule stop it
 * with an exception before it can ask for badges. Later it looks up prizes by rank through At.
 */
#include "liveops/events/contest/ContestEventMetaData.h"

#include <algorithm>
#include <fmt/format.h>
#include <stdexcept>

#include "kit/ValueType.h"

namespace Contest {

// The bundle's rewards come first, and the single one is appended only if it is set. So either
// form works, and both together are added up.
RewardList Prize::GetRewards() const {
    RewardList rewards = bundle.GetReward()->Decompose();
    if (!single.reward.empty()) rewards.push_back(single.GetReward());
    return rewards;
}

// Ranks need not be sorted or complete. With entries for 1 and 3, rank 2 gets an empty list; if a
// rank occurs twice, the first entry counts.
RewardList ContestPrizes::At(int rank) const {
    const auto found = std::ranges::find(rewards, rank, &RankPrize::rank);
    return found == rewards.end() ? RewardList() : found->reward.GetRewards();
}

// Each milestone needs more badges than the one before, because the lobby divides by the difference.
void ContestEventMetaData::Check() const {
    const auto& table = badgeEarningFormula.levelDifficultyConditions;
    const auto isEmpty = [](const LevelDifficultyCondition& entry) { return entry.levelMinLoseConditions.empty(); };
    if (table.empty() || std::ranges::any_of(table, isEmpty))
        throw std::invalid_argument(
            "field 'badgeEarningFormula' has no conditions, or one without 'levelMinLoseConditions'");
    if (Rules().rewardsWinsInARow && badgeEarningFormula.streakMultiplier.empty())
        throw std::invalid_argument("field 'badgeEarningFormula' has no 'streakMultiplier' for wins in a row");
    const bool hasPrizes =
        !playersPrizes.rewards.empty() || !playersPrizes.milestoneRewards.empty() || !teamsPrizes.rewards.empty();
    // Missing prizes are tolerated until the contest has ended. Players' milestones count as
    // prizes here.
    if (HasEnded() && !hasPrizes) throw std::invalid_argument("it has ended, but its data contain no prizes");
    // Starting from 0 forces the first milestone to need at least one badge. Counts of 10, 25, 25
    // throw at the third, as 25 <= 25.
    int reached = 0;
    for (const Milestone& milestone : playersPrizes.milestoneRewards) {
        if (milestone.badgeCount <= reached)
            throw std::invalid_argument(fmt::format("the milestone at {} badges does not come after the one at {}",
                                                    milestone.badgeCount, reached));
        reached = milestone.badgeCount;
    }
}

void ContestEventMetaData::Describe(Fields& field) {
    BrisquelEventMetaData::Describe(field);
    field("title", title);
    field("finishDescription", finishDescription);
    field("badgeEarningFormula", badgeEarningFormula);
}

// Both parts describe themselves straight into the prize's own fields, without a nested name for
// either.
void Prize::Describe(Fields& field) {
    single.Describe(field);
    bundle.Describe(field);
}
void RankPrize::Describe(Fields& field) {
    field("rank", rank);
    field("reward", reward);
}
void Milestone::Describe(Fields& field) {
    field("badgeCount", badgeCount);
    field("rewards", rewards);
}
void ContestPrizes::Describe(Fields& field) {
    field("rewards", rewards);
    field("milestoneRewards", milestoneRewards);
}
void ContestIntro::Describe(Fields& field) {
    field("introDescription", introDescription);
    field("introScenario", introScenario);
    field("introRewards", introRewards);
}

}  // namespace Contest
