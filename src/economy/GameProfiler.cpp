#include "economy/GameProfiler.h"

#include <algorithm>
#include <cstdlib>
#include <fmt/format.h>

#include "analytics/AnalyticsManager.h"
#include "analytics/PlayerEvents.h"
#include "economy/Counts.h"
#include "economy/Events.h"
#include "foundation/base/DeviceClock.h"
#include "foundation/base/KeyValueStore.h"
#include "foundation/base/Money.h"
#include "kit/Random.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "server/PersistentServerTime.h"

const Named<SettingsConfigurer<GameProfilerSettings>, AuthoredConfiguration> named("GameProfilerConfigurer");

namespace {

const PersistentInt coinCount("CoinCount");
const PersistentInt totalGainedCoin("totalGainedCoinString");
const PersistentInt totalUsedCoin("totalUsedCoinString");
const PersistentInt starCount("StarCount");
const PersistentInt keyCount("KeyCurrency");
const PersistentLong lastGetLifeTime("LastGetLifeTime");
const PersistentInt lastUnlockedLevel("LastUnlockedLevel");
const PersistentInt levelBeingWon("LevelBeingWon");
const PersistentInt coinsBeingWon("CoinsBeingWon");
const PersistentInt playCount("playCount");
const PersistentInt lastDoneConfigId("LastDoneConfigId");
const PersistentInt purchaseCount("purchaseCount");
const PersistentInt totalPreviousPurchasePrice("totalPreviousPurchasePrice");
const PersistentInt biggestPurchasePrice("BiggestPurchasePrice");
const PersistentServerTime timeOfLastPurchase("TimeSpentFromLastPurchase");
const PersistentString cohortGroup("CohortGroup");
const PersistentInt neighborhoodChallengeSelectedLevel("NeighborhoodChallengeSelectedLevel");
const PersistentInt lastReferredPlayersCount("LastReferredPlayersCount");
const PersistentBool privacyPolicy("privacyPolicy");

constexpr int NoLevel = -1;

// What a new player owns.
constexpr int InitialCoins = 1000, InitialStars = 1, InitialKeys = 1;
constexpr int InitialPowerups = 3;  // of each kind

PersistentInt PowerupCount(PowerUp powerUp) { return PersistentInt(fmt::format("powerupCountString{}", int(powerUp))); }

PersistentBool PurchasableItem(std::string_view mapId, int userSelectItemId, int itemIndex) {
    return PersistentBool(fmt::format("PurchasableItem_{}_{}_{}", mapId, userSelectItemId, itemIndex));
}

// Lives come back by the local time that the device shows, counted here in seconds since the year 1.
std::int64_t NowForLives() {
    return std::chrono::duration_cast<std::chrono::seconds>(UtcNow().ToLocal() - DateTime()).count();
}

}  // namespace

GameProfiler::GameProfiler(LifeManager& lifeManager) : lifeManager(lifeManager) {
    if (CohortGroup().empty()) cohortGroup.Set(std::string(1, "CDEF"[Random::Shared().Index(4)]));
    lastGetLifeTime.Set(lastGetLifeTime.Get(NowForLives()));
}

void GameProfiler::Start() {
    AnalyticsManager::SendEvent(AnalyticsData_Flag_Cohort_Assign(CohortGroup()));
    isStarted = true;
    if (levelBeingWon.Get(NoLevel) == LastUnlockedLevel()) OnWin(coinsBeingWon.Get());
}

void GameProfiler::Update() {
    if (const int newLives = TakeNewLives(); newLives >= 1) AddLifeCount(newLives);
    if (LifeCount() != lastLifeCount) {
        lastLifeCount = LifeCount();
        OnLifeCountChangeEvent.Raise(lastLifeCount);
    }
    const int secondsLeft = static_cast<int>(LifeRefillTimer());
    if (secondsLeft != lastLifeRefillTimer) {
        lastLifeRefillTimer = secondsLeft;
        OnLifeTimerChangeEvent.Raise(secondsLeft);
    }
    if (lifeManager.IsInInfiniteLife())
        OnInfiniteLifeTimerChangeEvent.Raise(lifeManager.GetInInfiniteLifeRemainingTime());
}

// --- Coins, stars and keys

