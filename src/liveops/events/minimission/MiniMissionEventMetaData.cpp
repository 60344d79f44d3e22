/*
 * Binds the keys of an event's settings to the fields that hold them, from the event through its
 * stages and rewards down to single missions.
 */
#include "liveops/events/minimission/MiniMissionEventMetaData.h"

#include "kit/ValueType.h"

namespace MiniMissions {

void MiniMissionDefinition::Describe(Fields& field) {
    field("missionType", missionType);
    field("target", target);
    field("points", points);
    field("collectColor", collectColor);
    field("winLevelDifficulty", winLevelDifficulty);
}

void MiniMissionStageMetaData::Describe(Fields& field) { field("missions", missions); }

void MiniMissionRewardData::Describe(Fields& field) {
    field("requiredPoints", requiredPoints);
    field("rewards", rewards);
}

void MiniMissionEventMetaData::Describe(Fields& field) {
    // This override hides the base's, so without this call the fields described there would be
    // left out.
    BrisquelEventMetaData::Describe(field);
    field("stages", stages);
    field("rewards", rewards);
    field("lockFutureStages", lockFutureStages);
}

}  // namespace MiniMissions
