#pragma once

#include "runtime/interface/Control.h"
#include "shell/framework/GameState.h"

class DailyRewardMonthlyRewardPresentation;
class DailyRewardRewardHandler;
class DailyRewardWeeklyRewardsPresentation;

// The days of the week, whose boxes open, and the month's bar, which fills. The player leaves it by the claim button,
// at any time.
class Popup_DailyReward : public GameState {
  public:
    // The month's day that was shown the last time, or -1.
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
