#pragma once

#include "liveops/events/common/LevelEarnings.h"
#include "liveops/events/seasonpass/SeasonPassStepHandler.h"

namespace SeasonPass {

// The badges that the player has earned, most of them by winning levels.
class SeasonPassBadgeEarningManager : public Living {
  public:
    SeasonPassBadgeEarningManager(const SeasonPassEventMetaData& data, const SeasonPassProfiler& stored,
                                  const SeasonPassStepHandler& steps);

    int EarnedBadgesCount() const { return stored.earnedBadges.Get(); }
    // What a win adds in the current or next level, and in the running one. Both are 0 once all badges are earned.
    int GetAvailableToEarnBadgesCount() const { return GainFrom(levels.Available()); }
    int AtStake() const { return GainFrom(levels.AtStake()); }
    int TakeEarnedByWin() { return std::exchange(earnedByWin, 0); }  // to be shown once

    // Adds badges, up to the most that can be earned.
    void IncreaseEarnedBadgesCount(int badgesCount);

    // For testers
    void Debug_SetEarnedBadgesCount(int count);
    void Debug_SetLoseCount(int count) const;
    void Debug_ForgetLosses() const;

  private:
    int GainFrom(int badgesCount) const;     // how many of them can still be added
    int StoreGain(int badgesCount) const;    // returns how many were added
    void AnnounceGain(int gain, int worth);  // `worth` includes badges beyond the most that can be earned
    void OnFirstMove() { earnedByWin = 0; }
    void StoreWin(int badgesCount) {
        worthOfWin = badgesCount;
        earnedByWin = StoreGain(badgesCount);
    }
    void AnnounceWin() { AnnounceGain(earnedByWin, worthOfWin); }

    const SeasonPassProfiler& stored;
    const SeasonPassStepHandler& steps;
    int earnedByWin = 0;
    int worthOfWin = 0;
    Hears<LevelStartResourceConsumingEvent> firstMove{*this, &SeasonPassBadgeEarningManager::OnFirstMove};
    LevelEarnings levels;
};

}  // namespace SeasonPass
