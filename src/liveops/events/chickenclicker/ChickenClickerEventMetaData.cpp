/*
 * Reads the event's economy, checks it and answers lookups in it. The Describe methods tie each
 * stored name to a member, and nested types are described in the same way. Check() then has to
 * pass before play, since the lookups rely on what it proves: tables have rows, farm keys are
 * unique and conditions can be read. Unlock conditions keep their arguments as one string, which
 * is taken apart at each call.
 */
#include "liveops/events/chickenclicker/ChickenClickerEventMetaData.h"

#include <algorithm>
#include <set>
#include <stdexcept>

#include "foundation/base/PersistentTypes.h"
#include "kit/Numbers.h"
#include "kit/ValueType.h"

namespace ChickenClicker {

namespace {

// The first unmet rule throws, so a faulty event reports one error at a time.
void Require(bool isMet, const std::string& error) {
    if (!isMet) throw std::invalid_argument(error);
}

// Reads what follows the last semicolon. Without one, rfind gives npos, and adding 1 wraps it to
// 0, so the whole string is read: "coop;3" and "3" both give 3.
std::optional<int> CountIn(const std::string& args) { return ToNumber<int>(args.substr(args.rfind(';') + 1)); }

}  // namespace

// With the rows 5, 8 and 13, a count of 1 gives 8, a count of 7 gives 13 and a count of -1 gives
// 5. There must be at least one row, as otherwise the upper bound of the clamp would be -1, below
// the lower one. Check() sees to that.
std::int64_t Table::At(std::int64_t count) const {
    return rows.at(static_cast<std::size_t>(std::clamp<std::int64_t>(count, 0, std::ssize(rows) - 1)));
}

// Without a semicolon this is the whole string, so "coop;3" and "coop" both give "coop".
std::string UnlockCondition::FarmKey() const { return args.substr(0, args.find(';')); }
// The 0 stands in where no number can be read. Check() turns away such conditions if their type
// needs a number.
int UnlockCondition::Count() const { return CountIn(args).value_or(0); }

// The player may spend wheat before the store answers, so the package is added to what he has by then.
void ChickenClickerShopPackage::Apply() {
    // Describe() does not fill wheatsKey, so it must be set before a purchase is applied. With 40
    // wheat stored and a package of 25, the player ends up with 65.
    const PersistentLong owned(wheatsKey);
    owned.Set(owned.Get() + std::max(wheats, 0));  // a purchase never takes wheat away
}

// Gives null for an unknown key. Otherwise the result points into farms, and holds only as long as
// that list is not changed.
Ptr<const ChickenClickerFarm> ChickenClickerEventMetaData::FindFarm(std::string_view key) const {
    const auto found = std::ranges::find(farms, key, &ChickenClickerFarm::key);
    return found == farms.end() ? nullptr : &*found;
}

// Runs from cheap checks of single fields to those that compare fields with each other. A new
// Table or list that is read by index or by day needs its own line here.
void ChickenClickerEventMetaData::Check() const {
    Require(!eggsOverWinStreak.rows.empty(), "field 'eggsOverWinStreak' has no rows");
    Require(!wheatsOverWinStreak.rows.empty(), "field 'wheatsOverWinStreak' has no rows");
    Require(!waitTimeOverEnergyTurn.rows.empty(), "field 'waitTimeOverEnergyTurn' has no rows");
    Require(!levelOverWinStreak.rows.empty(), "field 'levelOverWinStreak' has no rows");
    for (const ChickenClickerPrize& prize : prizes)
        Require(!prize.priceOverCount.rows.empty(),
                "priceOverCount is empty for the prize " + std::to_string(prize.key));
    Require(!dailyCombo.days.empty(), "field 'dailyCombo.days' is empty");
    Require(!dailyComboDefinition.dailyComboDayRewardFarms.empty(), "field 'dailyComboDayRewardFarms' is empty");
    Require(!dailyComboDefinition.dailyComboDayRewardsPrice.empty(), "field 'dailyComboDayRewardsPrice' is empty");
    Require(!earn.dailyRewards.empty(), "field 'earn.dailyRewards' is empty");

    // ReachLevel needs both a known farm and a number, as in "coop;3". Hidden needs only the farm,
    // InviteFriends only the number, and the other types neither.
    const auto requireSound = [this](const UnlockCondition& condition) {
        const bool isOfFarm =
            condition.type == UnlockConditionType::ReachLevel || condition.type == UnlockConditionType::Hidden;
        // Searches the full list of farms and not the keys gathered so far, so a farm may depend
        // on one that comes later in the data.
        Require(!isOfFarm || FindFarm(condition.FarmKey()),
                "an unlock condition names an unknown farm: " + condition.args);
        const bool isCounted =
            condition.type == UnlockConditionType::ReachLevel || condition.type == UnlockConditionType::InviteFriends;
        Require(!isCounted || CountIn(condition.args), "an unlock condition lacks its number: " + condition.args);
    };
    // Gathered while the farms are checked, and complete only after that loop. The check of the
    // daily combination must therefore stay below it.
    std::set<std::string> keys;
    for (const ChickenClickerFarm& farm : farms) {
        // FindFarm() returns the first match, so a second farm with the same key could never be
        // found.
        Require(keys.insert(farm.key).second, "two farms have the key " + farm.key);
        Require(!farm.priceOverLevel.rows.empty(), "priceOverLevel is empty for the farm " + farm.key);
        // Row 0 is for a farm that is not bought yet. With that row alone, At(1) would fall back
        // to it, and the first level would bring no more than level 0.
        Require(farm.profitOverLevel.rows.size() > 1, "profitOverLevel has no row for level 1 of the farm " + farm.key);
        requireSound(farm.unlockCondition);
    }
    // Tabs follow the same rules as farms, so their conditions may name a farm too.
    for (const FarmCategoryCondition& category : categoryConditions) requireSound(category.unlockCondition);
    for (const ChickenClickerDailyComboDay& day : dailyCombo.days)
        for (const std::string& key : day.farms)
            Require(keys.contains(key), "dailyCombo names an unknown farm: " + key);
}

void Table::Describe(Fields& field) { field("rows", rows); }

// The type decides how args is read, so the two have to be changed together.
void UnlockCondition::Describe(Fields& field) {
    field("type", type);
    field("args", args);
}

void FarmCategoryCondition::Describe(Fields& field) {
    field("category", category);
    field("unlockCondition", unlockCondition);
}

void ChickenClickerFarm::Describe(Fields& field) {
    field("key", key);
    field("title", title);
    field("description", description);
    field("icon", icon);
    field("category", category);
    field("unlockCondition", unlockCondition);
    field("priceOverLevel", priceOverLevel);
    field("profitOverLevel", profitOverLevel);
}

void ChickenClickerDailyComboDay::Describe(Fields& field) { field("farms", farms); }

void ChickenClickerDailyCombo::Describe(Fields& field) {
    field("reward", reward);
    field("days", days);
}

void ChickenClickerDailyComboDayRewards::Describe(Fields& field) { field("farms", farms); }

void ChickenClickerDailyComboDefinition::Describe(Fields& field) {
    field("dailyComboDayRewardsPrice", dailyComboDayRewardsPrice);
    field("dailyComboDayRewardFarms", dailyComboDayRewardFarms);
}

void ChickenClickerFriends::Describe(Fields& field) {
    field("joinReward", joinReward);
    field("convertedReward", convertedReward);
}

void ChickenClickerHeader::Describe(Fields& field) {
    field("index", index);
    field("text", text);
}

void ChickenClickerEarnTask::Describe(Fields& field) {
    field("key", key);
    field("icon", icon);
    field("title", title);
    field("waitText", waitText);
    field("useTime", useTime);
    field("reward", reward);
    field("link", link);
}

void ChickenClickerEarnDailyReward::Describe(Fields& field) { field("reward", reward); }

void ChickenClickerEarn::Describe(Fields& field) {
    field("dailyRewardTaskIndex", dailyRewardTaskIndex);
    field("purchaseRewardTaskIndex", purchaseRewardTaskIndex);
    field("prizeCodeTaskIndex", prizeCodeTaskIndex);
    field("headers", headers);
    field("tasks", tasks);
    field("dailyRewards", dailyRewards);
}

void ChickenClickerPrize::Describe(Fields& field) {
    field("key", key);
    field("icon", icon);
    field("title", title);
    field("priceOverCount", priceOverCount);
}

void ChickenClickerPrizeCode::Describe(Fields& field) {
    field("key", key);
    field("code", code);
    field("eggs", eggs);
}

// The fields of the base package come first. A member that should come from the data must be
// listed here, and wheatsKey is left out on purpose.
void ChickenClickerShopPackage::Describe(Fields& field) {
    HardCurrencyPackage::Describe(field);
    field("wheats", wheats);
    field("eggs", eggs);
}

// A new member of the metadata has to be added here as well as in the header, or it keeps its
// default value.
void ChickenClickerEventMetaData::Describe(Fields& field) {
    BrisquelEventMetaData::Describe(field);
    field("maxDelta", maxDelta);
    field("maxEnergy", maxEnergy);
    field("originTime", originTime);
    field("preFinishTime", preFinishTime);
    field("eggsPerRial", eggsPerRial);
    field("shopOpenWinStreak", shopOpenWinStreak);
    field("eggsOverWinStreak", eggsOverWinStreak);
    field("wheatsOverWinStreak", wheatsOverWinStreak);
    field("waitTimeOverEnergyTurn", waitTimeOverEnergyTurn);
    field("levelOverWinStreak", levelOverWinStreak);
    field("rankedRewards", rankedRewards);
    field("rankedRewardTexts", rankedRewardTexts);
    field("categoryConditions", categoryConditions);
    field("farms", farms);
    field("dailyComboDefinition", dailyComboDefinition);
    field("dailyCombo", dailyCombo);
    field("friends", friends);
    field("earn", earn);
    field("prizes", prizes);
    field("prizeCodes", prizeCodes);
    field("shopPackages", shopPackages);
}

}  // namespace ChickenClicker
