#include "economy/dailyreward/DailyRewardServerConfigData.h"

#include "economy/RewardConversionUtility.h"
#include "server/ServerConfigManager.h"

DailyRewardServerConfigData DailyRewardServerConfigData::Current() {
    return ServerConfig::Block<DailyRewardServerConfigData>("dailyRewardServerConfigData");
}

RewardList DailyRewardServerConfigData::RewardsOnDaily::Rewards() const {
    return RewardConversionUtility::GetRewards(rewards);
}

void DailyRewardServerConfigData::RewardsOnDaily::Describe(Fields& field) {
    field("dayIndex", dayIndex);
    field("rewards", rewards);
}

void DailyRewardServerConfigData::RewardPreset::Describe(Fields& field) {
    field("dayCount", dayCount);
    field("rewardsData", rewardsData);
}

void DailyRewardServerConfigData::Describe(Fields& field) {
    field("notificationHour", notificationHour);
    field("notificationMinute", notificationMinute);
    field("minLevelRequired", minLevelRequired);
    field("weeklyRewardPresets", weeklyRewardPresets);
    field("monthlyRewardPresets", monthlyRewardPresets);
}
