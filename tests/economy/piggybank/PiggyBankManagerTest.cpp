#include <gtest/gtest.h>

#include "economy/piggybank/PiggyBankManager.h"
#include "economy/shop/BasicShopCenter.h"
#include "economy/shop/ShopCenteralConfig.h"
#include "foundation/base/Authored.h"
#include "server/TimeManager.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/TestServices.h"
#include "tests/support/economy/TestPlayer.h"

namespace {

struct PiggyBankManagerTest : testing::Test {
    TestServices services;
    TimeManager time;
    BasicShopCenter shop;
    std::optional<TestPlayer> player;
    std::unique_ptr<AuthoredConfiguration> configuration;

    void SetUp() override {
        ServiceLocator::Register(time);
        ServiceLocator::Register(shop);
        player.emplace();
        services.assets.texts["configurations/PiggyBank"] = R"({"$type": "PiggyBankConfigurer", "unlockLevelIndex": 3,
            "levelInfoList": [{"levelIndex": 1, "firstCheckpoint": 500, "fullCapacity": 1000},
                              {"levelIndex": 2, "firstCheckpoint": 800, "fullCapacity": 2000},
                              {"levelIndex": 4, "firstCheckpoint": 900, "fullCapacity": 3000}]})";
        configuration = Load<AuthoredConfiguration>("configurations/PiggyBank");
        configuration->RegisterSelf(services.configurations);
    }
};

TEST_F(PiggyBankManagerTest, FillsUpToItsCapacityAndNeverLosesCoins) {
    PiggyBankManager bank;
    bank.AddCoins(900);
    EXPECT_TRUE(bank.IsFirstGoalReached());
    EXPECT_FALSE(bank.IsBankFull());
    bank.AddCredit(50);
    EXPECT_EQ(bank.CurrentSavedCoins(), 1000);

    services.store.SetInt("PIGGY_BANK_CURRENT_SAVED_COINS", 1500);  // in an earlier version the bank was larger
    bank.AddCredit(50);
    EXPECT_EQ(bank.CurrentSavedCoins(), 1500);

    bank.UpgradeBankLevel_TestMode(3);  // there is no level 3
    EXPECT_EQ(bank.FullCapacity(), 2000);
    bank.AddCredit(1000);
    EXPECT_EQ(bank.CurrentSavedCoins(), 2000);
}

TEST_F(PiggyBankManagerTest, LevelRisesWithEachSaleUpToTheTop) {
    PiggyBankManager bank;
    ServiceLocator::Register(bank);
    const int coins = (*player)->profiler.CoinCount();
    for (const int level : {2, 3, 3}) {
        bank.AddCoins(700);
        PiggyBankPackage sold;
        sold.coinReward.count = bank.CurrentSavedCoins();
        bank.AddCoins(10);  // coins won while the player was paying
        sold.Apply();
        EXPECT_EQ(bank.BankLevel(), level);
        EXPECT_EQ(bank.CurrentSavedCoins(), 10);
        bank.OnSold(10);
        bank.UpgradeBankLevel_TestMode(level);
    }
    EXPECT_EQ((*player)->profiler.CoinCount(), coins + 2100);
}

TEST_F(PiggyBankManagerTest, UnlocksWhenMenuOpensAfterItsLevelWasReached) {
    PiggyBankManager bank;
    (*player)->profiler.SetLastUnlockedLevel(2);
    services.events.Propagate(MainMenuOpenEvent());
    EXPECT_FALSE(bank.IsUnlocked());
    (*player)->profiler.SetLastUnlockedLevel(3);
    EXPECT_FALSE(bank.IsUnlocked());
    for (int times = 0; times < 2; ++times) services.events.Propagate(MainMenuOpenEvent());
    EXPECT_TRUE(bank.IsUnlocked());
    EXPECT_EQ(services.recorded.Count<PiggyBankUnlockedEvent>(), 1);
    services.store.SetInt("PIGGY_BANK_UNLOCK_STATE", 2);
    EXPECT_FALSE(bank.IsUnlocked());
}

TEST_F(PiggyBankManagerTest, EachBankLevelHasItsOwnPackage) {
    PiggyBankManager bank;
    ExpectError("PiggyBank Packages Couldn't found");
    EXPECT_FALSE(bank.GetCurrentPackage());
    const auto first = std::make_shared<PiggyBankPackage>(), second = std::make_shared<PiggyBankPackage>();
    shop.ReplacePackages<PiggyBankPackage>(ShopCategories::PiggyBank, {first, second});
    for (const auto& [level, package] : {std::pair(1, first), std::pair(2, second), std::pair(5, second)}) {
        bank.UpgradeBankLevel_TestMode(level);
        EXPECT_EQ(bank.GetCurrentPackage(), package);
    }
}

}  // namespace
