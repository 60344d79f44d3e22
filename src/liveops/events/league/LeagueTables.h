#pragma once

#include <vector>

#include "economy/SelectableReward.h"
#include "liveops/core/Leaderboards.h"

// What the final places of a league are worth, as the server sends it.
namespace ObjectiveLeague {

// StayUp: the player would go up, but is in the highest league. StayDown: he would go down, but is in the lowest.
enum class LeagueChange { Up = 0, Down = 1, Stay = 2, StayUp = 3, StayDown = 4 };

namespace LeagueUtility {
PlayerLeague CalculateNewLeague(PlayerLeague league, LeagueChange change);
}

// Both ends are included.
struct RankRange {
    int minRank = 0;
    int maxRank = 0;

    bool IsInRange(int rank) const { return minRank <= rank && rank <= maxRank; }
    void Describe(Fields& field);
};

struct ObjectiveLeagueRewardBox {
    std::vector<SelectableReward> rewards;

    RewardList GetRewards() const;
    void Describe(Fields& field);
};

struct ObjectiveLeagueLeagueReward {
    PlayerLeague league{};
    ObjectiveLeagueRewardBox reward;

    void Describe(Fields& field);
};
struct ObjectiveLeagueRankReward {
    RankRange rankRange;
    std::vector<ObjectiveLeagueLeagueReward> leagues;

    void Describe(Fields& field);
};
struct ObjectiveLeagueRewardsTable {
    std::vector<ObjectiveLeagueRankReward> rankRewards;

    Ptr<const ObjectiveLeagueRewardBox> GetReward(int rank, PlayerLeague league) const;  // null if there is none
    void Describe(Fields& field);
};

struct ObjectiveLeagueRankLeagueChange {
    RankRange rankRange;
    LeagueChange change = LeagueChange::Stay;

    void Describe(Fields& field);
};
struct ObjectiveLeagueRankLeagueChangesTable {
    std::vector<ObjectiveLeagueRankLeagueChange> changes;

    LeagueChange GetChange(int rank, PlayerLeague currentLeague) const;
    void Describe(Fields& field);
};

}  // namespace ObjectiveLeague
