#pragma once

#include <string>
#include <utility>

#include "analytics/AnalyticsDataBase.h"
#include "foundation/base/EventManager.h"

// The player was given the rewards of one day.
struct OnDailyRewardClaimRewardEvent : GameEvent {
    OnDailyRewardClaimRewardEvent(std::string rewardHandlerId, int claimDayIndex, int presetIndex)
        : RewardHandlerId(std::move(rewardHandlerId)), ClaimDayIndex(claimDayIndex), PresetIndex(presetIndex) {}

    std::string RewardHandlerId;
    int ClaimDayIndex;
    int PresetIndex;
};

// The player was here today and may be reminded tomorrow.
struct DailyRewardNotificationEvent : GameEvent {};

struct AnalyticsData_DailyRewardClaimReward : AnalyticsDataBase {
    explicit AnalyticsData_DailyRewardClaimReward(const OnDailyRewardClaimRewardEvent& claimed)
        : RewardHandlerId(claimed.RewardHandlerId),
          ClaimDayIndex(claimed.ClaimDayIndex),
          PresetIndex(claimed.PresetIndex) {
        AddDesignEvent("DailyReward:" + RewardHandlerId + ":Day_" + std::to_string(ClaimDayIndex) + ":Preset_" +
                       std::to_string(PresetIndex));
    }

    std::string RewardHandlerId;
    int ClaimDayIndex;
    int PresetIndex;
};
