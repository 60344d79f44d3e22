#pragma once

#include <array>
#include <stdexcept>
#include <string_view>

#include "liveops/core/BrisquelEventMetaData.h"

namespace Racing {

// Those who measure the game know them by these names.
enum class RacingType { BoatRace = 0, KartingRace = 1, SpaceMission = 2 };

// All that tells the three races apart.
struct RacingRules {
    static const RacingRules& Of(const BrisquelEventMetaData& event);

    RacingType type;
    std::string_view rootType;        // what the server calls it
    std::string_view look;            // the folder of its templates
    int winners = 3;                  // so many places have a prize; as many opponents at the goal end the stage
    bool countsBadges = false;        // those that a season adds, in place of won levels
    bool dropsStageAfterLose = true;  // or it is the same stage again
    bool losesAllByGivingUp = false;  // a level, and so all progress of the stage
    bool endsWithLastPrize = true;    // or with its time
    bool beginsWithStory = false;     // the introduction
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
                                                       .dropsStageAfterLose = false,
                                                       .losesAllByGivingUp = true,
                                                       .endsWithLastPrize = false,
                                                       .opensLobbyAfterWin = true}};

inline const RacingRules& RacingRules::Of(const BrisquelEventMetaData& event) {
    for (const RacingRules& rules : AllRacingRules)
        if (event.eventRootType.starts_with(rules.rootType)) return rules;
    throw std::invalid_argument("nobody knows the rules of this race");
}

}  // namespace Racing
