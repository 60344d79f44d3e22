#include <fmt/format.h>
#include <gmock/gmock.h>
#include <limits>
#include <set>

#include "economy/shop/ShopCatalogue.h"
#include "economy/shop/ShopCenteralConfig.h"
#include "economy/view/shop/Popup_Shop.h"
#include "economy/view/shop/ShopOpenPayment.h"
#include "economy/view/shop/ShopPopupCreator.h"
#include "liveops/events/doublecoin/DoubleCoinEventController.h"
#include "liveops/events/doublecoin/DoubleCoinOverlays.h"
#include "liveops/events/doublecoin/DoubleCoinPopups.h"
#include "server/ServerConfigManager.h"
#include "social/ReferralCenter.h"
#include "tests/support/DyingStore.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/liveops/LiveOpsStage.h"
#include "ui/popups/Popup_ConfirmBox.h"

namespace {

using namespace DoubleCoin;
using enum EventLifeTimeStage;

std::string EventData(std::string_view notConverted = R"("multiplier": 2, "usage": 1)") {
    return fmt::format(R"({{
        "id": "3", "eventRepetitionUuId": "r1", "startTime": 1742400000, "endTime": 1743000000,
        "clientEventType": "Zoror3.LiveOps.DoubleCoin.Data.DoubleCoinEventMetaData",
        "eventRootType": "Zoror3.LiveOps.DoubleCoin.Game.DoubleCoinEventRoot",
        "converted": {{"canActivate": true, "multiplier": 5, "usage": 5}},
        "notConverted": {{"canActivate": true, "minCoins": 100, "maxCoins": 2000, {}}}}})",
                       notConverted);
}

// A start of the game while the server lists this event, with the game's main shop.
struct DoubleCoinStage : LiveOpsStage {
    explicit DoubleCoinStage(KeyValueStore& owned, const std::string& event = EventData(),
                             EventLifeTimeStage stage = Activated, Show show = Show::Nothing)
        : LiveOpsStage(owned, show) {
        for (Service* service : std::initializer_list<Service*>{&serverConfig, &market, &referral, &shops})
            ServiceLocator::Register(*service);
        catalogue.emplace(shop);
        for (const auto& package : shop.PackagesIn<HardCurrencyPackage>(ShopCategories::Coins)) Price(*package);
        for (const auto& package : shop.PackagesIn<HardCurrencyPackage>(ShopCategories::Bundles)) Price(*package);
        Answer(stage, event);
        OpenMainMenu();
    }
    ~DoubleCoinStage() override {
        manager->ClosePopup(true);
        Step();
    }
    void Price(const HardCurrencyPackage& package) {
        market.prices.emplace(package.sku, Money(Decimal(499, 2), "USD"));
    }
    void OpenShop() {
        if (!manager->GetPopup<Popup_Shop>()) shops.TrySetupMainShop("map", {});
        Run(1);
    }
    Node& CardOf(std::string_view sku) {
        for (const auto& item : manager->GetPopup<Popup_Shop>()->PackagePresenters())
            if (item.package->sku == sku) return *item.sceneNode;
        throw std::out_of_range(std::string(sku));
    }
    void Tap(std::string_view name) {
        LiveOpsStage::Tap(name);
        Run(0.5f);
    }
    void Order(std::string_view sku) { CardOf(sku).Find<HardCurrencyPackagePresenter>(Search::Everything)->OnClick(); }
    bool ShowsMoreCoins(std::string_view sku) {
        const auto overlay = CardOf(sku).Find<DoubleCoinPackageOverlay>(Search::Everything);
        return overlay && overlay->GetNode().FindNode("content")->IsActive();
    }
    template <class Popup>
    bool IsOpen() {
        return bool(manager->GetPopup<Popup>());
    }
    int Coins() { return (*player)->profiler.CoinCount(); }

    ServerConfigManager serverConfig{1};
    ReferralCenter referral;
    ShopPopupCreator shops;
    std::optional<ShopCatalogue> catalogue;
};