int GameProfiler::CoinCount() const { return coinCount.Get(InitialCoins); }

void GameProfiler::SetCoinCount(int count) {
    count = std::abs(count);
    const int old = CoinCount();
    coinCount.Set(count);
    OnCoinCountChange.Raise(old, count);
}

void GameProfiler::ChangeCoin(int value, std::string_view type) {
    AnalyticsManager::SendEvent(AnalyticsData_Sink_Source(value, type));
    if (value > 0) totalGainedCoin.Set(AddClamped(TotalGainedCoin(), value));
    if (value < 0) totalUsedCoin.Set(AddClamped(TotalUsedCoin(), -value));
    SetCoinCount(std::max(AddClamped(CoinCount(), value), 0));
}

bool GameProfiler::TrySpend(int coins, std::string_view reason) {
    if (CoinCount() < coins) return false;
    ChangeCoin(-coins, reason);
    return true;
}

int GameProfiler::TotalGainedCoin() const { return totalGainedCoin.Get(); }
int GameProfiler::TotalUsedCoin() const { return totalUsedCoin.Get(); }

int GameProfiler::StarCount() const { return starCount.Get(InitialStars); }

void GameProfiler::SetStarCount(int count) {
    const int old = StarCount();
    starCount.Set(count);
    OnStarCountChange.Raise(old, count);
}

int GameProfiler::KeyCount() const { return keyCount.Get(InitialKeys); }

void GameProfiler::SetKeyCount(int count) {
    const int old = KeyCount();
    keyCount.Set(count);
    OnKeyCountChange.Raise(old, count);
}

void GameProfiler::AddKey(int value) { SetKeyCount(AddClamped(KeyCount(), std::abs(value))); }

bool GameProfiler::TryConsumeKey(int amount) {
    if (KeyCount() < amount) return false;
    SetKeyCount(KeyCount() - amount);
    return true;
}

// --- Power-ups

int GameProfiler::GetPowerupCount(PowerUp powerUp) const { return PowerupCount(powerUp).Get(InitialPowerups); }

void GameProfiler::SetPowerUpCount(PowerUp powerUp, int count) {
    const int old = GetPowerupCount(powerUp);
    PowerupCount(powerUp).Set(count);
    OnPowerUpCountChange.Raise(powerUp, old, count);
}

void GameProfiler::ChangePowerupCount(PowerUp powerUp, int delta) {
    SetPowerUpCount(powerUp, AddClamped(GetPowerupCount(powerUp), delta));
}

// --- Lives

void GameProfiler::AddLifeCount(int count) { SetLifeCount(AddClamped(LifeCount(), count)); }

void GameProfiler::ConsumeLifeCount() {
    if (LifeCount() == GetMaxLifeCount()) lastGetLifeTime.Set(NowForLives());
    SetLifeCount(LifeCount() - 1);
    Events().Propagate(LifeConsumedEvent(LifeCount()), this);
}

void GameProfiler::FullLifeCount() {
    lifeManager.RefillLife();
    lastGetLifeTime.Set(NowForLives());
}

// The clock may have been set since the last life came back, so the time that passed is clamped.
float GameProfiler::LifeRefillTimer() const {
    const std::int64_t now = NowForLives(), passed = now - lastGetLifeTime.Get(now);
    return static_cast<float>(lifeRefillDuration - std::clamp<std::int64_t>(passed, 0, lifeRefillDuration));
}

float GameProfiler::NextFullLifeTime() const {
    const int missingLives = GetMaxLifeCount() - LifeCount();
    return std::max(LifeRefillTimer() + static_cast<float>(lifeRefillDuration) * static_cast<float>(missingLives),
                    3600.f);
}

// The time of the last life is stored before the lives are added: if the game ends in between, no life is given twice.
int GameProfiler::TakeNewLives() {
    const std::int64_t now = NowForLives();
    const std::int64_t last = lastGetLifeTime.Get(now);
    if (last > now) lastGetLifeTime.Set(now);  // the clock was set back, as when travelling west
    const std::int64_t newLives = (now - last) / lifeRefillDuration;
    if (newLives < 1) return 0;
    lastGetLifeTime.Set(last + newLives * lifeRefillDuration);
    return static_cast<int>(std::min<std::int64_t>(newLives, GetMaxLifeCount()));
}

