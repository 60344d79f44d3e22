#include "liveops/events/treasuredig/GnomeTreasureEventMetaData.h"

#include "kit/ValueType.h"

namespace TreasureDig {

RewardList GnomeTreasureStepData::GetRewards() const {
    RewardList made;
    for (const SelectableReward& reward : rewards.rewardBundle.rewards) made.push_back(reward.GetReward());
    return made;
}

void GnomeTreasureAttainablePickaxeByDifficultyData::Describe(Fields& field) {
    field("normalLevelAttainablePickaxe", normal);
    field("hardLevelAttainablePickaxe", hard);
    field("veryHardLevelAttainablePickaxe", veryHard);
    field("challengeLevelAttainablePickaxe", challenge);
}

// Only the dig's own files are the server's to open.
std::string GnomeTreasureStepRewardsData::Look() const {
    const std::string& named = rewardBundleAsset.guid;
    const bool isOwn = named.starts_with("liveops/treasuredig/") && named.find("..") == named.npos;
    return isOwn ? named : "";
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
