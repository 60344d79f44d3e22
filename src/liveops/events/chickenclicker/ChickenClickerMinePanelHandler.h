#pragma once

#include "liveops/events/chickenclicker/ChickenClickerMainHandler.h"

namespace ChickenClicker {

// What a farm or a tab shows on its lock.
struct UnlockConditionResult {
    bool Check = true;                        // whether it is met; of a hidden farm, that it still is hidden
    int Count = 0;                            // the level to reach, or the friends that are missing
    Ptr<const ChickenClickerFarm> Farm = {};  // whose level
    UnlockConditionType Type = UnlockConditionType::Unlocked;

    // What is hidden has no lock: it is not there at all.
    bool IsLocked() const { return !Check && Type != UnlockConditionType::Hidden; }
};

struct FarmPurchase {
    bool isBought = false;
    // It belongs to the day's combination and had not been found: so many others had been.
    std::optional<int> foundBefore = {};
};

// The farms: what they cost, bring and need, and the day's combination of them. Farms are those of the data.
class ChickenClickerMinePanelHandler : public Living {
  public:
    ChickenClickerMinePanelHandler(const ChickenClickerEventMetaData& data, ChickenClickerMainHandler& main)
        : data(data), main(main) {}

    int LevelOf(const ChickenClickerFarm& farm) const { return Stored(farm).level.Get(); }
    std::int64_t PriceOf(const ChickenClickerFarm& farm) const { return farm.priceOverLevel.At(LevelOf(farm)); }
    std::int64_t ProfitOf(const ChickenClickerFarm& farm) const;      // or what its first level will bring
    std::int64_t ProfitGainOf(const ChickenClickerFarm& farm) const;  // by its next level

    bool IsHidden(const ChickenClickerFarm& farm) const;  // until a card brings it
    UnlockConditionResult EvaluateUnlockCondition(const UnlockCondition& condition) const;
    UnlockConditionResult EvaluateFarm(const ChickenClickerFarm& farm) const;  // met once it is the player's
    UnlockConditionResult EvaluateCategory(FarmCategory category) const;       // met where there is none

    bool CanPurchaseFarm(const ChickenClickerFarm& farm) const;
    FarmPurchase PurchaseFarm(const ChickenClickerFarm& farm);
    void AddFarm(const ChickenClickerFarm& farm);  // as a gift: it appears, or gains a level

    struct ComboItem {
        const ChickenClickerFarm& farm;
        bool isFound;  // the player has got a level of it today
    };
    std::vector<ComboItem> GetDailyComboItems() const;
    bool IsDailyComboFound() const;

    // The day's own of a list that comes round.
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
