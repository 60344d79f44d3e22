/*
 * Names the fields of the event's data and converts the reward bundle of a step into a list of
 * rewards.
 */
#include "liveops/events/treasuredig/GnomeTreasureEventMetaData.h"

#include "economy/RewardConversionUtility.h"
#include "kit/ValueType.h"
#include "liveops/events/common/OwnPath.h"

namespace TreasureDig {

RewardList GnomeTreasureStepData::GetRewards() const {
    return RewardConversionUtility::GetRewards(rewards.rewardBundle.rewards);
}

void GnomeTreasureAttainablePickaxeByDifficultyData::Describe(Fields& field) {
    // The names in the data are longer than the members of SupplyByDifficulty that they stand for.
    field("normalLevelAttainablePickaxe", normal);
    field("hardLevelAttainablePickaxe", hard);
    field("veryHardLevelAttainablePickaxe", veryHard);
    field("challengeLevelAttainablePickaxe", challenge);
}

std::string GnomeTreasureStepRewardsData::Look() const {
    // The guid serves as the template's path, but just when IsOwnPath accepts it for the folder of
    // this event. Otherwise the empty result stands for the usual chest.
    return IsOwnPath("liveops/treasuredig", rewardBundleAsset.guid) ? rewardBundleAsset.guid : "";
}

void GnomeTreasureStepRewardsData::Describe(Fields& field) {
    field("rewardBundleAsset", rewardBundleAsset);
    field("rewardBundle", rewardBundle);
}

void GnomeTreasureStepData::Describe(Fields& field) { field("rewards", rewards); }

void GnomeTreasureEventMetaData::Describe(Fields& field) {
    MiniGameMetaData::Describe(field);
    field("attainablePickaxeByDifficultyData", attainablePickaxeByDifficultyData);
    field("startingPickaxeCount", startingPickaxeCount);
    field("stepsRewards", stepsRewards);
}

}  // namespace TreasureDig
