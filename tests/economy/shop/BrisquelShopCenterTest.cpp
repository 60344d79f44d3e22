#include <gmock/gmock.h>

#include "economy/GameProfiler.h"
#include "economy/shop/BrisquelShopCenter.h"
#include "economy/shop/PurchaseEvents.h"
#include "economy/shop/PurchasePossibilityChecker.h"
#include "kit/Json.h"
#include "server/ServerConfigManager.h"
#include "server/TimeManager.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/TestServices.h"
#include "tests/support/economy/TestMarket.h"
#include "tests/support/economy/TestPlayer.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

const Money Five(Decimal(499, 2), "USD");

struct BrisquelShopCenterTest : testing::Test {
    TestServices services;
    TimeManager time;
    ServerConfigManager serverConfig{0};
    TestMarket market;
    std::optional<TestPlayer> player;
    std::optional<BrisquelShopCenter> shop;
    std::vector<std::string> story;

    void SetUp() override {
        for (Service* service : std::initializer_list<Service*>{&time, &serverConfig, &market})
            ServiceLocator::Register(*service);
        player.emplace();
        shop.emplace(market);
    }
    std::shared_ptr<ShopCoinPackage> Coins(std::string sku, int count = 100) {
        auto package = std::make_shared<ShopCoinPackage>();
        package->sku = std::move(sku);
        package->reward.count = count;
        return package;
    }
    void Buy(std::shared_ptr<ShopPackage> package) {
        shop->Purchase(
            std::move(package),
            {*shop, [this](const PurchaseSuccessResult& result) { story.push_back("paid " + result.token); }},
            {*shop, [this](const PurchaseFailureResult&) { story.push_back("refused"); }});
    }
    int CoinCount() { return (*player)->profiler.CoinCount(); }
};

TEST_F(BrisquelShopCenterTest, GrantsAPaidPackageBeforeNotifyingListeners) {
    const int coins = CoinCount();
    const auto note = [&](std::string what) { story.push_back(what + (CoinCount() == coins ? "" : " with coins")); };
    const Connection started = shop->OnPurchaseStarted.Connect(*shop, [&](ShopPackage&) { note("started"); });
    const Connection granted = shop->OnPurchaseGranted.Connect(*shop, [&](ShopPackage&) { note("granted"); });
    const Connection succeeded = shop->OnPurchaseSucceeded.Connect(
        *shop, [&](ShopPackage&, const PurchaseSuccessResult&) { note("succeeded"); });
    services.recorded.On<HardCurrencyPackagePurchaseSuccessEvent>([&](const auto&) { note("package event"); });
    services.recorded.On<PurchaseSuccessEvent>([&](const auto&) { note("event"); });

    const auto package = Coins("five");
    market.prices = {{"five", Five}};
    shop->AddPackage("shop", package);
    shop->QueryPrices({}, {});
    Buy(package);
    EXPECT_THAT(story, ElementsAre("started"));
    EXPECT_TRUE(shop->IsInPayment(*package));

    shop->RemovePackagesIn("shop");  // a new server document came while the player was paying
    for (int answers = 0; answers < 2; ++answers) market.Pay("five");
    market.Refuse("five");
    EXPECT_THAT(story, ElementsAre("started", "granted with coins", "paid token", "succeeded with coins",
                                   "package event with coins", "event with coins"));
    EXPECT_EQ(CoinCount(), coins + 100);
    EXPECT_EQ((*player)->profiler.PurchaseCount(), 1);
    EXPECT_EQ((*player)->profiler.BiggestPurchasePrice(), 4);
}

TEST_F(BrisquelShopCenterTest, RefusedPurchaseGivesNothing) {
    const int coins = CoinCount();
    const Connection failed =
        shop->OnPurchaseFailed.Connect(*shop, [this](ShopPackage&, const PurchaseFailureResult& result) {
            story.push_back(std::to_string(static_cast<int>(result.purchaseState)));
        });
    const auto package = Coins("five");
    Buy(package);
    market.Refuse("five", PurchaseFailureState::ConsumeFailed);
    market.Pay("five");
    EXPECT_THAT(story, ElementsAre("refused", "1"));
    EXPECT_EQ(CoinCount(), coins);
    EXPECT_FALSE(shop->IsInPayment(*package));
    EXPECT_EQ(services.recorded.Count<PurchaseSuccessEvent>(), 0);
}

TEST_F(BrisquelShopCenterTest, FreePackageDoesNotCountAsAPurchase) {
    const int coins = CoinCount();
    Buy(Coins(""));
    EXPECT_THAT(story, ElementsAre("paid FreeItemToken"));
    EXPECT_EQ(CoinCount(), coins + 100);
    EXPECT_EQ((*player)->profiler.PurchaseCount(), 0);
    EXPECT_EQ(services.recorded.Count<HardCurrencyPackagePurchaseSuccessEvent>(), 0);
    EXPECT_THAT(market.bought, IsEmpty());
}

struct BrokenReward : RewardKind<BrokenReward> {
    void Apply() override { throw std::runtime_error("broken"); }
};

