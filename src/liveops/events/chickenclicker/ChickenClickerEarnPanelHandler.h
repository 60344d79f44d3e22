#pragma once

#include "liveops/events/chickenclicker/ChickenClickerMainHandler.h"

namespace ChickenClicker {

// Gives eggs for opened links, and a daily gift that grows as long as the player misses no day.
class ChickenClickerEarnPanelHandler : public Living {
  public:
    ChickenClickerEarnPanelHandler(const ChickenClickerEventMetaData& data, ChickenClickerMainHandler& main);

    // --- Links: opened, waited for, claimed
    bool UseTask(const ChickenClickerEarnTask& task);  // opens the link, any number of times
    bool IsTaskUsed(const ChickenClickerEarnTask& task) const { return Stored(task).used.Get(); }
    std::int64_t GetTaskLeftTime(const ChickenClickerEarnTask& task) const;  // in seconds, once the link was opened
    bool CanClaimTask(const ChickenClickerEarnTask& task) const;
    bool IsTaskClaimed(const ChickenClickerEarnTask& task) const { return Stored(task).claimed.Get(); }
    bool ClaimTask(const ChickenClickerEarnTask& task);

    // --- Daily gifts
    int GetCurrentDay() const;  // the place of today's gift among all
    bool CanClaimDailyReward() const { return !stored.claimed.Get(); }
    bool ClaimDailyReward();
    // The gifts open by themselves once a day, unless today's has been taken.
    bool ShouldOpenDailyRewards() const { return CanClaimDailyReward() && !stored.isDailyRewardPopupOpened.Get(); }
    void SetDailyRewardsOpened() const { stored.isDailyRewardPopupOpened.Set(true); }

  private:
    ChickenClickerEarnTaskProfiler Stored(const ChickenClickerEarnTask& task) const { return {data, task.key}; }
    void EvaluateDailyRewards();
    void CorrectUseTimes(std::int64_t now) const;

    const ChickenClickerEventMetaData& data;
    ChickenClickerMainHandler& main;
    const ChickenClickerEarnProfiler stored{data};
    const Connection newDay = main.OnNewDay.Connect(*this, &ChickenClickerEarnPanelHandler::EvaluateDailyRewards);
    const Connection evaluated = main.OnEvaluate.Connect(*this, &ChickenClickerEarnPanelHandler::CorrectUseTimes);
};

}  // namespace ChickenClicker
