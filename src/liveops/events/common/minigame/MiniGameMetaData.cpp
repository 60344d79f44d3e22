/*
 * Adds the last-chance flag to the event data and decides from it whether a puzzle still owes the
 * player something.
 */
#include "liveops/events/common/minigame/MiniGameMetaData.h"

#include "economy/RewardConversionUtility.h"
#include "kit/ValueType.h"

void MiniGameMetaData::Describe(Fields& field) {
    BrisquelEventMetaData::Describe(field);
    field("hasLastChance", hasLastChance);
}

Standing StandingOfMiniGame(const MiniGameMetaData& data, bool isAnythingLeft) {
    const bool isInTime = data.stage != EventLifeTimeStage::Terminated;
    // All three conditions are needed for Owed: with the flag set and pins left, a puzzle turns to
    // Playing once its stage is Terminated.
    return data.hasLastChance && isAnythingLeft && isInTime ? Standing::Owed : Standing::Playing;
}

RewardList MiniGameRewardContainer::GetRewards() const { return RewardConversionUtility::GetRewards(rewards); }

void MiniGameRewardContainer::Describe(Fields& field) { field("rewards", rewards); }
