#include <gmock/gmock.h>

#include "economy/shop/ShopCenteralConfig.h"
#include "economy/view/Purchase.h"
#include "economy/view/shop/PackagePresenters.h"
#include "economy/view/shop/PaymentWaiting.h"
#include "economy/view/shop/Popup_KeyShop.h"
#include "economy/view/shop/Popup_Shop.h"
#include "economy/view/specialoffer/Popup_DynamicSpecialOffer.h"
#include "kit/Json.h"
#include "tests/economy/view/shop/ShopStage.h"
#include "tests/support/ExpectedErrors.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/popups/Popup_WaitBox.h"
#include "ui/transitions/GameTransitionManager.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct OpenShop : ShopStage {
    int refreshed = 0;

    OpenShop() {
        shops.TrySetupMainShop("map", {shops, [this] { ++refreshed; }});
        Run(1);
    }
    Popup_Shop& Shop() { return *manager->GetPopup<Popup_Shop>(); }
    void Buy(std::string_view sku) {
        for (const auto& item : Shop().PackagePresenters())
            if (item.package->sku == sku) item.sceneNode->Find<HardCurrencyPackagePresenter>()->OnClick();
    }
    std::size_t ShownCards() {
        return std::ranges::count_if(Shop().PackagePresenters(),
                                     [](const auto& item) { return item.sceneNode->IsActiveInTree(); });
    }
    void FollowLink(std::string_view item) {
        Scenes::FindNode(item)->Find<SocialMediaPackagePresenter>()->OnClick();
        GetRuntime().SetFocused(false);
        Run(0.2f);
        GetRuntime().SetFocused(true);
        Run(0.2f);
    }
};

TEST(ShopsTest, PlayerShortOfCoinsCanBuyThemInTheShop) {
    ShopStage stage;
    const int coins = stage.Coins();
    int refreshed = 0;
    EXPECT_FALSE(Purchase::Pay(coins + 1, "test", [] {}, "map", {stage.shops, [&refreshed] { ++refreshed; }}));
    stage.Tap("confirmButton");
    stage.Run(1);
    Node& card = *stage.manager->GetPopup<Popup_Shop>()->PackagePresenters().at(2).sceneNode;
    for (int taps = 0; taps < 2; ++taps) stage.TapButtonOf(card, "purchaseButton");
    ASSERT_THAT(stage.market.bought, ElementsAre("bundle_gardener"));
    stage.market.Pay("bundle_gardener");
    EXPECT_EQ(stage.Coins(), coins + 8000);
    EXPECT_EQ(refreshed, 1);
    ASSERT_TRUE(stage.manager->GetPopup<Popup_ClaimReward>());
    stage.TakeRewards();
    stage.Run(3);
    EXPECT_EQ(stage.TextOf("amountText"), "9000") << "coin counter shows all coins after the last one has flown there";
}

TEST(ShopsTest, RefusedPurchaseChangesNothingAndTellsTheReason) {
    struct Case {
        PurchaseFailureState state;
        std::string message;
        bool staysOnline = true;
    };
    OpenShop stage;
    const int coins = stage.Coins();
    for (const auto& [state, message, staysOnline] :
         {Case{PurchaseFailureState::PurchaseFailed, "Message/Shop/FailedPurchase"},
          Case{PurchaseFailureState::PurchaseFailed, "Message/Shop/IncompletePurchase", false},
          Case{PurchaseFailureState::ConsumeFailed, "Message/Shop/IncompletePurchase"},
          Case{PurchaseFailureState::PurchaseFailedWithMoneyReturnPromise,
               "Message/Shop/PurchaseFailedWithMoneyReturnPromise"},
          Case{PurchaseFailureState::SdkFailedAndCanUseFallBackMarket, ""}}) {
        stage.device.isOnline = true;
        stage.Buy("coins_1000");
        stage.device.isOnline = staysOnline;
        stage.market.Refuse("coins_1000", state);
        stage.Run(0.5f);
        const Ptr<Popup_ConfirmBox> box = stage.manager->GetPopup<Popup_ConfirmBox>();
        ASSERT_EQ(bool(box), !message.empty());
        if (!box) continue;
        EXPECT_EQ(stage.TextOf("messageText"), Localized(message));
        stage.Tap("confirmButton");
        stage.Run(0.5f);
    }
    EXPECT_EQ(stage.Coins(), coins);
}

