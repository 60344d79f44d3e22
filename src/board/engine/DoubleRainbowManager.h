#pragma once

#include "board/engine/Events.h"
#include "board/engine/LevelContinuingSystem.h"
#include "foundation/base/Hears.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/Describe.h"
#include "kit/Question.h"

// As the server sends it. Levels count from 0.
struct DoubleRainbowConfig {
    void Describe(Fields& field);

    bool isEnabled = true;
    int minLevelToActivate = 200;  // wins count from this level on
    int minLevelToShow = 10;
    int winsRequiredToUnlock = 10;
};

// Turns every rainbow into a double one once the player has won enough levels. This lasts until the player leaves a
// level without winning it.
class DoubleRainbowManager : public virtual Service {
  public:
    DoubleRainbowManager(const DoubleRainbowConfig& config, Question<int> getLastUnlockedLevel);

    bool IsDoubleRainbowEnabled() const { return config.isEnabled; }
    bool IsDoubleRainbowActive() const { return config.isEnabled && storedIsActive.Get(); }
    bool IsDoubleRainbowMinLevelReached() const;
    bool IsDoubleRainbowMinLevelToShowReached() const;
    int GetDoubleRainbowMinLevel() const { return config.minLevelToActivate; }
    int GetCurrentConsecutiveWins() const { return storedWins.Get(); }
    int GetWinsRequiredToUnlock() const { return config.winsRequiredToUnlock; }

    // To be called when the player wants to retry a lost level directly, without returning to the main menu. If he then
    // continues the lost level after all, the double rainbow comes back.
    void ResetDoubleRainbowAfterLevelRetry();
    void ForceLevelsWon(int count);  // for developers

  private:
    void OnLevelStarted();
    void OnLevelContinued();
    void OnLevelEnded(const LevelEndedEvent& ended);
    void SetLevelsWonCount(int count);
    void ResetAfterUnwonLevel();

    const DoubleRainbowConfig config;
    const Question<int> getLastUnlockedLevel;
    PersistentInt storedWins{"Consecutive_Wins_For_DoubleRainbow"};
    PersistentBool storedIsActive{"Is_DoubleRainbow_Active"};
    PersistentBool storedShouldReset{"Should_Reset_DoubleRainbow"};  // a level was started and not yet won
    bool isLostByRetry = false;                                      // until the new attempt begins
    Hears<LevelStartedEvent> levelStarted{*this, &DoubleRainbowManager::OnLevelStarted};
    Hears<LevelResumeWithExtraMoveEvent> continued{*this, &DoubleRainbowManager::OnLevelContinued};
    Hears<LevelResumeWithAdsExtraMoveEvent> continuedForAdvert{*this, &DoubleRainbowManager::OnLevelContinued};
    Hears<LevelEndedEvent> levelEnded{*this, &DoubleRainbowManager::OnLevelEnded};
    Hears<MainMenuOpenEvent> mainMenuOpen{*this, &DoubleRainbowManager::ResetAfterUnwonLevel};
};
