/*
 * Adds developer commands that set the player's resources and the progress of Double Rainbow. The
 * resource commands write to the profile, the boosters or the lives, and then send an event so
 * that the interface shows the new values. The Double Rainbow commands go straight to its manager
 * and send no such event from here.
 */
#include "board/engine/DoubleRainbowManager.h"
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "economy/BoostersManager.h"
#include "economy/Events.h"
#include "economy/GameProfiler.h"
#include "foundation/base/DeviceClock.h"
#include "kit/EnumNames.h"
#include "kit/Log.h"

namespace {

LifeManager& Lives() { return ServiceLocator::Find<LifeManager>(); }
// Has to come after the change, as listeners that read the values on this event would otherwise
// get the former ones.
void UpdateUI() { Events().Propagate(UpdateGUIEvent()); }

void RefillHearts() {
    Profile().FullLifeCount();
    UpdateUI();
}

void MaximizeResources() {
    RefillHearts();
    Profile().SetStarCount(9999);
    Profile().SetCoinCount(9'999'999);
    // Goes through the values by their enum names, so a booster added to the enum and its names is
    // filled without a change here.
    for (const auto& [booster, name] : NamesOf(Booster())) Boosters().SetBoosterCount(booster, 9999);
    for (const auto& [powerUp, name] : NamesOf(PowerUp())) Profile().SetPowerUpCount(powerUp, 9999);
    // RefillHearts has already sent the event once, but before the stars, coins and boosters were
    // set.
    UpdateUI();
}

void StartInfiniteLife(int duration) {
    // The duration is in seconds and is added from the current time. It may be negative, which
    // EndInfiniteLife relies on.
    Lives().AddInfiniteLifeSecond(UtcNow().UnixSeconds(), duration);
    UpdateUI();
}

// Takes away just what is left: with 600 seconds remaining it adds -600. The refresh of the
// interface comes with the call.
void EndInfiniteLife() { StartInfiniteLife(-Lives().GetInInfiniteLifeRemainingTime()); }

void SetStars(int stars) {
    Profile().SetStarCount(stars);
    UpdateUI();
}

void SetCoin(int coins) {
    Profile().SetCoinCount(coins);
    UpdateUI();
}

void SetPowerUpCount(int powerupIndex, int count) {
    // The number is turned into the enum without a check, so it has to be the number of an
    // existing PowerUp. The count replaces the former one and is not added to it.
    Profile().SetPowerUpCount(PowerUp(powerupIndex), count);
    UpdateUI();
}

void SetBoosterCount(int boosterIndex, int count) {
    Boosters().SetBoosterCount(Booster(boosterIndex), count);
    UpdateUI();
}

void GetInfinityBoosters(int index, int duration) {
    // Unlike SetBoosterCount, this adds time and leaves the number of boosters alone. The index
    // has to be that of an existing Booster.
    Boosters().AddInfiniteBooster(Booster(index), duration);
    UpdateUI();
}

class GameResourcesDevOptions : public DevelopmentOptionsDefinition {
  public:
    void Describe(DevOptions& option) override {
        option.Group("Resources", 9);
        option("Maximize Resources", MaximizeResources).In(DevOptionColor::Green);
        option("Refill Hearts", RefillHearts);
        option("Start Infinite Life", StartInfiniteLife, "duration");
        option("End Infinite Life", EndInfiniteLife);
        option("Set Stars", SetStars, "stars");
        option("Set Coin", SetCoin, "coins").In(DevOptionColor::Yellow);
        option("Set PowerUp Count", SetPowerUpCount, "powerupIndex", "count");
        option("Set Booster Count", SetBoosterCount, "boosterIndex", "count");
        option("Get Infinity Booster", GetInfinityBoosters, "index", "duration");
    }
};
const Named<GameResourcesDevOptions, DevelopmentOptionsDefinition> namedResources(
    "Zoror3.Development.DevOptions.GameResourcesDevOptions");

DoubleRainbowManager& DoubleRainbow() { return ServiceLocator::Find<DoubleRainbowManager>(); }

void SetLevelsWon(int levelsWon) {
    // While the feature is off, the count stays as it was and the log says why.
    if (!DoubleRainbow().IsDoubleRainbowEnabled()) return LogError("Double Rainbow is disabled in the server config.");
    DoubleRainbow().ForceLevelsWon(levelsWon);
}

class DoubleRainbowDevOptions : public DevelopmentOptionsDefinition {
  public:
    void Describe(DevOptions& option) override {
        option.Group("Double Rainbow", 44);
        // Sets the count to just what the unlocking needs: if 3 wins are required, it does the
        // same as "Set Levels Won" with 3.
        option("Activate", [] { SetLevelsWon(DoubleRainbow().GetWinsRequiredToUnlock()); });
        option("Set Levels Won", SetLevelsWon, "levelsWon");
        // Goes past the check in SetLevelsWon, so the count can be cleared even while the feature
        // is off.
        option("Total Reset", [] { DoubleRainbow().ForceLevelsWon(0); });
    }
};
const Named<DoubleRainbowDevOptions, DevelopmentOptionsDefinition> namedDoubleRainbow(
    "Zoror3.Development.DevOptions.DoubleRainbowDevOptions");

}  // namespace
