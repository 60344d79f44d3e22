#include "liveops/events/common/minigame/MiniGameMetaData.h"

#include "kit/ValueType.h"

void MiniGameMetaData::Describe(Fields& field) {
    BrisquelEventMetaData::Describe(field);
    field("hasLastChance", hasLastChance);
}

Standing StandingOfMiniGame(const MiniGameMetaData& data, bool isAnythingLeft) {
    const bool isInTime = data.stage != EventLifeTimeStage::Terminated;
    return data.hasLastChance && isAnythingLeft && isInTime ? Standing::Owed : Standing::Playing;
}

RewardList MiniGameRewardContainer::GetRewards() const {
    RewardList made;
    for (const SelectableReward& reward : rewards) made.push_back(reward.GetReward());
    return made;
}

void MiniGameRewardContainer::Describe(Fields& field) { field("rewards", rewards); }
