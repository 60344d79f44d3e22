#pragma once

#include "liveops/events/chickenclicker/ChickenClickerMainHandler.h"

namespace ChickenClicker {

// What a farm or a tab shows on its lock.
struct UnlockConditionResult {
    bool Check = true;                        // whether it is met; for a hidden farm, whether it is still hidden
    int Count = 0;                            // the level to reach, or how many friends are missing
    Ptr<const ChickenClickerFarm> Farm = {};  // the farm whose level counts
    UnlockConditionType Type = UnlockConditionType::Unlocked;

    // A hidden farm has no lock, because it is not shown at all.
    bool IsLocked() const { return !Check && Type != UnlockConditionType::Hidden; }
};

struct FarmPurchase {
    bool isBought = false;
    // Set if this purchase has found a farm of the day's combination: how many others had been found before.
    std::optional<int> foundBefore = {};
};

// The farms: what they cost, bring and need, and the day's combination of them. Functions that take a farm expect a
// reference to one in `data`, not a copy.
class ChickenClickerMinePanelHandler : public Living {
  public:
    ChickenClickerMinePanelHandler(const ChickenClickerEventMetaData& data, ChickenClickerMainHandler& main)
        : data(data), main(main) {}

    int LevelOf(const ChickenClickerFarm& farm) const { return Stored(farm).level.Get(); }
    std::int64_t PriceOf(const ChickenClickerFarm& farm) const { return farm.priceOverLevel.At(LevelOf(farm)); }
    std::int64_t ProfitOf(const ChickenClickerFarm& farm) const;      // before it is bought, that of its first level
    std::int64_t ProfitGainOf(const ChickenClickerFarm& farm) const;  // with its next level

    bool IsHidden(const ChickenClickerFarm& farm) const;  // until a card brings it
    UnlockConditionResult EvaluateUnlockCondition(const UnlockCondition& condition) const;
    UnlockConditionResult EvaluateFarm(const ChickenClickerFarm& farm) const;  // always met once the player has it
    UnlockConditionResult EvaluateCategory(FarmCategory category) const;       // met if there is no condition

    bool CanPurchaseFarm(const ChickenClickerFarm& farm) const;
    FarmPurchase PurchaseFarm(const ChickenClickerFarm& farm);
    void AddFarm(const ChickenClickerFarm& farm);  // as a gift: a hidden farm appears, any other gains a level

    struct ComboItem {
        const ChickenClickerFarm& farm;
        bool isFound;  // the player has got a level of it today
    };
    std::vector<ComboItem> GetDailyComboItems() const;
    bool IsDailyComboFound() const;

    // Today's entry in a list of days, which starts again after the last day.
    template <class T>
    const T& OfToday(const std::vector<T>& days) const {
        return days.at(static_cast<std::size_t>(std::max(main.Clock().Day(), 0)) % days.size());
    }

  private:
    ChickenClickerFarmProfiler Stored(const ChickenClickerFarm& farm) const { return {data, farm.key}; }
    void RaiseLevel(const ChickenClickerFarm& farm) const;
    bool IsFoundToday(const ChickenClickerFarm& farm) const;
    bool IsOpen(const ChickenClickerFarm& farm) const;

    const ChickenClickerEventMetaData& data;
    ChickenClickerMainHandler& main;
};

}  // namespace ChickenClicker
