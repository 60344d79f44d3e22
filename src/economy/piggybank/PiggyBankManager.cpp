#include "economy/piggybank/PiggyBankManager.h"

#include <algorithm>
#include <fmt/format.h>
#include <stdexcept>

#include "economy/GameProfiler.h"
#include "economy/shop/BasicShopCenter.h"
#include "economy/shop/ShopCenteralConfig.h"
#include "foundation/base/Authored.h"
#include "kit/ValueType.h"

const Named<SettingsConfigurer<PiggyBankConfiguration>, AuthoredConfiguration> named("PiggyBankConfigurer");

PiggyBankManager::PiggyBankManager()
    : configuration(Authored<PiggyBankConfiguration>()),
      wins(Profile().OnCampaignWin.Connect(*this, [this](int, int coins) {
          if (IsUnlocked()) AddCredit(coins);
      })) {
    if (configuration.levelInfoList.empty()) throw std::invalid_argument("PiggyBankConfigurer: levelInfoList is empty");
}

// If the configuration lacks the level, the nearest one below it counts.
const PiggyBankLevelInfo& PiggyBankManager::LevelInfo() const {
    const std::vector<PiggyBankLevelInfo>& levels = configuration.levelInfoList;
    const int level = BankLevel();
    const PiggyBankLevelInfo* nearest = &levels.front();
    for (const PiggyBankLevelInfo& info : levels)
        if (info.levelIndex <= level && (info.levelIndex > nearest->levelIndex || nearest->levelIndex > level))
            nearest = &info;
    return *nearest;
}

void PiggyBankManager::AddCredit(int rewardCoinsCount) { AddCoins(rewardCoinsCount * configuration.coinMultiplier); }

void PiggyBankManager::AddCoins(int coinsCount) {
    const int saved = CurrentSavedCoins();
    currentCoins.Set(std::max(saved, std::min(saved + coinsCount, FullCapacity())));
}

std::shared_ptr<PiggyBankPackage> PiggyBankManager::GetCurrentPackage() const {
    const auto packages =
        ServiceLocator::Find<BasicShopCenter>().PackagesIn<PiggyBankPackage>(ShopCategories::PiggyBank);
    const int index = std::min(static_cast<int>(packages.size()), BankLevel()) - 1;
    if (index >= 0) return packages[index];
    DebugPro::LogError<ShopLogTag>(
        fmt::format("PiggyBank Packages Couldn't found\nlevel {} of {} packages", BankLevel(), packages.size()));
    return nullptr;
}

void PiggyBankManager::OnSold(int coins) {
    currentCoins.Set(std::max(CurrentSavedCoins() - coins, 0));  // coins won while the player was paying stay
    if (BankLevel() < static_cast<int>(configuration.levelInfoList.size())) bankLevel.Set(BankLevel() + 1);
}

void PiggyBankManager::TryUnlock() {
    if (isUnlockToldInThisRun) return;
    if (Profile().LastUnlockedLevel() < configuration.unlockLevelIndex) return;
    isUnlockToldInThisRun = true;
    isUnlocked.Set(1);
    Events().Propagate(PiggyBankUnlockedEvent(), this);
}

void PiggyBankLevelInfo::Describe(Fields& field) {
    field("levelIndex", levelIndex);
    field("firstCheckpoint", firstCheckpoint);
    field("fullCapacity", fullCapacity);
}

void PiggyBankConfiguration::Describe(Fields& field) {
    field("unlockLevelIndex", unlockLevelIndex);
    field("coinMultiplier", coinMultiplier);
    field("levelInfoList", levelInfoList);
}
