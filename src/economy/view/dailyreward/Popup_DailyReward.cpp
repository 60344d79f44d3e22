/*
 * Joins the week's row and the month's bar in one popup and reports the claim. Setup hands the
 * bar's update to the row, so the sparks of the last box set the bar moving. A click on claim
 * closes the popup and calls onClaim, even before the animations end.
 */
#include "economy/view/dailyreward/Popup_DailyReward.h"

#include <utility>

#include "economy/dailyreward/DailyRewardRewardHandler.h"
#include "economy/view/dailyreward/DailyRewardMonthlyRewardPresentation.h"
#include "economy/view/dailyreward/DailyRewardWeeklyRewardsPresentation.h"
#include "kit/ValueType.h"

const Named<Popup_DailyReward, GameState> named("Popup_DailyReward");

void Popup_DailyReward::Setup(const DailyRewardRewardHandler& weekly, const DailyRewardRewardHandler& monthly,
                              int lastShownDayIndex, Delegate<> newOnClaim) {
    onClaim = std::move(newOnClaim);
    monthlyRewardsPresentation->Setup(monthly.CurrentRewardPreset(), lastShownDayIndex, monthly.DayIndex());
    weeklyRewardsPresentation->Setup(
        weekly, {*monthlyRewardsPresentation, &DailyRewardMonthlyRewardPresentation::UpdateMonthlyRewardProgress});
}

void Popup_DailyReward::OnClaimClick() {
    // A second tap while the popup closes must not call onClaim again, as that would show the
    // rewards and continue the menu twice.
    if (std::exchange(isClaimed, true)) return;
    Close();
    onClaim();
}

void Popup_DailyReward::Describe(Fields& field) {
    GameState::Describe(field);
    field("weeklyRewardsPresentation", weeklyRewardsPresentation);
    field("monthlyRewardsPresentation", monthlyRewardsPresentation);
    field.Call("OnClaimClick", &Popup_DailyReward::OnClaimClick);
}
