/*
 * Finds the prize range for a rank and names the fields of a ranking entry.
 */
#include "social/ChallengeData.h"

#include <algorithm>

#include "kit/ValueType.h"

Ptr<const ChallengeRankingReward> ChallengeData::RewardOf(int rank) const {
    const auto found = std::ranges::find_if(
        rankingRewards, [rank](const ChallengeRankingReward& reward) { return reward.IsInRange(rank); });
    // The pointer leads into rankingRewards and must not outlive a change to that list.
    return found == rankingRewards.end() ? nullptr : &*found;
}

void LeaderboardRanking::Describe(Fields& field) {
    field("globalUniqueId", globalUniqueId);
    field("username", username);
    field("rank", rank);
    field("score", score);
}