TEST(ShopsTest, PlayerWaitsWhileHePaysButNotForever) {
    OpenShop stage;
    PaymentWaiting waiting;
    const auto isWaiting = [&stage] { return bool(stage.manager->GetPopup<Popup_WaitBox>()); };
    const struct {
        const char* end;
        std::function<void()> answer;
    } ends[] = {{"paid", [&stage] { stage.market.Pay("coins_1000"); }},
                {"refused", [&stage] { stage.market.Refuse("coins_1000"); }},
                {"no answer", [&stage] { stage.scheduler.AdvanceTime(21); }}};
    for (const auto& [end, answer] : ends) {
        stage.Buy("coins_1000");
        EXPECT_TRUE(isWaiting()) << end;
        answer();
        EXPECT_FALSE(isWaiting()) << end;
    }
    stage.Buy("bundle_gardener");
    stage.market.Pay("coins_1000");
    EXPECT_TRUE(isWaiting()) << "late answer to the payment before";
}

TEST(ShopsTest, PlayerIsToldThatTheStoreDoesNotAnswer) {
    OpenShop stage;
    PaymentWaiting waiting;
    stage.Buy("coins_1000");
    stage.scheduler.AdvanceTime(21);
    EXPECT_EQ(stage.TextOf("messageText"), Localized("Message/Shop/NoAnswerYet"));
    stage.market.Pay("coins_1000");
    EXPECT_FALSE(stage.manager->GetPopup<Popup_ConfirmBox>()) << "store has answered after all";
}

TEST(ShopsTest, SellsNothingThatCannotBeSaved) {
    struct : MemoryStore {
        bool Together(const std::function<void()>& change) override { return !MemoryStore::Together(change); }
    } store;
    OpenShop stage;
    ServiceLocator::Replace<KeyValueStore>(store);
    stage.Buy("coins_1000");
    EXPECT_THAT(stage.market.bought, IsEmpty());
    EXPECT_EQ(stage.TextOf("messageText"), Localized("Message/Shop/FailedPurchase"));
    ServiceLocator::Replace<KeyValueStore>(stage.store);
}

TEST(ShopsTest, PaymentStaysOpenUntilTheMarketRefusesIt) {
    using enum PurchaseFailureState;
    struct : MemoryStore {
        bool Together(const std::function<void()>& change) override { return MemoryStore::Together(change) && !isFull; }
        bool isFull = false;
    } store;
    OpenShop stage;
    ServiceLocator::Replace<KeyValueStore>(store);
    const auto coins = stage.shop->PackagesIn<ShopCoinPackage>(ShopCategories::Coins).front();
    const OpenPayments inPayment("noted");
    const struct {
        bool isFull, isOnline, staysOnline;
        PurchaseFailureState refusal;
        bool isOpen, staysOpen;  // after a first attempt, and after one with an earlier payment still open
    } cases[] = {{true, true, true, PurchaseFailed, false, true},
                 {false, false, false, PurchaseFailed, false, true},
                 {false, false, false, ConsumeFailed, true, true},  // the network came back meanwhile
                 {false, true, false, PurchaseFailed, true, true},
                 {false, true, true, ConsumeFailed, true, true},
                 {false, true, true, SdkFailedAndCanUseFallBackMarket, true, true},
                 {false, true, true, PurchaseFailed, false, false}};
    for (const auto& [isFull, isOnline, staysOnline, refusal, isOpen, staysOpen] : cases)
        for (const std::string& before : {std::string(), coins->sku}) {
            inPayment.Set(before);
            store.isFull = isFull;
            stage.device.isOnline = isOnline;
            Purchase::Buy({.package = coins, .inPayment = inPayment}, {});
            stage.device.isOnline = staysOnline;
            stage.market.Refuse(coins->sku, refusal);
            EXPECT_EQ(inPayment.Get(), (before.empty() ? isOpen : staysOpen) ? coins->sku : "");
            if (!before.empty() && refusal == PurchaseFailed)
                EXPECT_EQ(stage.TextOf("messageText"), Localized("Message/Shop/IncompletePurchase"))
                    << "message does not deny the earlier payment";
            stage.manager->ClosePopup(true);
            stage.Step();
        }
    ServiceLocator::Replace<KeyValueStore>(stage.store);
}

