/*
 * Adds badges to the stored total, up to the maximum, and tells the rest of the season. A win
 * comes in two parts: StoreWin saves the gain and AnnounceWin later updates the steps and sends
 * the event, using the numbers that StoreWin left. Badges from elsewhere do both at once through
 * IncreaseEarnedBadgesCount.
 */
#include "liveops/events/seasonpass/SeasonPassBadgeEarningManager.h"

#include <algorithm>

#include "liveops/events/common/OrdinaryLevel.h"
#include "liveops/events/seasonpass/Events.h"
#include "liveops/events/seasonpass/SeasonPassLiveopsLogTag.h"

namespace SeasonPass {

// The member levels is declared last, so everything that its two callbacks use has been built
// before it.
SeasonPassBadgeEarningManager::SeasonPassBadgeEarningManager(const SeasonPassEventMetaData& data,
                                                             const SeasonPassProfiler& stored,
                                                             const SeasonPassStepHandler& steps)
    : stored(stored),
      steps(steps),
      levels(data.badgeEarningFormula, stored.key,
             {.credit = {*this, &SeasonPassBadgeEarningManager::StoreWin},
              .credited = {*this, &SeasonPassBadgeEarningManager::AnnounceWin}}) {}

// A total above the maximum stays as it is. It may come from another device.
int SeasonPassBadgeEarningManager::GainFrom(int badgesCount) const {
    // With a maximum of 100 and 95 earned, 10 badges add 5. With 105 earned the difference is
    // negative, and max turns it into 0.
    return std::max(std::min(badgesCount, steps.MaximumEarningBadgesCount() - EarnedBadgesCount()), 0);
}

int SeasonPassBadgeEarningManager::StoreGain(int badgesCount) const {
    const int gain = GainFrom(badgesCount);
    if (gain > 0) stored.earnedBadges.Set(EarnedBadgesCount() + gain);
    return gain;
}

// The steps are updated first, so that listeners to the event find them already passed. The event
// is sent even if the gain is 0.
void SeasonPassBadgeEarningManager::AnnounceGain(int gain, int worth) {
    steps.UpdateSteps();
    Events().Propagate(SeasonPassBadgeEarnedGameEvent(gain, worth), this);
}

void SeasonPassBadgeEarningManager::IncreaseEarnedBadgesCount(int badgesCount) {
    AnnounceGain(StoreGain(badgesCount), badgesCount);
}

// Unlike a gain, this can also lower the total, and it sends no earned event.
void SeasonPassBadgeEarningManager::Debug_SetEarnedBadgesCount(int count) {
    stored.earnedBadges.Set(std::min(count, steps.MaximumEarningBadgesCount()));
    steps.UpdateSteps();
}

void SeasonPassBadgeEarningManager::Debug_SetLoseCount(int count) const {
    if (const std::optional<OrdinaryLevel> next = OrdinaryLevel::Current())
        levels.LossesOf(next->number).Set(count);
    else
        DebugPro::LogError<SeasonPassLiveopsLogTag>(
            "Trying To Get Lose count for a non-campaign, non-neighbourhood level.");
}

void SeasonPassBadgeEarningManager::Debug_ForgetLosses() const {
    constexpr int MaxLevels = 10000;  // more than the game has
    // Losses are looked up by level number, so each number is tried, and only counters that aren't
    // 0 are written.
    for (int level = 0; level < MaxLevels; ++level)
        if (const PersistentInt losses = levels.LossesOf(level); losses.Get() != 0) losses.Set(0);
}

}  // namespace SeasonPass
