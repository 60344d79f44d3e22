#pragma once

#include "liveops/events/chickenclicker/ChickenClickerMinePanelHandler.h"
#include "ui/menu/InGameNotificationManager.h"

namespace ChickenClicker {

// The cards that a player may take once he has found the day's combination. Each brings a farm. The first one is free,
// and wheat unlocks each further one. What was taken or unlocked on earlier days does not count.
class ChickenClickerDailyComboHandler : public Living {
  public:
    ChickenClickerDailyComboHandler(const ChickenClickerEventMetaData& data, ChickenClickerMainHandler& main,
                                    ChickenClickerMinePanelHandler& mine)
        : data(data), main(main), mine(mine) {}

    std::vector<Ptr<const ChickenClickerFarm>> GetCards() const;  // today's cards, including those already taken
    std::vector<Ptr<const ChickenClickerFarm>> GetRemainingCards() const;
    bool IsClaimed() const;  // whether all of them were taken
    bool CanClaimDailyCombo() const { return !IsClaimed() && mine.IsDailyComboFound(); }

    int GetWheatsNeeded() const;
    bool ShouldClaimCardByWheats() const;  // wheat is needed for the next card
    bool UnlockCard();                     // pays the wheat; false if there is too little

    bool CanTake(const ChickenClickerFarm& card) const;
    bool TakeCard(const ChickenClickerFarm& card);

    // Whether to mark a farm, because a card has brought it and the player has not looked at it yet.
    bool ShouldNotify(const ChickenClickerFarm& farm) const { return news.HasNotification(farm.key); }
    void RemoveNotification(const ChickenClickerFarm& farm) const { news.RemoveNotification({farm.key}); }

  private:
    bool IsOfToday() const { return stored.currentDay.Get() == main.Clock().Day(); }
    void BeginDay() const;

    const ChickenClickerEventMetaData& data;
    ChickenClickerMainHandler& main;
    ChickenClickerMinePanelHandler& mine;
    const ChickenClickerDailyComboProfiler stored{data};
    const ChickenClickerMineProfiler storedCombo{data};
    const InGameNotificationManager news{data.GetId()};
};

}  // namespace ChickenClicker
