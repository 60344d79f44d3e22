#pragma once

#include <memory>
#include <vector>

#include "board/engine/Events.h"
#include "foundation/base/Hears.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/Signal.h"

class PiggyBankPackage;

// One level of the bank.
struct PiggyBankLevelInfo {
    void Describe(Fields& field);

    int levelIndex = 1;
    int firstCheckpoint = 0;  // the coins that it must hold before it can be bought
    int fullCapacity = 0;
};

struct PiggyBankConfiguration {
    void Describe(Fields& field);

    int unlockLevelIndex = 1;
    int coinMultiplier = 4;
    std::vector<PiggyBankLevelInfo> levelInfoList;
};

// Saves coins with each win, which the player can buy all at once. After that it starts again, one level higher.
class PiggyBankManager : public virtual Service {
  public:
    PiggyBankManager();

    bool IsUnlocked() const { return isUnlocked.Get() == 1; }
    int CurrentSavedCoins() const { return currentCoins.Get(); }
    int BankLevel() const { return bankLevel.Get(1); }
    int FirstGoal() const { return LevelInfo().firstCheckpoint; }
    int FullCapacity() const { return LevelInfo().fullCapacity; }
    int RewardMultiplier() const { return configuration.coinMultiplier; }
    bool IsFirstGoalReached() const { return CurrentSavedCoins() >= FirstGoal(); }
    bool IsBankFull() const { return CurrentSavedCoins() >= FullCapacity(); }

    void AddCredit(int rewardCoinsCount);  // times RewardMultiplier
    void AddCoins(int coinsCount);         // as many as it can hold

    // The package that sells this level's savings. If there is none, it logs an error and returns null.
    std::shared_ptr<PiggyBankPackage> GetCurrentPackage() const;
    void OnSold(int coins);  // the player has been given the coins

    void UpgradeBankLevel_TestMode(int level) { bankLevel.Set(level); }

  private:
    const PiggyBankLevelInfo& LevelInfo() const;
    void TryUnlock();

    const PiggyBankConfiguration configuration;
    const PersistentInt currentCoins{"PIGGY_BANK_CURRENT_SAVED_COINS"};
    const PersistentInt bankLevel{"PIGGY_BANK_LEVEL"};
    const PersistentInt isUnlocked{"PIGGY_BANK_UNLOCK_STATE"};
    bool isUnlockToldInThisRun = false;
    Connection wins;
    Hears<MainMenuOpenEvent> menuOpened{*this, &PiggyBankManager::TryUnlock};
};
inline PiggyBankManager& Bank() { return ServiceLocator::Find<PiggyBankManager>(); }

struct PiggyBankUnlockedEvent : GameEvent {};