TEST(ShopsTest, ResultForOnePackageLeavesAnothersPaymentOpen) {
    OpenShop stage;
    const auto packages = stage.shop->PackagesIn<ShopCoinPackage>(ShopCategories::Coins);
    const OpenPayments inPayment("noted");
    const auto buy = [&](int place) { Purchase::Buy({.package = packages.at(place), .inPayment = inPayment}, {}); };
    inPayment.Set(packages.at(0)->sku);
    buy(1);
    stage.market.Refuse(packages.at(1)->sku, PurchaseFailureState::PurchaseFailed);
    EXPECT_EQ(inPayment.Get(), packages.at(0)->sku);
    buy(1);
    stage.market.Pay(packages.at(1)->sku);
    EXPECT_EQ(inPayment.Get(), packages.at(0)->sku);
    buy(0);
    buy(1);
    stage.market.Pay(packages.at(0)->sku);
    stage.market.Refuse(packages.at(1)->sku, PurchaseFailureState::PurchaseFailed);
    EXPECT_EQ(inPayment.Get(), "") << "payment is closed once its package was delivered";
}

// While the payment is still being processed, a new server document replaces all packages and the player leaves the
// shop.
TEST(ShopsTest, PaidPackageIsGrantedEvenIfTheShopHasChanged) {
    OpenShop stage;
    const int coins = stage.Coins();
    stage.Buy("coins_1000");
    stage.serverConfig.Take(R"({"config": {"shopCenteralConfig": {"mainShopPackages": {
        "coinPacakges": [{"sku": "coins_1000", "reward": {"count": 1}}]}}}})");
    stage.Shop().Back();
    stage.Run(0.5f);
    stage.market.Pay("coins_1000");
    EXPECT_EQ(stage.Coins(), coins + 1000);
    EXPECT_TRUE(stage.manager->GetPopup<Popup_ClaimReward>()) << "bought reward is shown although the shop has closed";
}

TEST(ShopsTest, ShowsAllPackagesAfterATapOnMore) {
    OpenShop stage;
    EXPECT_EQ(stage.ShownCards(), 3);
    stage.Tap("moreButton");
    stage.Run(3);
    EXPECT_EQ(stage.ShownCards(), 11);
    EXPECT_FALSE(Scenes::FindNode("instagramFreeCoin")->IsActive()) << "free coins are hidden where there is no link";
}

TEST(ShopsTest, PackageKeepsItsPlaceWhileOthersAppear) {
    ShopStage stage;
    stage.shops.TrySetupMainShop("map", {});
    stage.Run(0.3f);  // the panel has arrived
    const Node& first = *stage.manager->GetPopup<Popup_Shop>()->PackagePresenters().at(2).sceneNode;
    const float place = first.WorldPosition().x;
    stage.Run(1);
    EXPECT_NEAR(first.WorldPosition().x, place, 1);
}

TEST(ShopsTest, PackagesMoveWithoutAJumpAfterATapOnMore) {
    OpenShop stage;
    const Node& chest = *stage.manager->GetPopup<Popup_Shop>()->PackagePresenters().at(2).sceneNode;
    const float place = chest.WorldPosition().x;
    stage.Tap("moreButton");
    stage.Run(0.2f);
    EXPECT_NEAR(chest.WorldPosition().x, place, 1) << "package starts from where it stood instead of jumping";
    stage.Run(1);
    EXPECT_GT(chest.WorldPosition().x, place + 100);
}

TEST(ShopsTest, DoubleTapOnMoreShowsAllPackages) {
    OpenShop stage;
    for (int taps = 0; taps < 2; ++taps) stage.Tap("moreButton");
    stage.Run(3);
    for (const auto& shown : stage.manager->GetPopup<Popup_Shop>()->PackagePresenters())
        EXPECT_EQ(shown.sceneNode->FindNode("card")->Scale().x, 1) << shown.package->sku;
}

