#pragma once

#include "runtime/interface/Control.h"
#include "shell/framework/GameState.h"

class DailyRewardMonthlyRewardPresentation;
class DailyRewardRewardHandler;
class DailyRewardWeeklyRewardsPresentation;

// Shows how the boxes of the week open and how the month's bar fills. The player closes it with the claim button, at
// any time.
class Popup_DailyReward : public GameState {
  public:
    // `lastShownDayIndex` is the day of the month that was shown the last time, or -1.
    void Setup(const DailyRewardRewardHandler& weekly, const DailyRewardRewardHandler& monthly, int lastShownDayIndex,
               Delegate<> newOnClaim);
    void OnClaimClick();
    void Back() override {}

    void Describe(Fields& field) override;

  private:
    Ref<DailyRewardWeeklyRewardsPresentation> weeklyRewardsPresentation;
    Ref<DailyRewardMonthlyRewardPresentation> monthlyRewardsPresentation;
    Delegate<> onClaim;
    bool isClaimed = false;
};
