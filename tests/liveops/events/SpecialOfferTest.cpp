/*
 * Plays purchases in a timed market of packages on a staged game whose server answer, store and
 * payments are controlled by the test. A MarketStage is one start of the game, and a second stage
 * over the same store is a restart that sees what the first one saved. A tapped card sends a
 * purchase request, which stays open until the test calls Pay or Refuse for its sku. In between,
 * tests close the shop, end the event, change its data or kill the game, then compare coins, sold
 * marks and requests.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <regex>
#include <set>

#include "economy/view/shop/ShopPopupCreator.h"
#include "liveops/events/specialoffer/Popup_SpecialOfferEventShop.h"
#include "liveops/events/specialoffer/SpecialOfferEventController.h"
#include "tests/support/DyingStore.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/liveops/AsServed.h"
#include "tests/support/liveops/LiveOpsStage.h"
#include "ui/popups/Popup_ConfirmBox.h"

namespace {

using namespace SpecialOffer;
using enum EventLifeTimeStage;
using testing::ElementsAre;

// Tests address these packages by card index and rely on their amounts: card 0 gives 100 coins and
// is sold once, card 1 gives 700 coins and can be bought repeatedly.
constexpr std::string_view Goods = R"(
    {"identifier": "a", "sku": "sunny_basket", "rewards": [{"reward": "CoinReward", "count": 100}, {"reward": "KeyReward", "count": 1}]},
    {"identifier": "b", "sku": "cart", "canPurchaseMultipleTime": true, "rewards": [{"reward": "CoinReward", "count": 700}]})";

// Doubled braces are literal braces for fmt. The two placeholders are filled in the order `look`,
// `packages`, the reverse of the parameters. The event lasts 1743000000 - 1742400000 = 600000
// seconds, just under seven days.
std::string Market(std::string_view packages = Goods,
                   std::string_view look = "liveops/specialoffer/Popup_SpecialOfferEventShop") {
    return fmt::format(R"({{
        "id": "6", "eventRepetitionUuId": "r1", "startTime": 1742400000, "endTime": 1743000000,
        "clientEventType": "Zoror3.LiveOps.SpecialOffer.Data.SpecialOfferEventMetaData",
        "eventRootType": "Zoror3.LiveOps.SpecialOffer.Game.SpecialOfferEventRoot",
        "joinConditions": {{"minLevel": 5, "coinRange": {{"start": 100, "end": 200}}}},
        "menuIconAssetReference": {{"fetchableAssetReference": {{"m_AssetGUID": "liveops/specialoffer/MainMenuButton"}}}},
        "shopPopupAssetReference": {{"resourcesAssetReference": {{"resourcePath": "{}"}}}},
        "packages": [{}]}})",
                       look, packages);
}

// A start of the game while the server lists this market, which the player can visit.
struct MarketStage : LiveOpsStage {
    // Services and prices are in place before the event arrives and the menu opens. The shop is
    // opened only if a controller is running, so the same constructor also serves events that are
    // rejected or already over.
    explicit MarketStage(KeyValueStore& owned, const std::string& event = Market(), Show show = Show::Nothing,
                         EventLifeTimeStage stage = Activated)
        : LiveOpsStage(owned, show) {
        for (Service* service : std::initializer_list<Service*>{&market, &shops}) ServiceLocator::Register(*service);
        for (const char* sku : {"sunny_basket", "cart", "market_basket", "market_crate", "market_cart"})
            market.prices.emplace(sku, Money(Decimal(499, 2), "USD"));
        Answer(stage, event);
        OpenMainMenu();
        if (Running<SpecialOfferEventController>()) OpenMarket();
    }
    void OpenMarket() {
        LiveOpsStage::Tap("specialOfferButton");
        Run(1.5f);
    }
    // The cards' buttons share one name and Tap searches by name, so the wanted button gets a
    // unique name for the moment of the tap. The old name must come back, or the next lookup on
    // this card finds nothing. The shop has to be open, as the lookups are dereferenced unchecked.
    void TapCard(std::size_t index) {
        Node& button = *Scenes::FindNode("content")->ChildAt(index).FindNode("purchaseButton");
        button.SetName("tapped");
        LiveOpsStage::Tap("tapped");
        button.SetName("purchaseButton");
    }
    int Coins() { return (*player)->profiler.CoinCount(); }

    ShopPopupCreator shops;
};

TEST(SpecialOfferTest, ManyRewardsFitOnTheirCard) {
    std::string prizes;
    for (const char* kind :
         {"Key", "HammerPowerUp", "HandPowerUp", "BroomPowerUp", "InfiniteLife", "RainbowBooster", "TntRainbowBooster"})
        prizes += fmt::format(R"({}{{"reward": "{}Reward", "count": 1}})", prizes.empty() ? "" : ", ", kind);
    MemoryStore store;
    MarketStage stage(store, Market(fmt::format(R"({{"identifier": "a", "sku": "cart", "rewards": [{}]}})", prizes)));
    const Node& row = *Scenes::FindNode("content")->ChildAt(0).FindNode("rewardsParentTopRow");
    EXPECT_EQ(row.ChildCount(), 4u);
    // The row may be scaled down to fit, so its size counts only after multiplying by its scale.
    EXPECT_LE(row.Size().x * row.Scale().x, row.Parent()->Size().x);
}

TEST(SpecialOfferTest, LongRowBeginsWithTheFirstPackage) {
    std::string packages;
    for (char name = 'a'; name <= 'h'; ++name)
        packages += fmt::format(R"({}{{"identifier": "{}", "sku": "cart"}})", packages.empty() ? "" : ", ", name);
    MemoryStore store;
    MarketStage stage(store, Market(packages));
    EXPECT_TRUE(stage.IsOnScreen(*Scenes::FindNode("content")->ChildAt(0).FindNode("purchaseButton")));
}

TEST(SpecialOfferTest, PackageIsSoldOnceUnlessItIsRepeatable) {
    MemoryStore store;
    MarketStage stage(store);
    const int coins = stage.Coins();
    // The second tap comes while the first request is unanswered and must not send another one.
    for (int taps = 0; taps < 2; ++taps) stage.TapCard(0);
    EXPECT_THAT(stage.market.bought, ElementsAre("sunny_basket"));
    // A repeated answer to the same purchase must not pay twice: the gain is 100 coins, not 200.
    for (int answers = 0; answers < 2; ++answers) stage.market.Pay("sunny_basket");
    EXPECT_EQ(stage.Coins(), coins + 100);
    EXPECT_EQ(Running<SpecialOfferEventController>()->Packages().front()->from,
              (ResourcePort{"OtherShops", "SpecialOffer_Event_SunnyBasket"}));
    EXPECT_EQ(Running<SpecialOfferEventController>()->Packages().front()->page, "map");
    stage.TakeRewards();
    stage.TapCard(0);
    stage.TapCard(1);
    EXPECT_THAT(stage.market.bought, ElementsAre("sunny_basket", "cart"));
    stage.market.Pay("cart");
    stage.TakeRewards();
    // Opening the shop again shows that the sold mark does not depend on the open popup: card 0
    // still sends nothing, while card 1 sends a second request.
    stage.OpenMainMenu();
    stage.OpenMarket();
    for (const std::size_t card : {0, 1}) stage.TapCard(card);
    EXPECT_THAT(stage.market.bought, ElementsAre("sunny_basket", "cart", "cart"));
}

TEST(SpecialOfferTest, EmptyMarketShowsAMessage) {
    MemoryStore store;
    // The stage sets no price for this sku, so the market has nothing to offer.
    MarketStage stage(store, Market(R"({"identifier": "a", "sku": "unknown", "rewards": []})"));
    EXPECT_FALSE(stage.manager->GetPopup<Popup_SpecialOfferEventShop>());
    EXPECT_TRUE(stage.manager->GetPopup<Popup_ConfirmBox>());
}

// The game may be killed at any write. The player has what he paid for and it is marked as sold, or neither.
TEST(SpecialOfferTest, RewardsAndSoldMarkAreSavedTogether) {
    std::set<int> possible;
    for (int writes = 0; writes < 10; ++writes) {
        // `writes` limits how much of the first run reaches `dying.disk`. That run ends with the
        // inner block, before the second stage starts from what was kept.
        DyingStore dying(MemoryStore(), writes);
        {
            MarketStage stage(dying);
            stage.TapCard(0);
            stage.market.Pay("sunny_basket");
        }
        // The fallback of 1000 covers a game killed before its coins were ever written; the gain
        // is then 0 instead of -1000.
        const int gained = dying.disk.GetInt("CoinCount", 1000) - 1000;
        MarketStage stage(dying.disk);
        const SpecialOfferEventController& event = *Running<SpecialOfferEventController>();
        EXPECT_EQ(event.CanBePurchased(*event.Packages().front()), gained == 0) << "game killed at write " << writes;
        possible.insert(gained);
    }
    // Both outcomes must occur, otherwise the ten limits would not span the save of the purchase
    // and the loop would prove nothing.
    EXPECT_THAT(possible, ElementsAre(0, 100));
}

TEST(SpecialOfferTest, LatePaymentBringsItsRewardsAfterTheMarketClosed) {
    MemoryStore store;
    MarketStage stage(store);
    const int coins = stage.Coins();
    stage.TapCard(0);
    // Thirty days lie far beyond the event's 600000 seconds, while the payment for card 0 is still
    // open.
    stage.clock.Pass(std::chrono::days(30));
    stage.Run(1.5f);
    stage.TapCard(1);
    EXPECT_THAT(stage.market.bought, ElementsAre("sunny_basket")) << "closed market sells nothing";
    stage.Answer(Terminated, Market());
    stage.OpenMainMenu();
    EXPECT_FALSE(Running<SpecialOfferEventController>());
    // No controller is left at this point, yet the payment must still bring its 100 coins.
    stage.market.Pay("sunny_basket");
    EXPECT_EQ(stage.Coins(), coins + 100);
    stage.TakeRewards();
}

TEST(SpecialOfferTest, InterruptedPaymentCanBeResumedAfterTheEnd) {
    MemoryStore store;
    // This temporary stage ends with the statement, so the store keeps a payment for `cart` that
    // was never answered. Both rounds below start from a copy of it.
    MarketStage(store).TapCard(1);
    for (const bool isPaid : {false, true}) {
        MemoryStore unanswered = store;
        MarketStage stage(unanswered, Market(), Stage::Show::Nothing, Finished);
        const int coins = stage.Coins();
        // The event is over, so card 0 sends nothing; card 1 is let through because its payment
        // was interrupted.
        for (const std::size_t card : {0, 1}) stage.TapCard(card);
        if (isPaid) {
            stage.market.Pay("cart");
            stage.TakeRewards();
            stage.TapCard(1);
        } else {
            stage.market.Refuse("cart");
        }
        EXPECT_THAT(stage.market.bought, ElementsAre("cart"));
        EXPECT_EQ(stage.Coins(), coins + (isPaid ? 700 : 0));
        stage.OpenMainMenu();
        EXPECT_FALSE(Running<SpecialOfferEventController>());
    }
}

TEST(SpecialOfferTest, EndedMarketClosesIfThePackageInPaymentWasReplaced) {
    MemoryStore store;
    MarketStage(store).TapCard(1);
    // Searching with the quotes replaces just the complete sku. The package keeps its identifier,
    // but the interrupted payment no longer matches it and cannot hold the ended market open.
    const std::string replaced = std::regex_replace(Market(), std::regex("\"cart\""), "\"market_cart\"");
    const MarketStage stage(store, replaced, Stage::Show::Nothing, Finished);
    EXPECT_FALSE(Running<SpecialOfferEventController>());
}

TEST(SpecialOfferTest, LatePaymentMarksThePackageAsSoldInAReopenedMarket) {
    MemoryStore store;
    MarketStage stage(store);
    stage.TapCard(0);
    stage.OpenMainMenu();
    stage.OpenMarket();
    // The answer arrives after the shop was opened anew, so the card now on screen has to show the
    // mark.
    stage.market.Pay("sunny_basket");
    stage.TakeRewards();
    EXPECT_TRUE(Scenes::FindNode("content")->ChildAt(0).FindNode("sold")->IsActive());
}

TEST(SpecialOfferTest, FitsOnATabletScreen) {
    MemoryStore store;
    MarketStage stage(store);
    stage.GetRuntime().SetScreenSize({840, 630});
    stage.Run(0.1f);
    const auto cards = Scenes::FindNode("content")->FindAll<SpecialOfferEventPackagePresenter>();
    EXPECT_EQ(cards.size(), 2u);
    for (const auto& card : cards) EXPECT_TRUE(stage.IsOnScreen(card->GetNode()));
    ASSERT_TRUE(stage.IsOnScreen(*Scenes::FindNode("closeButton")));
    stage.Tap("closeButton");
    stage.Run(0.5f);
    EXPECT_FALSE(stage.manager->GetPopup<Popup_SpecialOfferEventShop>());
}

TEST(SpecialOfferTest, LevelAndCoinsDecideWhetherThePlayerMayJoin) {
    MemoryStore store;
    MarketStage stage(store);
    struct Case {
        int level, coins;
        bool mayJoin;
    };
    // The last unlocked level counts one below the required one: with `minLevel` 5, a value of 4
    // may join and 3 may not. Both ends of the coin range are included, so 100 and 200 pass while
    // 99 and 201 fail.
    for (const auto& [level, coins, mayJoin] :
         {Case{4, 100, true}, {4, 200, true}, {3, 150, false}, {9, 99, false}, {9, 201, false}}) {
        (*stage.player)->profiler.SetLastUnlockedLevel(level);
        (*stage.player)->profiler.SetCoinCount(coins);
        EXPECT_EQ(Running<SpecialOfferEventController>()->Data().InternalCanJoin(), mayJoin)
            << level << " is the last unlocked level, coins: " << coins;
    }
}

TEST(SpecialOfferTest, MarketWithInvalidDataStaysClosed) {
    struct Case {
        std::string market, error;
    };
    for (const auto& [market, error] :
         {Case{Market(""), "'packages' is empty"}, Case{Market(Goods, "Moldes/UI/Popup_Shop"), "does not lie in"},
          Case{Market(Goods, ""), "does not lie in"}}) {
        MemoryStore store;
        // The error has to be announced first, because the stage reads the event in its
        // constructor.
        ExpectError(error);
        MarketStage stage(store, market);
        EXPECT_FALSE(Running<SpecialOfferEventController>());
    }
}

TEST(SpecialOfferPictures, SavesPictures) {
    MemoryStore store;
    MarketStage stage(store, AsServed("SpecialOffer"), Stage::Show::Pictures);
    for (const char* language : {"en", "fa"}) {
        stage.localization.SetCurrentLanguageCode(language);
        stage.OpenMainMenu();
        stage.OpenMarket();
        stage.SavePicture(fmt::format("market-{}", language));
        stage.TapCard(1);
        stage.market.Pay("market_basket");
        stage.Run(8);
        stage.SavePicture(fmt::format("market-sold-{}", language));
    }
}

}  // namespace
