#include "liveops/events/league/LeagueTables.h"

#include <algorithm>

#include "economy/RewardConversionUtility.h"
#include "kit/ValueType.h"

namespace ObjectiveLeague {

PlayerLeague LeagueUtility::CalculateNewLeague(PlayerLeague league, LeagueChange change) {
    const int step = change == LeagueChange::Up ? 1 : change == LeagueChange::Down ? -1 : 0;
    return PlayerLeague(std::clamp(int(league) + step, int(PlayerLeague::Wood), int(PlayerLeague::Diamond)));
}

RewardList ObjectiveLeagueRewardBox::GetRewards() const { return RewardConversionUtility::GetRewards(rewards); }

// Ranges may overlap: a later one may have the box that an earlier one lacks for this league.
Ptr<const ObjectiveLeagueRewardBox> ObjectiveLeagueRewardsTable::GetReward(int rank, PlayerLeague league) const {
    for (const ObjectiveLeagueRankReward& entry : rankRewards) {
        if (!entry.rankRange.IsInRange(rank)) continue;
        const auto found = std::ranges::find(entry.leagues, league, &ObjectiveLeagueLeagueReward::league);
        if (found != entry.leagues.end()) return found->reward;
    }
    return nullptr;
}

LeagueChange ObjectiveLeagueRankLeagueChangesTable::GetChange(int rank, PlayerLeague currentLeague) const {
    const auto holds = [rank](const auto& entry) { return entry.rankRange.IsInRange(rank); };
    const auto found = std::ranges::find_if(changes, holds);
    if (found == changes.end()) return LeagueChange::Stay;
    if (found->change == LeagueChange::Up && currentLeague == PlayerLeague::Diamond) return LeagueChange::StayUp;
    if (found->change == LeagueChange::Down && currentLeague == PlayerLeague::Wood) return LeagueChange::StayDown;
    return found->change;
}

void RankRange::Describe(Fields& field) {
    field("minRank", minRank);
    field("maxRank", maxRank);
}
void ObjectiveLeagueRewardBox::Describe(Fields& field) { field("rewards", rewards); }
void ObjectiveLeagueLeagueReward::Describe(Fields& field) {
    field("league", league);
    field("reward", reward);
}
void ObjectiveLeagueRankReward::Describe(Fields& field) {
    field("rankRange", rankRange);
    field("leagues", leagues);
}
void ObjectiveLeagueRewardsTable::Describe(Fields& field) { field("rankRewards", rankRewards); }
void ObjectiveLeagueRankLeagueChange::Describe(Fields& field) {
    field("rankRange", rankRange);
    field("change", change);
}
void ObjectiveLeagueRankLeagueChangesTable::Describe(Fields& field) { field("changes", changes); }

}  // namespace ObjectiveLeague