TEST(DoubleCoinTest, MultipliesTheCoinsOfALimitedNumberOfPurchases) {
    MemoryStore store;
    DoubleCoinStage stage(store, EventData(R"("multiplier": 3, "usage": 2)"));
    ASSERT_TRUE(stage.IsOpen<Popup_DoubleCoinIntro>());
    stage.Tap("openButton");
    stage.OpenShop();
    for (int purchases = 1; purchases <= 3; ++purchases) {
        const int coins = stage.Coins();
        const bool isMore = purchases <= 2;
        EXPECT_EQ(stage.ShowsMoreCoins("coins_1000"), isMore);
        EXPECT_EQ(stage.CardOf("coins_1000").FindNode("newCoinText")->Get<Text>()->GetText(), "3000");
        stage.Order("coins_1000");
        stage.market.Pay("coins_1000");
        EXPECT_EQ(stage.Coins(), coins + (isMore ? 3000 : 1000));
        EXPECT_FALSE(stage.IsOpen<Popup_DoubleCoinUsed>());
        stage.TakeRewards();
        stage.Run(0.5f);
        EXPECT_EQ(stage.IsOpen<Popup_DoubleCoinUsed>(), purchases == 2)
            << "popup about used-up multipliers after purchase " << purchases;
        if (purchases == 2) stage.Tap("closeButton");
    }
    stage.OpenMainMenu();
    EXPECT_FALSE(Running<DoubleCoinEventController>());
    EXPECT_FALSE(Scenes::FindNode("doubleCoinButton"));
}

TEST(DoubleCoinTest, PendingPurchaseKeepsItsMultiplierAfterTheEnd) {
    MemoryStore store;
    DoubleCoinStage stage(store);
    stage.OpenShop();
    const int coins = stage.Coins();
    stage.Order("coins_1000");
    stage.Run(0.1f);
    EXPECT_TRUE(stage.ShowsMoreCoins("coins_1000"));
    EXPECT_FALSE(stage.ShowsMoreCoins("bundle_gardener")) << "only one package is multiplied when one use is left";
    stage.Order("bundle_gardener");
    stage.clock.Pass(std::chrono::days(30));
    stage.Answer(Finished, EventData());
    stage.Run(0.5f);
    EXPECT_TRUE(stage.ShowsMoreCoins("coins_1000"));
    for (int answers = 0; answers < 2; ++answers) stage.market.Pay("coins_1000");
    EXPECT_EQ(stage.Coins(), coins + 2000);
    stage.TakeRewards();
    EXPECT_TRUE(stage.IsOpen<Popup_DoubleCoinUsed>());
    stage.market.Pay("bundle_gardener");
    EXPECT_EQ(stage.Coins(), coins + 2000 + 8000);
}

TEST(DoubleCoinTest, InterruptedPurchaseKeepsItsMultiplierAfterTheEnd) {
    MemoryStore store;
    {
        DoubleCoinStage stage(store);
        stage.OpenShop();
        stage.Order("coins_1000");
    }
    DoubleCoinStage stage(store, EventData(), Finished);
    EXPECT_FALSE(stage.IsOpen<Popup_DoubleCoinFinish>());
    stage.OpenShop();
    const int coins = stage.Coins();
    EXPECT_TRUE(stage.ShowsMoreCoins("coins_1000"));
    EXPECT_FALSE(stage.ShowsMoreCoins("bundle_gardener"));
    for (const char* sku : {"bundle_gardener", "coins_1000"}) {
        stage.Order(sku);
        stage.market.Pay(sku);
        stage.TakeRewards();
    }
    EXPECT_EQ(stage.Coins(), coins + 8000 + 2000);
    EXPECT_TRUE(stage.IsOpen<Popup_DoubleCoinUsed>());
}

// The store fails at the first attempt to get what he has paid for.
TEST(DoubleCoinTest, QuestionAboutAnInterruptedPaymentNamesAllItsCoins) {
    MemoryStore store;
    {
        DoubleCoinStage stage(store);
        const ShopOpenPayment openPayment;
        stage.OpenShop();
        stage.Order("coins_1000");
    }
    for (const bool isHandedOver : {false, true}) {
        DoubleCoinStage stage(store, EventData(), Finished);
        const ShopOpenPayment openPayment;
        const int coins = stage.Coins();
        stage.OpenMainMenu();
        ASSERT_TRUE(stage.IsOpen<Popup_ConfirmBox>());
        EXPECT_THAT(Scenes::FindNode("messageText")->Get<Text>()->GetText(), testing::HasSubstr("2,000 coins"));
        stage.Tap("confirmButton");
        stage.Run(1);
        isHandedOver ? stage.market.Pay("coins_1000") : stage.market.Refuse("coins_1000");
        EXPECT_EQ(stage.Coins(), coins + (isHandedOver ? 2000 : 0));
    }
}

