#pragma once

#include <string>

#include "economy/dailyreward/DailyRewardServerConfigData.h"
#include "foundation/base/PersistentTypes.h"

// One row of daily rewards, such as the weekly one: presets that follow each other, and what the player has collected
// of the current one.
class DailyRewardRewardHandler {
  public:
    using RewardPreset = DailyRewardServerConfigData::RewardPreset;

    enum class Day { New, CountedBefore };  // CountedBefore: perhaps in an earlier run

    explicit DailyRewardRewardHandler(std::string_view handlerId);

    // Finds the rewards that are due on a day, counted from 0. On the first day of a preset the next preset begins, and
    // what was not collected of the previous one is lost. On its other days, earlier days that were not collected are
    // due as well.
    void Setup(const std::vector<RewardPreset>& rewardPresets, int loginDayIndex, Day today = Day::New);

    const std::string& HandlerId() const { return handlerId; }
    const RewardPreset& CurrentRewardPreset() const { return preset; }
    int CurrentRewardPackIndex() const { return presetIndex; }
    int DayIndex() const { return dayIndex; }
    const std::vector<int>& PendingRewardsToCollectDaysIndexes() const { return pending; }
    RewardList GetPendingRewardsToCollect() const;

    // The caller wraps this in a write of its own.
    void ApplyPendingToCollectRewards() const;

  private:
    std::vector<int> CollectedRewardsDaysIndexes() const;

    std::string handlerId;
    PersistentString collectedDays;  // "0,1,2,"
    PersistentInt rewardPackNumber;  // how many presets have begun
    RewardPreset preset;
    int presetIndex = 0;
    int dayIndex = 0;
    std::vector<int> pending;
};
