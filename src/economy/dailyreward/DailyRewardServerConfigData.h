#pragma once

#include <vector>

#include "economy/SelectableReward.h"

// The rewards for coming back each day, from the server.
struct DailyRewardServerConfigData {
    struct RewardsOnDaily {
        int dayIndex = 0;  // 0 is the first day
        std::vector<SelectableReward> rewards;

        RewardList Rewards() const;
        void Describe(Fields& field);
    };
    struct RewardPreset {
        int dayCount = 0;
        std::vector<RewardsOnDaily> rewardsData;  // days without an entry bring nothing

        void Describe(Fields& field);
    };

    static DailyRewardServerConfigData Current();
    bool IsOffered() const { return !weeklyRewardPresets.empty() && !monthlyRewardPresets.empty(); }
    void Describe(Fields& field);

    int notificationHour = 0;  // of the reminder on the next day
    int notificationMinute = 0;
    int minLevelRequired = 0;                       // counted from 1
    std::vector<RewardPreset> weeklyRewardPresets;  // one after the other
    std::vector<RewardPreset> monthlyRewardPresets;
};
