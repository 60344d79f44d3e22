#include "economy/BoostersManager.h"

#include <algorithm>
#include <fmt/format.h>

#include "economy/Counts.h"
#include "economy/LevelSessionProfiler.h"
#include "economy/RewardConversionUtility.h"
#include "kit/ValueType.h"
#include "server/ClockRanAhead.h"

namespace {

const Named<SettingsConfigurer<BoosterSettings>, AuthoredConfiguration> named("BoosterManagerConfigurer");

constexpr int InitialBoosterCount = 3;  // of each kind, for a new player

PersistentInt BoosterCount(int index) { return PersistentInt(fmt::format("boosterCountString{}", index)); }

}  // namespace

BoostersManager::BoostersManager()
    : infinityBoosters{InfinityItem("InfinityBombBooster"), InfinityItem("InfinityRainbowBooster"),
                       InfinityItem("InfinityTntRainbowBooster")} {}

int BoostersManager::GetBoosterCount(int index) const { return BoosterCount(index).Get(InitialBoosterCount); }

void BoostersManager::SetBoosterCount(int index, int count) {
    const int old = GetBoosterCount(index);
    BoosterCount(index).Set(count);
    OnBoosterCountChange.Raise(index, old, count);
}

void BoostersManager::AddBooster(int index, int count) {
    if (count > 0) SetBoosterCount(index, AddClamped(GetBoosterCount(index), count));
}

void BoostersManager::ConsumeBooster(int index) {
    if (!IsInfiniteBoosterAvailable(index)) SetBoosterCount(index, GetBoosterCount(index) - 1);
}

// An infinite booster that was given while the device's clock ran ahead begins as soon as the clock is right again.
bool BoostersManager::IsInfiniteBoosterAvailable(int index) const {
    const InfinityItem& booster = infinityBoosters.at(index);
    if (ClockRanAhead(booster.StartTime())) booster.BeginNow();
    return booster.IsAvailable();
}

bool BoostersManager::IsAnyInfiniteBoosterAvailable() const {
    return IsInfiniteBoosterAvailable(0) || IsInfiniteBoosterAvailable(1) || IsInfiniteBoosterAvailable(2);
}

void BoostersManager::AddInfiniteBooster(int index, int durationInSecond) {
    infinityBoosters.at(index).AddInfinityDuration(durationInSecond);
    OnInfiniteBoosterAdded.Raise(index, durationInSecond);
}

int BoostersManager::GetRemainingInfinityBoosterTime(int index) const {
    return infinityBoosters.at(index).RemainingDuration();
}

bool BoostersManager::IsAnySelected() const { return std::ranges::count(isBoosterSelected, true) > 0; }

void BoostersManager::ConsumeSelected(int index) {
    ConsumeBooster(index);
    SetSelected(index, false);
}

std::vector<int> BoostersManager::TakeReserved() {
    LevelReservedRewardsHandler& reserved = ServiceLocator::Find<LevelSessionProfiler>().BoostersReservedRewardsHandler;
    std::vector<int> indices;
    for (const Type* rewardType : reserved.GetReservedRewardTypes()) {
        indices.push_back(RewardConversionUtility::GetBoosterIndexFromRewardType(*rewardType));
        reserved.ConsumeReservedReward(*rewardType);
    }
    return indices;
}

void BoosterSettings::Describe(Fields& field) {
    field("boosterPrices", boosterPrices);
    field("boosterUnlockLevels", boosterUnlockLevels);
}
