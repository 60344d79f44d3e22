#include "liveops/events/chickenclicker/ChickenClickerEventMetaData.h"

#include <algorithm>
#include <set>
#include <stdexcept>

#include "foundation/base/PersistentTypes.h"
#include "kit/Numbers.h"
#include "kit/ValueType.h"

namespace ChickenClicker {

namespace {

void Require(bool isSo, const std::string& otherwise) {
    if (!isSo) throw std::invalid_argument(otherwise);
}

std::optional<int> CountIn(const std::string& args) { return ToNumber<int>(args.substr(args.rfind(';') + 1)); }

}  // namespace

std::int64_t Table::At(std::int64_t count) const {
    return rows.at(static_cast<std::size_t>(std::clamp<std::int64_t>(count, 0, std::ssize(rows) - 1)));
}

std::string UnlockCondition::FarmKey() const { return args.substr(0, args.find(';')); }
int UnlockCondition::Count() const { return CountIn(args).value_or(0); }

// The player may spend wheat before the store answers, so the package is added to what he has by then.
void ChickenClickerShopPackage::Apply() {
    const PersistentLong owned(purse);
    owned.Set(owned.Get() + std::max(wheats, 0));  // a purchase never takes wheat away
}

Ptr<const ChickenClickerFarm> ChickenClickerEventMetaData::FindFarm(std::string_view key) const {
    const auto found = std::ranges::find(farms, key, &ChickenClickerFarm::key);
    return found == farms.end() ? nullptr : &*found;
}

void ChickenClickerEventMetaData::Check() const {
    for (const Table* table : {&eggsOverWinStreak, &wheatsOverWinStreak, &waitTimeOverEnergyTurn, &levelOverWinStreak})
        Require(!table->rows.empty(), "a table has no rows");
    for (const ChickenClickerPrize& prize : prizes) Require(!prize.priceOverCount.rows.empty(), "a prize has no price");
    Require(!dailyCombo.days.empty(), "no day has a combination");
    Require(!dailyComboDefinition.dailyComboDayRewardFarms.empty(), "no day has cards");
    Require(!dailyComboDefinition.dailyComboDayRewardsPrice.empty(), "the cards have no prices");
    Require(!earn.dailyRewards.empty(), "there are no daily gifts");

    const auto requireSound = [this](const UnlockCondition& condition) {
        const bool isOfFarm =
            condition.type == UnlockConditionType::ReachLevel || condition.type == UnlockConditionType::Hidden;
        Require(!isOfFarm || FindFarm(condition.FarmKey()), "no farm has the key of the condition " + condition.args);
        const bool isCounted =
            condition.type == UnlockConditionType::ReachLevel || condition.type == UnlockConditionType::InviteFriends;
        Require(!isCounted || CountIn(condition.args), "the condition has no number: " + condition.args);
    };
    std::set<std::string> keys;
    for (const ChickenClickerFarm& farm : farms) {
        Require(keys.insert(farm.key).second, "two farms have the key " + farm.key);
        Require(!farm.priceOverLevel.rows.empty(), "a farm has no price: " + farm.key);
        Require(farm.profitOverLevel.rows.size() > 1, "a farm brings nothing: " + farm.key);
        requireSound(farm.unlockCondition);
    }
    for (const FarmCategoryCondition& category : categoryConditions) requireSound(category.unlockCondition);
    for (const ChickenClickerDailyComboDay& day : dailyCombo.days)
        for (const std::string& key : day.farms)
            Require(keys.contains(key), "no farm has the key of the combination's " + key);
}

void Table::Describe(Fields& field) { field("rows", rows); }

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

void ChickenClickerShopPackage::Describe(Fields& field) {
    HardCurrencyPackage::Describe(field);
    field("wheats", wheats);
    field("eggs", eggs);
}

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
