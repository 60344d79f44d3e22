/*
 * Keeps the state of the link tasks and of the daily gifts, and pays out both through the main
 * handler. A task goes from used to claimed, with a waiting time in between that is measured on
 * the event's clock. The gifts move on when the main handler announces a new day, which also frees
 * the next claim.
 */
#include "liveops/events/chickenclicker/ChickenClickerEarnPanelHandler.h"

#include <algorithm>

#include "analytics/AnalyticsManager.h"
#include "foundation/platform/DeviceService.h"

namespace ChickenClicker {

ChickenClickerEarnPanelHandler::ChickenClickerEarnPanelHandler(const ChickenClickerEventMetaData& data,
                                                               ChickenClickerMainHandler& main)
    : data(data), main(main) {}

bool ChickenClickerEarnPanelHandler::UseTask(const ChickenClickerEarnTask& task) {
    // The link comes first, so a failed opening does not start the waiting time.
    if (!ServiceLocator::Find<Device>().OpenLink(task.link)) return false;
    const ChickenClickerEarnTaskProfiler storedTask = Stored(task);
    // Only the first opening sets the time. Opening the link again does not prolong the wait.
    if (!storedTask.used.Get())
        main.Change([this, &storedTask] {
            storedTask.used.Set(true);
            storedTask.useTime.Set(main.Clock().Now());
        });
    return true;
}

std::int64_t ChickenClickerEarnPanelHandler::GetTaskLeftTime(const ChickenClickerEarnTask& task) const {
    // Opened at 1000 with a waiting time of 60, the task has 30 left at 1030 and -40 at 1100.
    return Stored(task).useTime.Get() + task.useTime - main.Clock().Now();
}

bool ChickenClickerEarnPanelHandler::CanClaimTask(const ChickenClickerEarnTask& task) const {
    // The task must have been used, because without an opening there is no real start to count
    // from.
    return !IsTaskClaimed(task) && IsTaskUsed(task) && GetTaskLeftTime(task) < 1;
}

bool ChickenClickerEarnPanelHandler::ClaimTask(const ChickenClickerEarnTask& task) {
    if (!CanClaimTask(task)) return false;
    main.GiveReward(task.reward, [this, &task] { Stored(task).claimed.Set(true); });
    AnalyticsManager::SendEvent(Fact("ChickenClicker:TaskClaim:" + task.key));
    return true;
}

// If the clock was ahead when a link was opened, the waiting time starts now.
void ChickenClickerEarnPanelHandler::CorrectUseTimes(std::int64_t now) const {
    // For a link opened at 5000 while the clock now says 3000, the time becomes 3000, which saves
    // the player 2000 seconds of extra waiting.
    for (const ChickenClickerEarnTask& task : data.earn.tasks)
        if (const PersistentLong useTime = Stored(task).useTime; useTime.Get() > now) useTime.Set(now);
}

// After the last gift the first one comes again.
int ChickenClickerEarnPanelHandler::GetCurrentDay() const {
    // With 7 gifts, a stored 7 gives place 0. There must be at least one gift, as the remainder by
    // 0 is undefined.
    return stored.currentDay.Get() % static_cast<int>(data.earn.dailyRewards.size());
}

bool ChickenClickerEarnPanelHandler::ClaimDailyReward() {
    if (!CanClaimDailyReward()) return false;
    const std::int64_t eggs = data.earn.dailyRewards.at(static_cast<std::size_t>(GetCurrentDay())).reward;
    main.GiveReward(static_cast<double>(eggs), [this] { stored.claimed.Set(true); });
    return true;
}

void ChickenClickerEarnPanelHandler::EvaluateDailyRewards() {
    const int today = std::max(main.Clock().Day(), 0);
    const int passed = today - stored.totalDay.Get();
    // Stored even if the clock went back, so that days are counted from the new date on.
    stored.totalDay.Set(today);
    if (passed <= 0) return;
    // A gift claimed on day 4 leads to the next one on day 5. On day 6, or if it was not claimed,
    // the row starts again at 0.
    const bool isInRow = passed == 1 && stored.claimed.Get();
    stored.currentDay.Set(isInRow ? GetCurrentDay() + 1 : 0);
    stored.claimed.Set(false);
    stored.isDailyRewardPopupOpened.Set(false);
}

}  // namespace ChickenClicker
