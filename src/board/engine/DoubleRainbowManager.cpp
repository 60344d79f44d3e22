/*
 * Keeps the stored count of wins that unlocks the double rainbow, and takes the rainbow away after
 * a level that was not won. Starting a level sets storedShouldReset and winning clears it, so if
 * it is still set when the main menu opens, the level was left unwon. A direct retry does not wait
 * for the menu and resets at once.
 */
#include "board/engine/DoubleRainbowManager.h"

#include <algorithm>
#include <utility>

#include "kit/ValueType.h"

void DoubleRainbowConfig::Describe(Fields& field) {
    field("isEnabled", isEnabled);
    field("minLevelToActivate", minLevelToActivate);
    field("minLevelToShow", minLevelToShow);
    field("winsRequiredToUnlock", winsRequiredToUnlock);
}

DoubleRainbowManager::DoubleRainbowManager(const DoubleRainbowConfig& config, Question<int> getLastUnlockedLevel)
    : config(config), getLastUnlockedLevel(std::move(getLastUnlockedLevel)) {}

void DoubleRainbowManager::OnLevelStarted() {
    isLostByRetry = false;
    if (config.isEnabled) storedShouldReset.Set(true);
}

void DoubleRainbowManager::OnLevelContinued() {
    // The exchange clears the mark, so one retry is made good at most once. The level is still not
    // won, so the reset flag is set again below.
    if (!std::exchange(isLostByRetry, false)) return;
    SetLevelsWonCount(config.winsRequiredToUnlock);
    storedShouldReset.Set(true);
}

void DoubleRainbowManager::OnLevelEnded(const LevelEndedEvent& ended) {
    if (!config.isEnabled || ended.result != LevelResult::Win) return;
    storedShouldReset.Set(false);
    // Wins stop counting while the double rainbow is active. With 10 wins required, a win at count
    // 9 stores 10 and activates it, and the next win leaves the count at 10.
    if (!IsDoubleRainbowActive() && IsDoubleRainbowMinLevelReached())
        SetLevelsWonCount(GetCurrentConsecutiveWins() + 1);
}

bool DoubleRainbowManager::IsDoubleRainbowMinLevelReached() const {
    return config.isEnabled && getLastUnlockedLevel() >= config.minLevelToActivate;
}

bool DoubleRainbowManager::IsDoubleRainbowMinLevelToShowReached() const {
    return config.isEnabled && getLastUnlockedLevel() >= config.minLevelToShow;
}

void DoubleRainbowManager::ResetDoubleRainbowAfterLevelRetry() {
    if (!config.isEnabled) return;
    // A second call before the next level start finds the double rainbow already inactive. A plain
    // assignment would then forget that it was lost.
    isLostByRetry |= IsDoubleRainbowActive();
    storedShouldReset.Set(true);
    ResetAfterUnwonLevel();
}

void DoubleRainbowManager::ForceLevelsWon(int count) {
    // Without this, opening the main menu after an unwon level could wipe out the forced count.
    storedShouldReset.Set(false);
    SetLevelsWonCount(std::max(count, 0));
}

void DoubleRainbowManager::SetLevelsWonCount(int count) {
    storedWins.Set(count);
    storedIsActive.Set(count >= config.winsRequiredToUnlock);
}

// If the double rainbow is not unlocked yet, the wins are kept.
void DoubleRainbowManager::ResetAfterUnwonLevel() {
    if (!config.isEnabled || !storedShouldReset.Get()) return;
    storedShouldReset.Set(false);
    if (IsDoubleRainbowActive()) SetLevelsWonCount(0);
}
