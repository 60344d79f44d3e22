/*
 * Decides whether a player has come far enough to join, and describes the event's fields.
 */
#include "liveops/events/winstreak/WinStreakEventMetaData.h"

#include "economy/GameProfiler.h"
#include "kit/ValueType.h"

namespace WinStreak {

bool WinStreakEventMetaData::InternalCanJoin() const {
    // With minLevel 10, a last unlocked level of 9 is enough.
    return Profile().LastUnlockedLevel() >= joinConditions.minLevel - 1;
}

void WinStreakEventMetaData::Describe(Fields& field) {
    BrisquelEventMetaData::Describe(field);
    field("winStreakFactoryType", winStreakFactoryType);
    field("joinConditions", joinConditions);
}

void JoinConditionsData::Describe(Fields& field) { field("minLevel", minLevel); }

}  // namespace WinStreak