TEST(ShopsTest, CohortHasItsOwnPackagesAndFirstStage) {
    ShopStage stage;
    stage.serverConfig.Take(R"({
        "config": {"ShopPackagesPresentStage": {"firstStagePackages": [0]}, "shopCenteralConfig": {"mainShopPackages": {
            "coinPacakges": [{"identifier": "a", "sku": "coins_12000"}, {"identifier": "b", "sku": "coins_5500"}]}}},
        "cohortConfig": {"ShopPackagesPresentStage": {"_isDataValid": true, "firstStagePackages": [0, 1]},
            "shopCenteralCohortConfig": {"mainShopCoinPackageModifiers": [
                {"packageIdentifier": "a", "skuModifier": {"newSKU": "coins_1000"}}]}}})");
    EXPECT_EQ(stage.shop->PackagesIn<ShopCoinPackage>(ShopCategories::Coins).at(0)->sku, "coins_1000");
    stage.shops.TrySetupMainShop("map", {});
    stage.Run(1);
    const auto& packages = stage.manager->GetPopup<Popup_Shop>()->PackagePresenters();
    EXPECT_EQ(packages.size(), 2u);
    for (const auto& item : packages) EXPECT_TRUE(item.sceneNode->IsActive());
}

TEST(ShopsTest, ListenerCanAddRewardsToAnOrder) {
    OpenShop stage;
    stage.recorded.On<ShopOrderEvent>(
        [](const ShopOrderEvent& event) { event.order.rewards.push_back({.reward = "CoinReward", .count = 500}); });
    const int coins = stage.Coins();
    stage.Buy("coins_1000");
    stage.market.Pay("coins_1000");
    EXPECT_EQ(stage.Coins(), coins + 1500);
    stage.Run(2);
    stage.TakeRewards();
}

TEST(ShopsTest, FreeCoinsAreGivenOnlyOnce) {
    OpenShop stage;
    stage.serverConfig.Take(R"({"links": {"telegram": "https://example.org/game"}, "config": {}})");
    const int coins = stage.Coins();
    for (int visits = 0; visits < 2; ++visits) {
        stage.FollowLink("telegramFreeCoin");
        EXPECT_EQ(stage.Coins(), coins + 800);
        if (visits == 0) stage.Tap("confirmButton");
    }
    EXPECT_FALSE(Scenes::FindNode("telegramFreeCoin")->FindNode("coinObject")->IsActive());
}

TEST(ShopsTest, FreeCoinsAreGivenWhenTheShopIsReopened) {
    OpenShop stage;
    stage.serverConfig.Take(R"({"links": {"telegram": "https://example.org/game"}, "config": {}})");
    const int coins = stage.Coins();
    Scenes::FindNode("telegramFreeCoin")->Find<SocialMediaPackagePresenter>()->OnClick();
    for (int visits = 0; visits < 2; ++visits) {
        stage.manager->ClosePopup(true);
        stage.Step();
        stage.shops.TrySetupMainShop("map", {});
        stage.Run(1);
        stage.Tap("moreButton");
        stage.Run(3);
        EXPECT_EQ(stage.Coins(), coins + 800);
    }
}

TEST(ShopsTest, UnavailableShopShowsOneMessage) {
    ShopStage stage;
    stage.shop->AddPackage("new", [] {
        auto package = std::make_shared<ShopCoinPackage>();
        package->sku = "not asked for yet";
        return package;
    }());
    const auto tryToOpen = [&](TestMarket::AnswersPrices answer, float seconds) {
        stage.market.answersPrices = answer;
        stage.shops.TrySetupMainShop("map", {});
        EXPECT_EQ(bool(stage.manager->GetPopup<Popup_WaitBox>()), answer == TestMarket::AnswersPrices::Never);
        stage.scheduler.AdvanceTime(seconds);
        EXPECT_FALSE(stage.manager->GetPopup<Popup_WaitBox>());
        EXPECT_FALSE(stage.manager->GetPopup<Popup_Shop>());
    };
    for (const auto answer : {TestMarket::AnswersPrices::Never, TestMarket::AnswersPrices::WithFailure}) {
        tryToOpen(answer, 21);
        ASSERT_TRUE(stage.manager->GetPopup<Popup_ConfirmBox>());
        EXPECT_EQ(stage.TextOf("messageText"), Localized("Message/Shop/InternetRequirment"));
        stage.manager->ClosePopup(true);
        stage.Step();
    }
    stage.market.checksPossibility = true;
    tryToOpen(TestMarket::AnswersPrices::AtOnce, 21);
    EXPECT_FALSE(stage.manager->GetPopup<Popup_ConfirmBox>()) << "player who may not buy sees no message";
}

TEST(ShopsTest, KeyShopSellsKeys) {
    ShopStage stage;
    int refreshed = 0;
    Popup_KeyShop::TrySetupKeyShop("map", {stage.shops, [&refreshed] { ++refreshed; }});
    stage.Run(0.5f);
    const int keys = (*stage.player)->profiler.KeyCount();
    stage.TapButtonOf(Scenes::FindNode("content")->ChildAt(0), "purchaseButton");
    ASSERT_THAT(stage.market.bought, ElementsAre("keys_3"));
    stage.market.Pay("keys_3");
    EXPECT_EQ((*stage.player)->profiler.KeyCount(), keys + 3);
    EXPECT_EQ(refreshed, 1);
    EXPECT_TRUE(stage.manager->GetPopup<Popup_ClaimReward>());
}

TEST(ShopsTest, MissingPricesAreNotShown) {
    ShopStage stage;
    stage.serverConfig.Take(R"({"config": {"shopCenteralConfig": {
        "keyShopPackages": [{"reward": {"count": 1}}],
        "mainShopPackages": {"coinPacakges": [
            {"sku": "coins_1000", "discountInfo": {"hasDiscount": true, "beforeDiscountSku": "no longer sold"}}]}}}})");
    Popup_KeyShop::TrySetupKeyShop("map", {});
    stage.Run(0.5f);
    EXPECT_EQ(Scenes::FindNode("content")->ChildAt(0).FindNode("priceText")->Get<Text>()->GetText(), "Free");
    stage.shops.TrySetupMainShop("map", {});
    stage.Run(1);
    const Node& card = *stage.manager->GetPopup<Popup_Shop>()->PackagePresenters().at(0).sceneNode;
    EXPECT_FALSE(card.FindNode("previousPriceContainer")->IsActive());
}