TEST(DoubleCoinTest, UsedPopupOpensAfterAnotherPurchaseWasInterrupted) {
    MemoryStore store;
    {
        DoubleCoinStage stage(store);
        stage.OpenShop();
        stage.Order("bundle_gardener");
    }
    DoubleCoinStage stage(store);
    stage.OpenShop();
    stage.Order("coins_1000");
    stage.market.Pay("coins_1000");
    stage.TakeRewards();
    EXPECT_TRUE(stage.IsOpen<Popup_DoubleCoinUsed>());
}

TEST(DoubleCoinTest, TwoInterruptedPurchasesKeepTheirMultipliers) {
    const std::string twice = EventData(R"("multiplier": 2, "usage": 2)");
    MemoryStore store;
    for (const char* sku : {"bundle_gardener", "coins_1000"}) {
        DoubleCoinStage stage(store, twice);
        if (stage.IsOpen<Popup_DoubleCoinIntro>()) stage.Tap("openButton");
        stage.OpenShop();
        stage.Order(sku);
    }
    DoubleCoinStage stage(store, twice, Finished);
    stage.OpenShop();
    const int coins = stage.Coins();
    for (const char* sku : {"bundle_gardener", "coins_1000"}) {
        EXPECT_TRUE(stage.ShowsMoreCoins(sku)) << sku;
        stage.Order(sku);
    }
    for (const char* sku : {"bundle_gardener", "coins_1000"}) stage.market.Pay(sku);
    EXPECT_EQ(stage.Coins(), coins + 2 * (8000 + 1000)) << "both packages are multiplied when ordered at once";
}

TEST(DoubleCoinTest, UsedPopupOpensOnceWhenTwoPurchasesArriveTogether) {
    MemoryStore store;
    DoubleCoinStage stage(store);
    stage.OpenShop();
    for (const char* sku : {"coins_1000", "bundle_gardener"}) stage.Order(sku);
    for (const char* sku : {"coins_1000", "bundle_gardener"}) stage.market.Pay(sku);
    ASSERT_TRUE(stage.RunUntil([&] { return stage.IsOpen<Popup_DoubleCoinUsed>(); }, 10));
    stage.manager->GetPopup<Popup_DoubleCoinUsed>()->Close();
    stage.Run(5);
    EXPECT_FALSE(stage.IsOpen<Popup_DoubleCoinUsed>());
}

// The game may be killed at any write. Either the player has the coins and one use less, or neither.
TEST(DoubleCoinTest, CoinsAndUsesAreStoredTogether) {
    const int coins = 1000;
    std::set<int> possible;
    for (int writes = 0; writes < 12; ++writes) {
        DyingStore dying(MemoryStore(), writes);
        {
            DoubleCoinStage stage(dying);
            stage.OpenShop();
            stage.Order("coins_1000");
            stage.market.Pay("coins_1000");
        }
        const int bought = dying.disk.GetInt("CoinCount", coins) - coins;
        DoubleCoinStage stage(dying.disk);
        EXPECT_EQ(Running<DoubleCoinEventController>()->LeftUsage(), bought == 0) << "game killed at write " << writes;
        possible.insert(bought);
    }
    EXPECT_THAT(possible, testing::ElementsAre(0, 2000));
}

// This must hold even if the server now allows fewer purchases.
TEST(DoubleCoinTest, FinishPopupOpensOnceIfNothingWasBought) {
    MemoryStore store;
    {
        DoubleCoinStage stage(store, EventData(R"("multiplier": 2, "usage": 2)"));
        for (const int days : {30, -30}) {  // the phone's clock is ahead for a while
            stage.clock.Pass(std::chrono::days(days));
            stage.OpenMainMenu();
            EXPECT_EQ(bool(Scenes::FindNode("doubleCoinButton")), days < 0);
            EXPECT_FALSE(stage.IsOpen<Popup_DoubleCoinFinish>());
        }
    }
    for (int starts = 0; starts < 2; ++starts) {
        DoubleCoinStage stage(store, EventData(), Finished);
        EXPECT_EQ(stage.IsOpen<Popup_DoubleCoinFinish>(), starts == 0);
        EXPECT_FALSE(Scenes::FindNode("doubleCoinButton"));
    }
    DoubleCoinStage stage(store);
    EXPECT_TRUE(Scenes::FindNode("doubleCoinButton")) << "event runs again after the clock is corrected";
}

