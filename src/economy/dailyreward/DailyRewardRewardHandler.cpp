#include "economy/dailyreward/DailyRewardRewardHandler.h"

#include <algorithm>
#include <fmt/format.h>

#include "kit/Numbers.h"
#include "kit/Text.h"

DailyRewardRewardHandler::DailyRewardRewardHandler(std::string_view handlerId)
    : handlerId(handlerId),
      collectedDays(fmt::format("DailyReward_{}_CollectedRewardsDays", handlerId)),
      rewardPackNumber(fmt::format("DailyReward_{}_RewardPackNumber", handlerId)) {}

void DailyRewardRewardHandler::Setup(const std::vector<RewardPreset>& rewardPresets, int loginDayIndex, Day today) {
    const auto choosePreset = [&] {
        presetIndex = rewardPackNumber.Get() % static_cast<int>(rewardPresets.size());
        preset = rewardPresets.at(presetIndex);
    };
    choosePreset();
    dayIndex = preset.dayCount == 0 ? loginDayIndex : loginDayIndex % preset.dayCount;
    if (dayIndex == 0 && today == Day::New) {
        rewardPackNumber.Set(rewardPackNumber.Get() + 1);
        collectedDays.Set("");
        choosePreset();
    }
    pending.clear();
    const std::vector<int> collected = CollectedRewardsDaysIndexes();
    for (const auto& day : preset.rewardsData)
        if (day.dayIndex <= dayIndex && std::ranges::find(collected, day.dayIndex) == collected.end())
            pending.push_back(day.dayIndex);
    std::ranges::sort(pending);
}

RewardList DailyRewardRewardHandler::GetPendingRewardsToCollect() const {
    RewardList rewards;
    for (const int day : pending) {
        const auto found =
            std::ranges::find(preset.rewardsData, day, &DailyRewardServerConfigData::RewardsOnDaily::dayIndex);
        std::ranges::move(found->Rewards(), std::back_inserter(rewards));
    }
    return rewards;
}

void DailyRewardRewardHandler::ApplyPendingToCollectRewards() const {
    std::string days = collectedDays.Get();
    for (const int day : pending) days += fmt::format("{},", day);
    collectedDays.Set(days);
    ComplexReward(GetPendingRewardsToCollect()).Apply();
}

std::vector<int> DailyRewardRewardHandler::CollectedRewardsDaysIndexes() const {
    const std::string text = collectedDays.Get();
    std::vector<int> days;
    for (const std::string& day : Split(text.substr(0, text.rfind(',') + 1), ","))
        if (const auto number = ToNumber<int>(day)) days.push_back(*number);
    return days;
}
