#pragma once

#include <memory>

#include "liveops/events/league/LeagueTables.h"
#include "ui/menu/MainMenuButtonBoard.h"

namespace ObjectiveLeague {

class LeagueCount;

// What tells the leagues apart.
struct LeagueLook {
    std::string_view name;    // "DevodOvoziv": used in stored values, in menus, and in analytics
    std::string_view folder;  // of its templates, below assets/
    MainMenuButtonSetting buttonPlace;
    std::unique_ptr<LeagueCount> (*makeCount)();  // counts what the league gives points for
    std::unique_ptr<Reward> (*makeReward)();      // these points, as the win popup shows them
};

// Reached by everybody on a board together.
struct GroupReward {
    int score = 0;
    ObjectiveLeagueRewardBox reward;

    void Describe(Fields& field);
};

struct ObjectiveLeagueEventMetaData : BrisquelEventMetaData {
    virtual const LeagueLook& Look() const = 0;
    void Describe(Fields& field) override;

    int joinScore = 0;
    std::int64_t calculatingTime = 0;  // seconds after the end, in which the server counts
    SelectableReward joinReward;
    ResourceScenarioConfig introScenario;
    ObjectiveLeagueRewardBox gratitudeReward;  // comes with the data, but is never given
    ObjectiveLeagueRewardsTable rewardsTable;
    ObjectiveLeagueRankLeagueChangesTable leagueChangesTable;
    std::vector<GroupReward> groupRewards;  // by rising scores; none in most leagues
};

}  // namespace ObjectiveLeague
