/*
 * Works out prices, profits and locks from the event's tables and the stored farm levels, and
 * raises those levels by purchase or gift. Farms and categories share one evaluation of
 * conditions. A purchase checks price and lock, then pays through the main handler, which raises
 * the level within the same write. The time stamped there is also what marks a farm as found in
 * the day's combination, so no separate record of the combination is kept.
 */
#include "liveops/events/chickenclicker/ChickenClickerMinePanelHandler.h"

#include <algorithm>
#include <fmt/format.h>

#include "analytics/AnalyticsManager.h"
#include "economy/GameProfiler.h"

namespace ChickenClicker {

std::int64_t ChickenClickerMinePanelHandler::ProfitOf(const ChickenClickerFarm& farm) const {
    return farm.profitOverLevel.At(std::max(LevelOf(farm), 1));
}

// A farm that is not owned yet brings nothing, so its first level counts in full. With profits of
// 100 and 250 for levels 1 and 2, the gain is 100 at level 0 and 150 at level 1.
std::int64_t ChickenClickerMinePanelHandler::ProfitGainOf(const ChickenClickerFarm& farm) const {
    const int level = LevelOf(farm);
    return farm.profitOverLevel.At(level + 1) - (level > 0 ? farm.profitOverLevel.At(level) : 0);
}

// The type has to be tested too: for other conditions a true Check means that the farm is open,
// not that it is hidden.
bool ChickenClickerMinePanelHandler::IsHidden(const ChickenClickerFarm& farm) const {
    return farm.unlockCondition.type == UnlockConditionType::Hidden &&
           EvaluateUnlockCondition(farm.unlockCondition).Check;
}

UnlockConditionResult ChickenClickerMinePanelHandler::EvaluateUnlockCondition(const UnlockCondition& condition) const {
    switch (condition.type) {
        case UnlockConditionType::ReachLevel: {
            // The condition has to name a farm that is in `data`, as the result is built from that
            // farm's level.
            const Ptr<const ChickenClickerFarm> farm = data.FindFarm(condition.FarmKey());
            return {LevelOf(*farm) >= condition.Count(), condition.Count(), farm, condition.type};
        }
        case UnlockConditionType::InviteFriends: {
            // If 5 friends are needed and 3 have come, 2 are missing. With 7 the number is -2,
            // which also counts as met.
            const int missing = condition.Count() - FriendsCount(data).Get();
            return {missing <= 0, missing, nullptr, condition.type};
        }
        case UnlockConditionType::Hidden:
            return {!Stored(*data.FindFarm(condition.FarmKey())).isNotHidden.Get(), 0, nullptr, condition.type};
        case UnlockConditionType::Converted:
            return {Profile().PurchaseCount() > 0, 0, nullptr, condition.type};
        case UnlockConditionType::Unlocked:
            break;
    }
    // The default result is met, which is what a farm without a condition needs.
    return {};
}

// Owning a farm outweighs its condition, so one that came from a card shows no lock even if the
// condition is still unmet.
UnlockConditionResult ChickenClickerMinePanelHandler::EvaluateFarm(const ChickenClickerFarm& farm) const {
    return LevelOf(farm) > 0 ? UnlockConditionResult() : EvaluateUnlockCondition(farm.unlockCondition);
}

UnlockConditionResult ChickenClickerMinePanelHandler::EvaluateCategory(FarmCategory category) const {
    const auto found = std::ranges::find(data.categoryConditions, category, &FarmCategoryCondition::category);
    return found == data.categoryConditions.end() ? UnlockConditionResult()
                                                  : EvaluateUnlockCondition(found->unlockCondition);
}

// Hidden farms and those for paying players need no check. The player cannot tap them while they are locked, and a card
// may have brought him one all the same.
bool ChickenClickerMinePanelHandler::IsOpen(const ChickenClickerFarm& farm) const {
    const bool isChecked = farm.unlockCondition.type == UnlockConditionType::ReachLevel ||
                           farm.unlockCondition.type == UnlockConditionType::InviteFriends;
    return LevelOf(farm) > 0 || !isChecked || EvaluateUnlockCondition(farm.unlockCondition).Check;
}

bool ChickenClickerMinePanelHandler::CanPurchaseFarm(const ChickenClickerFarm& farm) const {
    return main.CanPurchase(PriceOf(farm)) && IsOpen(farm);
}

FarmPurchase ChickenClickerMinePanelHandler::PurchaseFarm(const ChickenClickerFarm& farm) {
    if (!CanPurchaseFarm(farm)) return {};
    // Has to be taken before the purchase. RaiseLevel() stamps the farm with the current time, and
    // afterwards it could not be told whether it had already been found today.
    const std::vector<ComboItem> before = GetDailyComboItems();
    main.TryPurchase(PriceOf(farm), [this, &farm] { RaiseLevel(farm); });

    // Compares addresses, which works because the items refer to the farms in `data` themselves.
    const auto isThis = [&farm](const ComboItem& item) { return &item.farm == &farm; };
    const auto part = std::ranges::find_if(before, isThis);
    // Nothing new is found if the farm is not in the combination, if it was found earlier today,
    // or if the first day has not begun.
    if (part == before.end() || part->isFound || !IsFoundToday(farm)) return {.isBought = true};
    // This farm is not counted: if one other was found earlier, the result is 1, although two are
    // found now.
    const int foundBefore = static_cast<int>(std::ranges::count_if(before, &ComboItem::isFound));
    AnalyticsManager::SendEvent(Fact(fmt::format("ChickenClicker:DailyCombo:{}:{}", main.Clock().Day(), foundBefore)));
    return {true, foundBefore};
}

// Opens no write of its own. PurchaseFarm() calls it from within the write that takes the price.
void ChickenClickerMinePanelHandler::RaiseLevel(const ChickenClickerFarm& farm) const {
    const ChickenClickerFarmProfiler stored = Stored(farm);
    stored.level.Set(stored.level.Get() + 1);
    stored.lastPurchase.Set(main.Clock().Now());
}

void ChickenClickerMinePanelHandler::AddFarm(const ChickenClickerFarm& farm) {
    const ChickenClickerFarmProfiler stored = Stored(farm);
    // Must be read before the flag is set. The first card for a hidden farm makes it appear at
    // level 0, and a second one raises it to level 1.
    const bool appears = IsHidden(farm) && !stored.isNotHidden.Get();
    stored.isNotHidden.Set(true);
    if (!appears) RaiseLevel(farm);
}

// Before the first day nothing counts as found, though the combination of that day is already shown.
bool ChickenClickerMinePanelHandler::IsFoundToday(const ChickenClickerFarm& farm) const {
    // A level that came as a gift counts as well, because RaiseLevel() stamps purchases and gifts
    // alike.
    return main.Clock().Day(Stored(farm).lastPurchase.Get()) == std::max(main.Clock().Day(), 0);
}

std::vector<ChickenClickerMinePanelHandler::ComboItem> ChickenClickerMinePanelHandler::GetDailyComboItems() const {
    std::vector<ComboItem> items;
    for (const std::string& key : OfToday(data.dailyCombo.days).farms) {
        const ChickenClickerFarm& farm = *data.FindFarm(key);
        items.push_back({farm, IsFoundToday(farm)});
    }
    return items;
}

bool ChickenClickerMinePanelHandler::IsDailyComboFound() const {
    // A day whose list is empty counts as found, since all_of is true for an empty range.
    return std::ranges::all_of(GetDailyComboItems(), &ComboItem::isFound);
}

}  // namespace ChickenClicker
