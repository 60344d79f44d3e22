/*
 * Describes the authored settings of the event by field name, decides from the player's progress
 * whether he can join, and turns the authored rewards of a stage into a RewardList.
 */
#include "liveops/events/dogtraining/DogTrainingEventMetaData.h"

#include "economy/GameProfiler.h"
#include "economy/RewardConversionUtility.h"
#include "kit/ValueType.h"

namespace DogTraining {

bool DogTrainingEventMetaData::InternalCanJoin() const {
    // With a minLevel of 20, a LastUnlockedLevel() of 19 is enough.
    return Profile().LastUnlockedLevel() >= joinConditions.minLevel - 1;
}

// Converts anew on each call, so callers should keep the list if they need it repeatedly.
RewardList StageConfig::Rewards() const { return RewardConversionUtility::GetRewards(rewards); }

void JoinConditionsData::Describe(Fields& field) { field("minLevel", minLevel); }

void StageConfig::Describe(Fields& field) {
    field("neededWinsCount", neededWinsCount);
    field("levelsDifficulty", levelsDifficulty);
    field("progressBarGapAmountForShowingWinsCount", progressBarGapAmountForShowingWinsCount);
    field("rewards", rewards);
}

void DogTrainingEventMetaData::Describe(Fields& field) {
    BrisquelEventMetaData::Describe(field);
    field("joinConditions", joinConditions);
    field("stagesConfigs", stagesConfigs);
}

}  // namespace DogTraining