// The player has paid, so he must get everything that does not fail.
TEST_F(BrisquelShopCenterTest, FailingRewardOrListenerDoesNotStopTheOthers) {
    const int coins = CoinCount(), keys = (*player)->profiler.KeyCount();
    RewardList rewards;
    rewards.push_back(std::make_unique<BrokenReward>());
    rewards.push_back(std::make_unique<CoinReward>(50));
    const auto bundle = std::make_shared<ShopBundlePackage>();
    bundle->sku = "bundle";
    bundle->OverrideRewards(rewards);

    const auto fail = [](ShopPackage&, const PurchaseSuccessResult&) { throw std::runtime_error("broken"); };
    const Connection broken = shop->OnPurchaseSucceeded.Connect(*shop, fail);
    const Connection whole = shop->OnPurchaseSucceeded.Connect(
        *shop, [this](ShopPackage&, const PurchaseSuccessResult&) { story.push_back("heard"); });
    for (int failures = 0; failures < 3; ++failures) ExpectError("broken");
    shop->Purchase(bundle, {*shop, [](const PurchaseSuccessResult&) { throw std::runtime_error("broken"); }}, {},
                   {*shop, [this] { (*player)->profiler.AddKey(1); }});
    market.Pay("bundle");
    EXPECT_EQ(CoinCount(), coins + 50);
    EXPECT_EQ((*player)->profiler.KeyCount(), keys + 1);
    EXPECT_EQ((*player)->profiler.PurchaseCount(), 1);
    EXPECT_THAT(story, ElementsAre("heard"));
    EXPECT_EQ(services.recorded.Count<PurchaseSuccessEvent>(), 1);
}

TEST_F(BrisquelShopCenterTest, QueriesEachPriceOnceAndKeepsIt) {
    const auto one = Coins("five"), same = Coins("five"), unknown = Coins("nobody knows");
    one->discountInfo = {true, "ten"};
    shop->ReplacePackages<ShopPackage>("shop", {one, same, unknown, Coins("")});
    const auto query = [this] {
        shop->QueryPrices({*shop, [this] { story.push_back("known"); }},
                          {*shop, [this] { story.push_back("failed"); }});
    };

    market.answersPrices = TestMarket::AnswersPrices::WithFailure;
    query();
    EXPECT_FALSE(MoneyUtilities::IsValid(one->price));

    market.answersPrices = TestMarket::AnswersPrices::AtOnce;
    market.prices = {{"five", Five}, {"ten", Money(Decimal(999, 2), "USD")}};
    query();
    EXPECT_THAT(market.askedPrices, ElementsAre("five", "nobody knows", "ten"));
    EXPECT_EQ(one->price, Five);
    EXPECT_EQ(same->price, Five);
    EXPECT_EQ(one->discountInfo.beforeDiscountPrice, market.prices.at("ten"));
    EXPECT_FALSE(MoneyUtilities::IsValid(unknown->price));

    query();
    EXPECT_THAT(market.askedPrices, ElementsAre("nobody knows"));
    EXPECT_THAT(story, ElementsAre("failed", "known", "known"));

    const auto later = Coins("five");
    shop->ReplacePackages<ShopPackage>("shop", {later});
    EXPECT_EQ(later->price, Five);
    EXPECT_THAT(shop->PackagesIn("shop"), ElementsAre(later));
    EXPECT_THAT(shop->PackagesIn<ShopBundlePackage>("shop"), IsEmpty());
    shop->RemovePackagesIn("nothing there");
}

TEST_F(BrisquelShopCenterTest, ReadsPackagesInTheServersFormat) {
    ShopBundlePackage bundle;
    const std::string text = R"({"identifier": "a", "sku": "b", "iconIndex": 2,
        "title": {"localizedStrings": [{"languageCode": "en", "value": "Gardener"}]},
        "rewards": {"serializedElements": [
            {"type": "CoinReward", "serialization": "{\"count\":500}"},
            {"type": "InfiniteLifeReward", "serialization": "{\"count\":60}"}]}})";
    EXPECT_EQ(FromJson(text, bundle).Text(), "");
    EXPECT_EQ(bundle.title.GetValue(), "Gardener");
    ASSERT_EQ(bundle.Rewards().size(), 2);
    EXPECT_EQ(bundle.Rewards()[0]->count, 500);
    EXPECT_EQ(As<InfiniteLifeReward>(*bundle.Rewards()[1])->DurationTime(), 3600);
}

TEST_F(BrisquelShopCenterTest, PurchasesRequireAMinimumLevelAndAnAllowedTimeZone) {
    using namespace PurchasePossibilityChecker;
    EXPECT_TRUE(IsPurchasePossible());
    market.checksPossibility = true;
    serverConfig.Take(R"({"config": {"purchasePossibility": {"shouldCheckTimeZone": false}}})");
    (*player)->profiler.SetLastUnlockedLevel(3);
    EXPECT_FALSE(IsPurchasePossible());
    (*player)->profiler.SetLastUnlockedLevel(4);
    EXPECT_TRUE(IsPurchasePossible());

    const char* former = std::getenv("TZ");
    const std::string restored = former ? former : "";
    serverConfig.Take(R"({"config": {"purchasePossibility": {"shouldCheckTimeZone": true}}})");
    for (const auto& [zone, isAcceptable] : {std::pair("IRST-3:30IRDT", true), std::pair("AFT-4:30", false)}) {
        setenv("TZ", zone, 1);
        EXPECT_EQ(IsPurchasePossible(), isAcceptable) << zone;
    }
    former ? setenv("TZ", restored.c_str(), 1) : unsetenv("TZ");
    tzset();
}

}  // namespace
