#pragma once

#include <string>
#include <vector>

#include "economy/shop/HardCurrencyPackage.h"
#include "foundation/platform/ResourceAssets.h"
#include "liveops/core/BrisquelEventMetaData.h"

namespace ChickenClicker {

// Values by a count, for instance by wins in a row. Higher counts use the last value.
struct Table {
    std::int64_t At(std::int64_t count) const;
    void Describe(Fields& field);

    std::vector<std::int64_t> rows;
};

enum class UnlockConditionType { Unlocked = 0, ReachLevel = 1, InviteFriends = 2, Hidden = 3, Converted = 4 };
constexpr bool MayGrow(UnlockConditionType) { return true; }  // others lock nothing

struct UnlockCondition {
    std::string FarmKey() const;  // the farm whose level must be reached, or which is hidden
    int Count() const;            // the level to reach, or the number of friends
    void Describe(Fields& field);

    UnlockConditionType type = UnlockConditionType::Unlocked;
    std::string args;  // "coop;3", "3" or "coop"
};

enum class FarmCategory { Cat1 = 0, Cat2 = 1, Cat3 = 2, Cat4 = 3 };
constexpr bool MayGrow(FarmCategory) { return true; }  // farms of others are not on any tab

// Locks the whole tab of a category, but does not keep the player from buying a farm in it.
struct FarmCategoryCondition {
    void Describe(Fields& field);

    FarmCategory category = FarmCategory::Cat1;
    UnlockCondition unlockCondition;
};

struct ChickenClickerFarm {
    void Describe(Fields& field);

    std::string key;
    LanguageBasedString title;
    LanguageBasedString description;
    ResourceSpriteAsset icon;
    FarmCategory category = FarmCategory::Cat1;
    UnlockCondition unlockCondition;  // for the first level
    Table priceOverLevel;             // eggs for the next level
    Table profitOverLevel;            // eggs an hour
};

// Lists of days start again after the last day.
struct ChickenClickerDailyComboDay {
    void Describe(Fields& field);

    std::vector<std::string> farms;  // the combination to be found
};
struct ChickenClickerDailyCombo {
    void Describe(Fields& field);

    int reward = 0;  // the number of cards, which is shown with each farm that is found
    std::vector<ChickenClickerDailyComboDay> days;
};
struct ChickenClickerDailyComboDayRewards {
    void Describe(Fields& field);

    std::vector<std::string> farms;  // one card for each of them
};
struct ChickenClickerDailyComboDefinition {
    void Describe(Fields& field);

    std::vector<int> dailyComboDayRewardsPrice;  // in wheat, by the number of cards taken that day
    std::vector<ChickenClickerDailyComboDayRewards> dailyComboDayRewardFarms;
};

struct ChickenClickerFriends {
    void Describe(Fields& field);

    std::int64_t joinReward = 0;
    std::int64_t convertedReward = 0;
};

// A heading, and its place among the rows of the earn panel.
struct ChickenClickerHeader {
    void Describe(Fields& field);

    int index = 0;
    LanguageBasedString text;
};
struct ChickenClickerEarnTask {
    void Describe(Fields& field);

    std::string key;
    ResourceSpriteAsset icon;
    LanguageBasedString title;
    LanguageBasedString waitText;
    std::int64_t useTime = 0;  // seconds to wait for the eggs after opening the link
    int reward = 0;
    std::string link;
};
struct ChickenClickerEarnDailyReward {
    void Describe(Fields& field);

    std::int64_t reward = 0;
};
struct ChickenClickerEarn {
    void Describe(Fields& field);

    int dailyRewardTaskIndex = 0;  // this and the following two: places among the rows
    int purchaseRewardTaskIndex = 0;
    int prizeCodeTaskIndex = 0;
    std::vector<ChickenClickerHeader> headers;
    std::vector<ChickenClickerEarnTask> tasks;
    std::vector<ChickenClickerEarnDailyReward> dailyRewards;  // for days in a row
};

struct ChickenClickerPrize {
    void Describe(Fields& field);

    int key = 0;
    ResourceSpriteAsset icon;
    LanguageBasedString title;
    Table priceOverCount;  // eggs for the next ticket
};
struct ChickenClickerPrizeCode {
    void Describe(Fields& field);

    std::string key;
    std::string code;  // as players type it
    std::int64_t eggs = 0;
};

struct ChickenClickerShopPackage : HardCurrencyPackage {
    void Apply() override;
    void Describe(Fields& field);

    int wheats = 0;
    std::int64_t eggs = 0;  // only shown: what a purchase of this price also brings
    std::string wheatsKey;  // the key of the event's stored wheat; not part of the data
};

// The economy of one run of the farm.
struct ChickenClickerEventMetaData : BrisquelEventMetaData {
    void Describe(Fields& field) override;
    void Check() const;  // throws if the event cannot be played, and says why
    Ptr<const ChickenClickerFarm> FindFarm(std::string_view key) const;

    int maxDelta = 7200;  // the farms bring eggs for this many seconds while nobody looks
    int maxEnergy = 6000;
    std::int64_t originTime = 0;     // when the first day begins
    std::int64_t preFinishTime = 0;  // seconds before the end of the event at which play ends
    double eggsPerRial = 10;
    int shopOpenWinStreak = 7;       // with this many wins in a row the wheat shop opens by itself, once a day
    Table eggsOverWinStreak;         // for each tap
    Table wheatsOverWinStreak;       // for each won level
    Table waitTimeOverEnergyTurn;    // seconds until the energy comes back, by how often it ran out that day
    Table levelOverWinStreak;        // the wins in a row that each look of the chicken needs
    std::vector<int> rankedRewards;  // the last rank that gets each prize of the board, the best prize first
    std::vector<std::string> rankedRewardTexts;
    std::vector<FarmCategoryCondition> categoryConditions;
    std::vector<ChickenClickerFarm> farms;
    ChickenClickerDailyComboDefinition dailyComboDefinition;
    ChickenClickerDailyCombo dailyCombo;
    ChickenClickerFriends friends;
    ChickenClickerEarn earn;
    std::vector<ChickenClickerPrize> prizes;
    std::vector<ChickenClickerPrizeCode> prizeCodes;
    std::vector<ChickenClickerShopPackage> shopPackages;
};

}  // namespace ChickenClicker
