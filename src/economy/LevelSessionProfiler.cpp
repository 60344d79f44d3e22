#include "economy/LevelSessionProfiler.h"

#include <algorithm>

void LevelReservedRewardsHandler::ConsumeReservedReward(const Type& rewardType) {
    const auto found = std::ranges::find(reservedRewardsTypes, &rewardType);
    if (found == reservedRewardsTypes.end()) return;
    if (found < reservedRewardsTypes.begin() + countOfThisLevel) --countOfThisLevel;
    reservedRewardsTypes.erase(found);
}

bool LevelReservedRewardsHandler::DoesRewardOfTypeExist(const Type& rewardType) const {
    return std::ranges::find(reservedRewardsTypes, &rewardType) != reservedRewardsTypes.end();
}

void LevelReservedRewardsHandler::OnLevelOver() {
    reservedRewardsTypes.erase(reservedRewardsTypes.begin(), reservedRewardsTypes.begin() + countOfThisLevel);
    countOfThisLevel = 0;
}

void LevelReservedRewardsHandler::OnLevelEnded(const LevelEndedEvent& ended) {
    if (ended.result == LevelResult::Win) OnLevelOver();
}
