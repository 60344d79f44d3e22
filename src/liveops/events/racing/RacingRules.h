#pragma once

#include <array>
#include <stdexcept>
#include <string_view>

#include "liveops/core/BrisquelEventMetaData.h"

namespace Racing {

// Analytics knows the races by these names.
enum class RacingType { BoatRace = 0, KartingRace = 1, SpaceMission = 2 };

// Everything in which the three races differ.
struct RacingRules {
    static const RacingRules& Of(const BrisquelEventMetaData& event);

    RacingType type;
    std::string_view rootType;  // what the server calls it
    std::string_view look;      // the folder of its templates
    int winners = 3;            // how many places have a prize; the stage ends once as many opponents are at the goal
    bool countsBadges = false;  // counts the badges that a season adds, not won levels
    bool shufflesLanes = true;  // of the opponents; otherwise they have the order of the data
    bool dropsStageAfterLose = true;  // after a loss, the player goes back one stage; otherwise he repeats it
    bool losesAllByGivingUp = false;  // giving up a level loses all progress of the stage
    bool endsWithLastPrize = true;    // the event ends with the last prize; otherwise with its time
    bool beginsWithStory = false;     // the introduction begins with a story
    bool opensLobbyAfterWin = false;  // by itself, with the next main menu
};

inline constexpr std::array AllRacingRules{RacingRules{.type = RacingType::BoatRace,
                                                       .rootType = "Zoror3.LiveOps.Racing.Game.BoatRaceEventRoot",
                                                       .look = "liveops/boatrace/",
                                                       .beginsWithStory = true},
                                           RacingRules{.type = RacingType::KartingRace,
                                                       .rootType = "Zoror3.LiveOps.Racing.Game.KartingRaceEventRoot",
                                                       .look = "liveops/kartingrace/",
                                                       .countsBadges = true},
                                           RacingRules{.type = RacingType::SpaceMission,
                                                       .rootType = "Zoror3.LiveOps.Racing.Game.SpaceMissionEventRoot",
                                                       .look = "liveops/spacemission/",
                                                       .winners = 1,
                                                       .shufflesLanes = false,
                                                       .dropsStageAfterLose = false,
                                                       .losesAllByGivingUp = true,
                                                       .endsWithLastPrize = false,
                                                       .opensLobbyAfterWin = true}};

inline const RacingRules& RacingRules::Of(const BrisquelEventMetaData& event) {
    for (const RacingRules& rules : AllRacingRules)
        if (event.eventRootType.starts_with(rules.rootType)) return rules;
    throw std::invalid_argument("AllRacingRules has no rules for its 'eventRootType'");
}

}  // namespace Racing
