#pragma once

#include "liveops/events/common/LevelFate.h"
#include "liveops/events/seasonpass/SeasonPassLevel.h"
#include "liveops/events/seasonpass/SeasonPassStepHandler.h"

namespace SeasonPass {

// Won levels bring badges, the fewer the more often they were lost. What a win is worth is fixed with the first move.
class SeasonPassBadgeEarningManager : public Living {
  public:
    SeasonPassBadgeEarningManager(const SeasonPassEventMetaData& data, const SeasonPassProfiler& stored,
                                  const SeasonPassStepHandler& steps);

    int EarnedBadgesCount() const { return stored.earnedBadges.Get(); }
    int GetAvailableToEarnBadgesCount() const;  // by winning the level that the player is in or comes to
    int TakeEarnedByWin() { return std::exchange(earnedByWin, 0); }  // to be shown once

    // Up to the most that can be earned.
    void IncreaseEarnedBadgesCount(int badgesCount);

    // For testers
    void Debug_SetEarnedBadgesCount(int count);
    void Debug_SetLoseCount(int count) const;

  private:
    int WorthOf(const SeasonPassLevel& level) const;
    int StoreGain(int badgesCount) const;
    void TellGain(int gain);
    void OnFirstMove();
    void OnWin();

    const SeasonPassBadgeEarningFormulaData& formula;
    const SeasonPassProfiler& stored;
    const SeasonPassStepHandler& steps;

    std::optional<PersistentInt> losses;  // of the level that is played
    int atStake = 0;                      // what its win is worth
    int earnedByWin = 0;
    LevelFate level{{.begun = {*this, &SeasonPassBadgeEarningManager::OnFirstMove},
                     .won = {*this, &SeasonPassBadgeEarningManager::OnWin}}};
};

}  // namespace SeasonPass
