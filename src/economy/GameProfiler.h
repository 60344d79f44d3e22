#pragma once

#include <algorithm>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "analytics/PlayerFigures.h"
#include "board/engine/LevelContinuingSystem.h"
#include "economy/LifeManager.h"
#include "economy/PowerUp.h"
#include "foundation/base/Authored.h"
#include "kit/Signal.h"

class Money;

struct GameProfilerSettings {
    void Describe(Fields& field);

    int lifeRefillDuration = 0;  // seconds
    std::vector<int> powerupPrices;
    std::vector<int> powerupUnlockLevels;
};

// What the player owns and has reached. None of it is kept in memory: each value is read from the device's store and
// written there as it changes, so the process may end at any moment.
class GameProfiler : public PlayerCoins, public PlayerFigures {
  public:
    explicit GameProfiler(LifeManager& lifeManager);
    void Start();   // called once, when analytics may be told about the player
    void Update();  // called in each frame: gives lives back over time

    // --- Coins, stars and keys
    int CoinCount() const override;
    void SetCoinCount(int count);
    // Adds coins, or takes them if `value` is negative. `type` is the reason for analytics. Whoever sells something
    // checks first that the player has enough.
    void ChangeCoin(int value, std::string_view type);
    bool TrySpend(int coins, std::string_view reason) override;
    int TotalGainedCoin() const;
    int TotalUsedCoin() const;

    int StarCount() const override;
    void SetStarCount(int count);

    int KeyCount() const;
    void SetKeyCount(int count);
    void AddKey(int value);  // a negative value adds as well
    bool TryConsumeKey(int amount);

    // --- Power-ups. The boosters are the BoostersManager's.
    int GetPowerupCount(PowerUp powerUp) const;
    void SetPowerUpCount(PowerUp powerUp, int count);
    void ChangePowerupCount(PowerUp powerUp, int delta);
    int GetPowerupPrice(PowerUp powerUp) const { return settings.powerupPrices.at(int(powerUp)); }
    int GetPowerupUnlockLevel(PowerUp powerUp) const { return settings.powerupUnlockLevels.at(int(powerUp)); }

    // --- Lives
    int LifeCount() const override { return lifeManager.Life(); }
    int GetMaxLifeCount() const { return lifeManager.MaxLife(); }
    void SetLifeCount(int value) { lifeManager.SetLife(value); }
    void AddLifeCount(int count = 1);
    void ConsumeLifeCount();         // for a level
    void FullLifeCount();            // gives all lives back
    float LifeRefillTimer() const;   // seconds until the next one
    float NextFullLifeTime() const;  // seconds until all lives are back, at least an hour

    // --- Levels
    int LastUnlockedLevel() const override;  // 0 is the first level
    void SetLastUnlockedLevel(int level);
    int PlayCount() const override;  // levels started since the last win
    void SetPlayCount(int count);
    // Wins a campaign level: opens the next one and gives a star, the coins and the life back.
    void OnWin(int winCoinCount);
    // The level is certainly won, but its coins are still being counted. If the game ends before OnWin, the next Start
    // calls OnWin with `leastCoins`.
    void OnWinBegun(int leastCoins);

    // --- Purchases for money
    void TrackPurchase(const Money& price);
    int PurchaseCount() const;
    int TotalPreviousPurchasePrice() const;     // in whole units
    int BiggestPurchasePrice() const;           // -1 before the first
    std::int64_t TimeFromLastPurchase() const;  // in seconds; 0 before the first

    // --- What other features keep here
    std::string CohortGroup() const;        // "C" to "F", drawn once
    int LastDoneConfigId() const override;  // the id of the last task that was done in the town
    void SetLastDoneConfigId(int id);
    int NeighborhoodChallengeSelectedLevel() const;
    void SetNeighborhoodChallengeSelectedLevel(int level);
    int LastReferredPlayersCount() const;
    void SetLastReferredPlayersCount(int count);
    bool IsPrivacyPolicyChecked() const;
    void SetPrivacyPolicyChecked(bool value);
    bool IsPurchasableItemBought(std::string_view mapId, int userSelectItemId, int itemIndex) const;
    void SavePurchasableCondition(std::string_view mapId, int userSelectItemId, int itemIndex, bool isBought);

    // --- Signals, with the values before and after
    Signal<int, int> OnCoinCountChange;
    Signal<int, int> OnStarCountChange;
    Signal<int, int> OnKeyCountChange;
    Signal<PowerUp, int, int> OnPowerUpCountChange;
    Signal<int> OnLastUnlockedLevelChange;
    // With the level that opens and the coins won. What listeners store is written together with the win.
    Signal<int, int> OnCampaignWin;
    // Raised by Update, and so also for changes made elsewhere.
    Signal<int> OnLifeCountChangeEvent;
    Signal<int> OnLifeTimerChangeEvent;          // whole seconds until the next life
    Signal<int> OnInfiniteLifeTimerChangeEvent;  // seconds left, in each frame with infinite lives

  private:
    int TakeNewLives();

    LifeManager& lifeManager;
    const GameProfilerSettings settings = Authored<GameProfilerSettings>();
    const int lifeRefillDuration = std::max(settings.lifeRefillDuration, 1);
    int lastLifeRefillTimer = -1;
    int lastLifeCount = -1;
    bool isStarted = false;
};
inline GameProfiler& Profile() { return ServiceLocator::Find<GameProfiler>(); }
