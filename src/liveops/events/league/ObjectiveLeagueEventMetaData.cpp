/*
 * Ties the field names in the event data to the members, those of the base type first.
 */
#include "liveops/events/league/ObjectiveLeagueEventMetaData.h"

#include "kit/ValueType.h"

namespace ObjectiveLeague {

void GroupReward::Describe(Fields& field) {
    field("score", score);
    field("reward", reward);
}

void ObjectiveLeagueEventMetaData::Describe(Fields& field) {
    BrisquelEventMetaData::Describe(field);
    field("joinScore", joinScore);
    field("calculatingTime", calculatingTime);
    field("joinReward", joinReward);
    field("introScenario", introScenario);
    field("gratitudeReward", gratitudeReward);
    field("rewardsTable", rewardsTable);
    field("leagueChangesTable", leagueChangesTable);
    // ReachedGroupRewards stops at the first score that the board has not reached, so these must
    // come in rising order.
    field("groupRewards", groupRewards);
}

}  // namespace ObjectiveLeague
