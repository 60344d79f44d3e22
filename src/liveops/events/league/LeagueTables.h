#pragma once

#include <vector>

#include "economy/SelectableReward.h"
#include "liveops/core/Leaderboards.h"

// What a league's last places are worth, as the server says it.
namespace ObjectiveLeague {

// StayUp is for who would go up from the highest league, StayDown for who would go down from the lowest.
enum class LeagueChange { Up = 0, Down = 1, Stay = 2, StayUp = 3, StayDown = 4 };

namespace LeagueUtility {
PlayerLeague CalculateNewLeague(PlayerLeague league, LeagueChange change);
}

// Both ends belong to it.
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

    Ptr<const ObjectiveLeagueRewardBox> GetReward(int rank, PlayerLeague league) const;  // none where there is no box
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
