/*
 * Runs the daily reward from the opening of the main menu to the player's claim. On a new day it
 * counts the day, prepares the week's and the month's track and marks itself as waiting if they
 * hold pending rewards; the menu task then calls OpenPopup when its turn comes. The pending
 * rewards are given before the popup opens, so the claim just shows what the player already owns
 * and then lets the menu go on.
 */
#include "economy/view/dailyreward/DailyRewardController.h"

#include "analytics/AnalyticsManager.h"
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "economy/GameProfiler.h"
#include "economy/view/dailyreward/Popup_DailyReward.h"
#include "foundation/base/KeyValueStore.h"
#include "kit/ValueType.h"
#include "server/ITimeManager.h"
#include "shell/framework/GameManager.h"
#include "ui/notifications/Notification.h"
#include "ui/rewards/RewardGiving.h"

void DailyRewardController::TryInitDailyReward() {
    const auto config = DailyRewardServerConfigData::Current();
    if (!config.IsOffered()) return;
    // With a required level of 10, a last unlocked level of 8 stops here and 9 passes. The returns
    // up to here do not mark the setup as done, so a later opening of the menu tries again.
    if (Profile().LastUnlockedLevel() < config.minLevelRequired - 1) return;
    const bool isNewDay = dayStreak.IsADayPassed();
    // The exchange stands first so that it runs on a new day too. The first pass in a run goes on
    // whatever the day, later ones only on a new day.
    if (std::exchange(isSetUp, true) && !isNewDay) return;
    KeyValues().Together([&] {
        // Must come before the setup, which turns the counted numbers into day indexes.
        if (isNewDay) dayStreak.CountDay();
        SetupHandlers(config, isNewDay ? Day::New : Day::CountedBefore);
    });
    isWaiting = IsAnythingPending();
}

void DailyRewardController::SetupHandlers(const DailyRewardServerConfigData& config, Day today) {
    // Day numbers start at 1 and indexes at 0, so day number 1 becomes index 0.
    weekly.Setup(config.weeklyRewardPresets, dayStreak.ContinuouslyLoginDayNumber() - 1, today);
    monthly.Setup(config.monthlyRewardPresets, dayStreak.TotalLoginDayNumber() - 1, today);
}

bool DailyRewardController::IsAnythingPending() const {
    return !weekly.PendingRewardsToCollectDaysIndexes().empty() ||
           !monthly.PendingRewardsToCollectDaysIndexes().empty();
}

void DailyRewardController::OpenPopup(MenuTurn turn) {
    isWaiting = false;
    GivePendingRewards();
    const auto showRewards = [this, turn] {
        RewardList rewards = weekly.GetPendingRewardsToCollect();
        std::ranges::move(monthly.GetPendingRewardsToCollect(), std::back_inserter(rewards));
        Rewards::Show(rewards, {*this, [turn] { turn.GoOn(); }});
    };
    // Must be read before it is overwritten below. With 20 stored and today's index 2, a new month
    // has begun, so the bar starts from -1.
    const int lastShown = lastShownDayIndex.Get(-1);
    const bool isOfLastMonth = lastShown > monthly.DayIndex();  // whose last day was not shown
    GameManager::Instance()->OpenPopup<Popup_DailyReward>(weekly, monthly, isOfLastMonth ? -1 : lastShown,
                                                          Delegate<>(*this, showRewards));
    // With 28 days, index 27 is the last; -1 is stored then, so that the next month's bar starts
    // empty.
    const bool isLastDay = monthly.DayIndex() >= monthly.CurrentRewardPreset().dayCount - 1;
    lastShownDayIndex.Set(isLastDay ? -1 : monthly.DayIndex());
}

void DailyRewardController::GivePendingRewards() {
    KeyValues().Together([this] {
        weekly.ApplyPendingToCollectRewards();
        monthly.ApplyPendingToCollectRewards();
    });
    EventManager& events = Events();
    // Reads the day lists after the rewards were applied, as the popup does later, so applying
    // must leave them filled.
    for (const DailyRewardRewardHandler* track : {&weekly, &monthly})
        for (const int day : track->PendingRewardsToCollectDaysIndexes())
            events.Propagate(OnDailyRewardClaimRewardEvent(track->HandlerId(), day, track->CurrentRewardPackIndex()));
    events.Propagate(DailyRewardNotificationEvent(), this);
}

void DailyRewardController::Report(const OnDailyRewardClaimRewardEvent& event) {
    AnalyticsManager::SendEvent(AnalyticsData_DailyRewardClaimReward(event));
}

void DailyRewardController::Debug_ActivateNextDay() {
    const auto config = DailyRewardServerConfigData::Current();
    if (!config.IsOffered()) return;
    SetupHandlers(config, Day::New);
    dayStreak.Debug_PassOneDay();
    if (IsAnythingPending()) OpenPopup({});
}

namespace {

struct DailyRewardNotification : Notification {
    bool CheckEvent(const GameEvent& event) const override { return bool(As<DailyRewardNotificationEvent>(event)); }
    TimeSpan GetScheduleTime() const override {
        using namespace std::chrono;
        const auto config = DailyRewardServerConfigData::Current();
        const DateTime now = ServerTime().GetCurrentLocalTimeTime();
        // Dropping the time of day gives tomorrow's midnight. At 22:00 with a configured 10:30,
        // the result is 2 hours plus 10.5, so 12.5 hours from now.
        const DateTime tomorrow(sys_days(now.Date()) + days(1));
        return tomorrow + hours(config.notificationHour) + minutes(config.notificationMinute) - now;
    }
};
const Named<DailyRewardNotification, Notification> namedNotification("DailyRewardNotification");

class DailyRewardDevOption : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("DailyReward", 25);
        option("Active Next Day", [] { ServiceLocator::Find<DailyRewardController>().Debug_ActivateNextDay(); });
        option("Restart to first Login Day",
               [] { ServiceLocator::Find<DailyRewardController>().Debug_RestartLoginDayIndexes(); });
    }
};
const Named<DailyRewardDevOption, DevelopmentOptionsDefinition> namedOptions("DailyRewardDevOption");

}  // namespace
