#include "economy/LevelSessionProfiler.h"

#include <algorithm>

void LevelReservedRewardsHandler::ConsumeReservedReward(const Type& rewardType) {
    const auto found = std::ranges::find(reservedRewardsTypes, &rewardType);
    if (found != reservedRewardsTypes.end()) reservedRewardsTypes.erase(found);
}

bool LevelReservedRewardsHandler::DoesRewardOfTypeExist(const Type& rewardType) const {
    return std::ranges::find(reservedRewardsTypes, &rewardType) != reservedRewardsTypes.end();
}

void LevelReservedRewardsHandler::OnLevelEnded(const LevelEndedEvent& ended) {
    if (ended.result == LevelResult::Win) Clear();
}