// A player who leaves the shop in a lobby or in an event's level is busy with something else, so he is not asked.
TEST(ShopsTest, SharingIsOfferedOnlyOnTheMapWhenCoinsAreLow) {
    struct : GameTransitionManager {
        bool isMap = false;
        void GoToLevel(BoardConfig&, int) override {}
        bool IsInCampaign() const override { return false; }
        bool IsInMap() const override { return isMap; }
        void GoToMap(std::unique_ptr<TransitionEffect>, std::string_view, bool, Delegate<>) override {}
    } place;
    OpenShop stage;
    ServiceLocator::Register(place);
    ReferralCenter friends({.shopActive = {.reward = {"CoinReward", 100}, .threshold = 5000}});
    ServiceLocator::Replace(friends);
    friends.Unlock();
    friends.Initialize({});
    for (const bool isMap : {false, true}) {
        place.isMap = isMap;
        stage.Shop().Back();
        EXPECT_EQ(bool(stage.manager->GetPopup<Popup_ShopActiveShareSegment>()), isMap);
        stage.shops.TrySetupMainShop("map", {});
    }
    (*stage.player)->profiler.SetCoinCount(5001);  // the coins of a late payment arrive
    stage.manager->GetPopup<Popup_ShopActiveShareSegment>()->ShareClick();
    EXPECT_FALSE(stage.manager->GetPopup<Popup_ShopActiveShareSegment>());
}

struct EventPackage : MultiRewardHardCurrencyPackageV2 {};
struct EventPackagePresenter : MultiRewardPackagePresenterV2<EventPackage> {};

TEST(ShopsTest, EventPackageShowsItsRewardsInTwoRows) {
    ShopStage stage;
    Types::All().Add<EventPackagePresenter, Base>("EventPackagePresenter");
    const auto package = std::make_shared<EventPackage>();
    package->rewards = {{"CoinReward", 1500}, {"KeyReward", 1}, {"HammerPowerUpReward", 2}, {"LifeReward", 3}};
    const Ptr<EventPackagePresenter> card = stage.Open<EventPackagePresenter>("../tests/economy/view/assets/EventCard");
    std::shared_ptr<EventPackage> chosen;
    card->Setup(package, {stage.shops, [&chosen](const std::shared_ptr<EventPackage>& clicked) { chosen = clicked; }});
    EXPECT_EQ(card->GetNode().FindNode("rewardsParentTopRow")->ChildCount(), 2);
    EXPECT_EQ(card->GetNode().FindNode("rewardsParentBottomRow")->ChildCount(), 1);
    EXPECT_EQ(stage.TextOf("coinCountText"), "1500");
    EXPECT_EQ(stage.TextOf("priceText"), "Free");
    card->OnClick();
    EXPECT_EQ(chosen, package);
}