// --- Levels

// At least the first level: a restored save may hold any number, and no level below the first can be played. Before
// Start, a win that it will make up counts already, because the live events that open with it are asked for earlier.
int GameProfiler::LastUnlockedLevel() const {
    const int level = std::max(lastUnlockedLevel.Get(), 0);
    return !isStarted && levelBeingWon.Get(NoLevel) == level ? level + 1 : level;
}

void GameProfiler::SetLastUnlockedLevel(int level) {
    lastUnlockedLevel.Set(level);
    OnLastUnlockedLevelChange.Raise(level);
    Events().Propagate(OnLastUnlockedLevelChangedEvent(level));
}

int GameProfiler::PlayCount() const { return playCount.Get(); }
void GameProfiler::SetPlayCount(int count) { playCount.Set(count); }

void GameProfiler::OnWinBegun(int leastCoins) {
    KeyValues().Together([this, leastCoins] {
        levelBeingWon.Set(LastUnlockedLevel());
        coinsBeingWon.Set(leastCoins);
    });
}

void GameProfiler::OnWin(int winCoinCount) {
    KeyValues().Together([this, winCoinCount] {
        levelBeingWon.Set(NoLevel);
        SetLastUnlockedLevel(LastUnlockedLevel() + 1);
        SetPlayCount(0);
        SetStarCount(StarCount() + 1);
        ChangeCoin(winCoinCount, "win");
        AddLifeCount();
        OnCampaignWin.Raise(LastUnlockedLevel(), winCoinCount);
    });
}

// --- Purchases for money

void GameProfiler::TrackPurchase(const Money& price) {
    const int wholePrice = AddClamped(0, static_cast<std::int64_t>(price.Amount().ToDouble()));
    purchaseCount.Set(AddClamped(PurchaseCount(), 1));
    biggestPurchasePrice.Set(std::max(BiggestPurchasePrice(), wholePrice));
    totalPreviousPurchasePrice.Set(AddClamped(TotalPreviousPurchasePrice(), wholePrice));
    timeOfLastPurchase.SetToNow();
}

int GameProfiler::PurchaseCount() const { return purchaseCount.Get(); }
int GameProfiler::TotalPreviousPurchasePrice() const { return totalPreviousPurchasePrice.Get(); }
int GameProfiler::BiggestPurchasePrice() const { return biggestPurchasePrice.Get(-1); }
std::int64_t GameProfiler::TimeFromLastPurchase() const { return timeOfLastPurchase.SecondsSince(); }

// --- What other features keep here

std::string GameProfiler::CohortGroup() const { return cohortGroup.Get(); }

int GameProfiler::LastDoneConfigId() const { return lastDoneConfigId.Get(); }
void GameProfiler::SetLastDoneConfigId(int id) { lastDoneConfigId.Set(id); }

int GameProfiler::NeighborhoodChallengeSelectedLevel() const { return neighborhoodChallengeSelectedLevel.Get(-1); }
void GameProfiler::SetNeighborhoodChallengeSelectedLevel(int level) {
    neighborhoodChallengeSelectedLevel.Set(std::abs(level));
}

int GameProfiler::LastReferredPlayersCount() const { return lastReferredPlayersCount.Get(); }
void GameProfiler::SetLastReferredPlayersCount(int count) { lastReferredPlayersCount.Set(count); }

bool GameProfiler::IsPrivacyPolicyChecked() const { return privacyPolicy.Get(); }
void GameProfiler::SetPrivacyPolicyChecked(bool value) { privacyPolicy.Set(value); }

bool GameProfiler::IsPurchasableItemBought(std::string_view mapId, int userSelectItemId, int itemIndex) const {
    return PurchasableItem(mapId, userSelectItemId, itemIndex).Get();
}

void GameProfiler::SavePurchasableCondition(std::string_view mapId, int userSelectItemId, int itemIndex,
                                            bool isBought) {
    PurchasableItem(mapId, userSelectItemId, itemIndex).Set(isBought);
}

// --- Designer values

void GameProfilerSettings::Describe(Fields& field) {
    field("lifeRefillDuration", lifeRefillDuration);
    field("powerupPrices", powerupPrices);
    field("powerupUnlockLevels", powerupUnlockLevels);
}
