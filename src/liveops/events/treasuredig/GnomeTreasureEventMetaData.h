/*
 * Holds the event's data for the dig: the pickaxes at the start, those for won levels by
 * difficulty, and the rewards of the steps. The controller keeps a reference to these data, so
 * they must outlive it.
 */
#pragma once

#include <vector>

#include "economy/SelectableReward.h"
#include "liveops/events/common/minigame/LevelSupply.h"
#include "liveops/events/common/minigame/MiniGameMetaData.h"

namespace TreasureDig {

struct GnomeTreasureAttainablePickaxeByDifficultyData : SupplyByDifficulty {
    void Describe(Fields& field);
};

struct GnomeTreasureStepRewardsData {
    void Describe(Fields& field);
    std::string Look() const;  // the template of the chest for several rewards; empty: the usual one

    EventAssetReference rewardBundleAsset;
    SelectableRewardBundle rewardBundle;
};

struct GnomeTreasureStepData {
    RewardList GetRewards() const;
    void Describe(Fields& field);

    GnomeTreasureStepRewardsData rewards;
};

struct GnomeTreasureEventMetaData : MiniGameMetaData {
    void Describe(Fields& field) override;

    GnomeTreasureAttainablePickaxeByDifficultyData attainablePickaxeByDifficultyData;
    int startingPickaxeCount = 0;
    // GnomeTreasureBoards::Check accepts more rewards than a variant has boards, but not fewer.
    std::vector<GnomeTreasureStepData> stepsRewards;  // one for each board
};

}  // namespace TreasureDig