TEST(ShopsTest, InfiniteLifeTimeFitsBelowItsHeartInPersian) {
    ShopStage stage;
    stage.localization.SetCurrentLanguageCode("fa");
    RewardList lives;
    lives.push_back(std::make_unique<InfiniteLifeReward>(5400));
    const auto bundle = std::make_shared<ShopBundlePackage>();
    bundle->OverrideRewards(lives);
    DynamicSpecialOfferPackage offer;
    offer.OverrideRewards(lives);
    stage.Open<MainShopBundlePackagePresenter>("Moldes/shop/MainShopBundlePackagePresenter")->Setup(bundle, {});
    stage.manager->OpenPopup<Popup_DynamicSpecialOffer>(offer, 0, Delegate<>(), Delegate<>());
    for (const Ptr<Node> shown : {Scenes::FindNode("lifeText"), Scenes::FindNode("InfiniteLifeReward")}) {
        const Text& time = *shown->Find<Text>();
        EXPECT_LE(time.Layout().Size().x, time.GetNode().Size().x) << time.GetText();
    }
}

TEST(ShopsTest, FormerPriceIsShownOnlyWhenKnown) {
    ShopStage stage;
    Types::All().Add<EventPackagePresenter, Base>("EventPackagePresenter");
    const auto package = std::make_shared<EventPackage>();
    package->discountInfo.hasDiscount = true;
    const Money unknown = package->discountInfo.beforeDiscountPrice;
    const Ptr<EventPackagePresenter> card = stage.Open<EventPackagePresenter>("../tests/economy/view/assets/EventCard");
    const Node& formerPrice = *card->GetNode().FindNode("previousPriceContainer");
    for (const bool isKnown : {false, true, false}) {
        package->discountInfo.beforeDiscountPrice = isKnown ? Money(Decimal(999, 2), "USD") : unknown;
        card->Setup(package, {});
        EXPECT_EQ(formerPrice.IsActive(), isKnown);
    }
}

// --- Cohorts

TEST(ShopsTest, CohortModifiersChangeOnlyTheirPackages) {
    ShopCenteralConfig config;
    config.mainShopPackages.bundlePackages.resize(2);
    config.mainShopPackages.bundlePackages[0].identifier = "a";
    config.mainShopPackages.bundlePackages[1].identifier = "b";
    config.dynamicSpecialOfferPackages.firstTimePackage.emplace().identifier = "offer";
    config.dynamicSpecialOfferPackages.repeatingOffers.emplace_back().identifier = "offer";

    ShopStage stage;
    ShopCenteralCohortConfig cohort;
    EXPECT_EQ(FromJson(R"({
        "mainShopBundlePackageModifiers": [
            {"packageIdentifier": "b", "skuModifier": {"newSKU": "cheap"},
             "discountModifier": {"shouldApply": true, "newDiscount": {"hasDiscount": true, "beforeDiscountSku": "dear"}},
             "rewardsModifier": {"rewards": {"serializedElements": [{"type": "CoinReward", "serialization": "{\"count\":5}"}]}}},
            {"packageIdentifier": "b", "discountModifier": {"newDiscount": {"hasDiscount": false}}},
            {"packageIdentifier": "nobody"}],
        "dynamicSpecialOfferPackageModifiers": [{"packageIdentifier": "offer", "skuModifier": {"newSKU": "first"}}]})",
                       cohort)
                  .Text(),
              "");
    ExpectError("[Shop Cohort Config] Couldn't find package with identifier nobody");
    cohort.Configure(config);
    const auto& [a, b] = std::tie(config.mainShopPackages.bundlePackages[0], config.mainShopPackages.bundlePackages[1]);
    EXPECT_EQ(a.sku, "");
    EXPECT_EQ(b.sku, "cheap");
    EXPECT_TRUE(b.discountInfo.hasDiscount);
    ASSERT_EQ(b.Rewards().size(), 1);
    EXPECT_EQ(b.Rewards()[0]->count, 5);
    EXPECT_EQ(config.dynamicSpecialOfferPackages.firstTimePackage->sku, "first");
    EXPECT_EQ(config.dynamicSpecialOfferPackages.repeatingOffers[0].sku, "");
}

}  // namespace
