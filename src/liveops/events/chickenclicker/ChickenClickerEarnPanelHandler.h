#pragma once

#include "liveops/events/chickenclicker/ChickenClickerMainHandler.h"

namespace ChickenClicker {

// Eggs for opened links, and a gift for each day, which grows for as long as none is missed. Tasks are those of the
// data.
class ChickenClickerEarnPanelHandler : public Living {
  public:
    ChickenClickerEarnPanelHandler(const ChickenClickerEventMetaData& data, ChickenClickerMainHandler& main);

    // --- Links: opened, waited for, claimed
    bool UseTask(const ChickenClickerEarnTask& task);  // opens the link, any number of times
    bool IsTaskUsed(const ChickenClickerEarnTask& task) const { return Stored(task).used.Get(); }
    std::int64_t GetTaskLeftTime(const ChickenClickerEarnTask& task) const;  // seconds, once it is used
    bool CanClaimTask(const ChickenClickerEarnTask& task) const;
    bool IsTaskClaimed(const ChickenClickerEarnTask& task) const { return Stored(task).claimed.Get(); }
    bool ClaimTask(const ChickenClickerEarnTask& task);

    // --- Daily gifts
    int GetCurrentDay() const;  // the place of today's gift among all
    bool CanClaimDailyReward() const { return !stored.claimed.Get(); }
    bool ClaimDailyReward();
    // They show themselves once a day, for as long as there is something to take.
    bool ShouldOpenDailyRewards() const { return CanClaimDailyReward() && !stored.isDailyRewardPopupOpened.Get(); }
    void SetDailyRewardsOpened() const { stored.isDailyRewardPopupOpened.Set(true); }

  private:
    ChickenClickerEarnTaskProfiler Stored(const ChickenClickerEarnTask& task) const { return {data, task.key}; }
    void EvaluateDailyRewards();
    void OnUpToNow(std::int64_t now) const;

    const ChickenClickerEventMetaData& data;
    ChickenClickerMainHandler& main;
    const ChickenClickerEarnProfiler stored{data};
    const Connection newDay = main.OnNewDay.Connect(*this, &ChickenClickerEarnPanelHandler::EvaluateDailyRewards);
    const Connection upToNow = main.OnUpToNow.Connect(*this, &ChickenClickerEarnPanelHandler::OnUpToNow);
};

}  // namespace ChickenClicker
