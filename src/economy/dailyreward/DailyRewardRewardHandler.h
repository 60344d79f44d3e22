#pragma once

#include <string>

#include "economy/dailyreward/DailyRewardServerConfigData.h"
#include "foundation/base/PersistentTypes.h"

// One of the rows of days: presets that follow each other, and what the player has collected in the current one.
class DailyRewardRewardHandler {
  public:
    using RewardPreset = DailyRewardServerConfigData::RewardPreset;

    enum class Day { Begins, GoesOn };  // the game may have ended since

    explicit DailyRewardRewardHandler(std::string_view handlerId);

    // Finds what is due on a day, counted from 0 on. When the first day of a preset begins, the next one does, and what
    // was not collected of the former is lost; else earlier days are due as long as they are not collected.
    void Setup(const std::vector<RewardPreset>& rewardPresets, int loginDayIndex, Day today = Day::Begins);

    const std::string& HandlerId() const { return handlerId; }
    const RewardPreset& CurrentRewardPreset() const { return preset; }
    int CurrentRewardPackIndex() const { return presetIndex; }
    int DayIndex() const { return dayIndex; }
    const std::vector<int>& PendingRewardsToCollectDaysIndexes() const { return pending; }
    RewardList GetPendingRewardsToCollect() const;

    // Within a write of whoever calls it.
    void ApplyPendingToCollectRewards() const;

  private:
    std::vector<int> CollectedRewardsDaysIndexes() const;

    std::string handlerId;
    PersistentString collectedDays;  // "0,1,2,"
    PersistentInt rewardPackNumber;  // of presets that have begun
    RewardPreset preset;
    int presetIndex = 0;
    int dayIndex = 0;
    std::vector<int> pending;
};
