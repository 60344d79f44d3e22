#pragma once

#include "liveops/events/chickenclicker/ChickenClickerMinePanelHandler.h"
#include "ui/menu/InGameNotificationManager.h"

namespace ChickenClicker {

// The cards for those who have found the day's combination, a farm each. The first one is free, then wheat opens the
// next. Days without a look leave nothing behind.
class ChickenClickerDailyComboHandler : public Living {
  public:
    ChickenClickerDailyComboHandler(const ChickenClickerEventMetaData& data, ChickenClickerMainHandler& main,
                                    ChickenClickerMinePanelHandler& mine)
        : data(data), main(main), mine(mine) {}

    std::vector<Ptr<const ChickenClickerFarm>> GetCards() const;  // of today, also those that were taken
    std::vector<Ptr<const ChickenClickerFarm>> GetRemainingCards() const;
    bool IsClaimed() const;  // all of them
    bool CanClaimDailyCombo() const { return !IsClaimed() && mine.IsDailyComboFound(); }

    int GetWheatsNeeded() const;
    bool ShouldClaimCardByWheats() const;  // before the next card can be taken
    bool UnlockCard();                     // false with too little wheat

    bool CanTake(const ChickenClickerFarm& card) const;
    bool TakeCard(const ChickenClickerFarm& card);

    // Farms that a card has brought, until the player looks at them.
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
