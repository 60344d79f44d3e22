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

PersistentInt BoosterCount(Booster booster) { return PersistentInt(fmt::format("boosterCountString{}", int(booster))); }

}  // namespace

BoostersManager::BoostersManager()
    : infinityBoosters{InfinityItem("InfinityBombBooster"), InfinityItem("InfinityRainbowBooster"),
                       InfinityItem("InfinityTntRainbowBooster")} {}

int BoostersManager::GetBoosterCount(Booster booster) const { return BoosterCount(booster).Get(InitialBoosterCount); }

void BoostersManager::SetBoosterCount(Booster booster, int count) {
    const int old = GetBoosterCount(booster);
    BoosterCount(booster).Set(count);
    OnBoosterCountChange.Raise(booster, old, count);
}

void BoostersManager::AddBooster(Booster booster, int count) {
    if (count > 0) SetBoosterCount(booster, AddClamped(GetBoosterCount(booster), count));
}

void BoostersManager::ConsumeBooster(Booster booster) {
    if (!IsInfiniteBoosterAvailable(booster)) SetBoosterCount(booster, GetBoosterCount(booster) - 1);
}

// An infinite booster that was given while the device's clock ran ahead begins as soon as the clock is right again.
bool BoostersManager::IsInfiniteBoosterAvailable(Booster booster) const {
    const InfinityItem& infinite = infinityBoosters.at(int(booster));
    if (ClockRanAhead(infinite.StartTime())) infinite.BeginNow();
    return infinite.IsAvailable();
}

bool BoostersManager::IsAnyInfiniteBoosterAvailable() const {
    return IsInfiniteBoosterAvailable(Booster::DoubleBomb) || IsInfiniteBoosterAvailable(Booster::Rainbow) ||
           IsInfiniteBoosterAvailable(Booster::TntRainbow);
}

void BoostersManager::AddInfiniteBooster(Booster booster, int durationInSecond) {
    infinityBoosters.at(int(booster)).AddInfinityDuration(durationInSecond);
    OnInfiniteBoosterAdded.Raise(booster, durationInSecond);
}

int BoostersManager::GetRemainingInfinityBoosterTime(Booster booster) const {
    return infinityBoosters.at(int(booster)).RemainingDuration();
}

bool BoostersManager::IsAnySelected() const { return std::ranges::count(isBoosterSelected, true) > 0; }

void BoostersManager::ConsumeSelected(Booster booster) {
    ConsumeBooster(booster);
    SetSelected(booster, false);
}

std::vector<Booster> BoostersManager::TakeReserved() {
    LevelReservedRewardsHandler& reserved = ServiceLocator::Find<LevelSessionProfiler>().BoostersReservedRewardsHandler;
    std::vector<Booster> taken;
    for (const Type* rewardType : reserved.GetReservedRewardTypes()) {
        taken.push_back(RewardConversionUtility::GetBoosterIndexFromRewardType(*rewardType));
        reserved.ConsumeReservedReward(*rewardType);
    }
    return taken;
}

void BoosterSettings::Describe(Fields& field) {
    field("boosterPrices", boosterPrices);
    field("boosterUnlockLevels", boosterUnlockLevels);
}