// The player was away for so long that the next event has begun.
TEST(DoubleCoinTest, EndIsNotAnnouncedWhileTheNextEventRuns) {
    MemoryStore store;
    {
        const DoubleCoinStage begun(store);
    }
    std::string next = EventData();
    next.replace(next.find("r1"), 2, "r2").replace(next.find("1742400000"), 10, "1742400001");
    DoubleCoinStage stage(store, next);
    stage.Answer(Finished, EventData());
    for (int visits = 0; visits < 2; ++visits) {
        stage.OpenMainMenu();
        EXPECT_FALSE(stage.IsOpen<Popup_DoubleCoinFinish>());
    }
    EXPECT_THAT(stage.server.heard, testing::ElementsAre("claimed 3_r1"));
    stage.Answer(Finished, next);
    stage.OpenMainMenu();
    EXPECT_TRUE(stage.IsOpen<Popup_DoubleCoinFinish>());
}

TEST(DoubleCoinTest, CoinsDecideWhoJoinsAndTheMultiplierStaysFixed) {
    MemoryStore store;
    DoubleCoinStage stage(store, EventData(R"("multiplier": 2, "usage": 2)"));
    const DoubleCoinEventController& event = *Running<DoubleCoinEventController>();
    for (const auto& [coins, mayJoin] : {std::pair(99, false), {100, true}, {2000, true}, {2001, false}}) {
        (*stage.player)->profiler.SetCoinCount(coins);
        EXPECT_EQ(event.Data().InternalCanJoin(), mayJoin) << coins;
    }
    stage.OpenShop();
    stage.Order("coins_1000");
    stage.market.Pay("coins_1000");
    EXPECT_TRUE(event.Data().InternalCanJoin()) << "coin limits no longer hold after the first purchase";
    stage.Answer(Activated, EventData(R"("multiplier": 2, "usage": 2, "more": 1)"));
    stage.OpenMainMenu();
    EXPECT_EQ(Running<DoubleCoinEventController>()->Multiplier(), 2);
}

TEST(DoubleCoinTest, InvalidDataIsRejected) {
    for (const char* unsound : {R"("usage": 2)", R"("multiplier": 2)", R"("multiplier": -1, "usage": 2)"}) {
        MemoryStore store;
        ExpectError("has a 'multiplier' or a 'usage' below 1");
        DoubleCoinStage stage(store, EventData(unsound));
        EXPECT_FALSE(Running<DoubleCoinEventController>());
        EXPECT_FALSE(store.HasKey("3_r1MainleftUsage"));
    }
}

TEST(DoubleCoinTest, HugeMultiplierDoesNotOverflowTheCoins) {
    MemoryStore store;
    DoubleCoinStage stage(store, EventData(R"("multiplier": 1000000000, "usage": 2)"));
    stage.OpenShop();
    stage.Order("coins_1000");
    stage.market.Pay("coins_1000");
    EXPECT_EQ(stage.Coins(), std::numeric_limits<int>::max());
}

TEST(DoubleCoinPictures, SavesPictures) {
    MemoryStore store;
    DoubleCoinStage stage(store, EventData(R"("multiplier": 2, "usage": 2)"), Activated, Stage::Show::Pictures);
    for (const char* language : {"en", "fa"}) {
        stage.localization.SetCurrentLanguageCode(language);
        const auto save = [&](const char* name) { stage.SavePicture(fmt::format("{}-{}", name, language)); };
        stage.OpenMainMenu();
        save("double-coin-menu");
        stage.Tap("doubleCoinButton");
        save("double-coin-intro");
        stage.Tap("openButton");
        stage.OpenShop();
        stage.Run(2);
        save("double-coin-shop");
        stage.Tap("moreButton");
        stage.Run(3);
        save("double-coin-shop-all");
        stage.manager->ClosePopup(true);
        for (const char* popup : {"Used", "Finish"}) {
            GameManager::Instance()->OpenPopup<Popup_DoubleCoinEnd>(
                *Template::Find(std::string("liveops/doublecoin/Popup_DoubleCoin") + popup),
                [](Popup_DoubleCoinEnd& end) { end.Setup(2); });
            stage.Run(0.5f);
            save((std::string("double-coin-") + popup).c_str());
            stage.manager->ClosePopup(true);
            stage.Step();
        }
    }
}

}  // namespace
