#pragma once

#include "board/engine/Events.h"
#include "economy/dailyreward/DailyRewardDayStreakHandler.h"
#include "economy/dailyreward/DailyRewardRewardHandler.h"
#include "economy/dailyreward/Events.h"
#include "foundation/base/Hears.h"
#include "foundation/base/ServiceLocator.h"
#include "ui/menu/MainMenuTasksPriorities.h"
#include "ui/menu/MenuTask.h"

// Rewards the player for coming back. When the main menu opens for the first time on a calendar day, a popup shows the
// day's rewards of the week and the month. The player already has them by then.
class DailyRewardController : public virtual Service {
  public:
    void Debug_ActivateNextDay();
    void Debug_RestartLoginDayIndexes() { dayStreak.Debug_Restart(); }

  private:
    using Day = DailyRewardRewardHandler::Day;

    void TryInitDailyReward();
    void SetupHandlers(const DailyRewardServerConfigData& config, Day today);
    bool IsAnythingPending() const;
    void OpenPopup(MenuTurn turn);
    void GivePendingRewards();
    void Report(const OnDailyRewardClaimRewardEvent& claimed);

    const DailyRewardDayStreakHandler dayStreak;
    DailyRewardRewardHandler weekly{"WeeklyReward"};
    DailyRewardRewardHandler monthly{"MonthlyReward"};
    const PersistentInt lastShownDayIndex{"DailyReward_LastShowedDayIndex"};  // of the month; -1 before the first
    bool isSetUp = false;    // in this run; the first setup also finds what an earlier run counted but did not give
    bool isWaiting = false;  // for its turn in the menu, perhaps until the menu opens again

    Hears<MainMenuOpenEvent> menuOpened{*this, &DailyRewardController::TryInitDailyReward};
    Hears<OnDailyRewardClaimRewardEvent> claimed{*this, &DailyRewardController::Report};
    MenuTask task{MainMenuTasksPriorities::DailyRewardTask,
                  {*this, [this] { return isWaiting; }},
                  {*this, &DailyRewardController::OpenPopup},
                  "DailyReward"};
};
