/*
 * Plays through a chain of packages that are sold one at a time and start over at the end, with
 * the taps, payments and restarts of a player. TreasureStage starts the game with a served event,
 * and its helpers read or tap the cards. A purchase has two halves: a tap puts the sku into
 * market.bought, and Pay or Refuse answers it. After a payment the tests take the rewards and let
 * the game run before they look at the cards again. Progress is kept in the store, so a second
 * stage on the same store is a restart.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <set>

#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "liveops/events/endlesstreasure/Popup_EndlessTreasure.h"
#include "tests/support/DyingStore.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/RecordedLog.h"
#include "tests/support/analytics/HeardFacts.h"
#include "tests/support/liveops/AsServed.h"
#include "tests/support/liveops/LiveOpsStage.h"

namespace {

using namespace EndlessTreasure;
using enum EventLifeTimeStage;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// The coin counts 10, 200 and 3000 tell the packages apart, both on the cards and in the sums that
// tests check. Only "a" brings a default price; "b" and "c" are for sale because the stage's
// market knows their skus.
constexpr std::string_view TreasureChain = R"(
    {"identifier": "a", "sku": "a", "defaultPrice": {"localizedInts": [{"languageCode": "en", "value": 12345}]}, "rewardBundle": {"rewards": [{"reward": "CoinReward", "count": 10}]}},
    {"identifier": "b", "sku": "b", "rewardBundle": {"rewards": [{"reward": "CoinReward", "count": 200}]}},
    {"identifier": "c", "sku": "c", "rewardBundle": {"rewards": [{"reward": "CoinReward", "count": 3000}, {"reward": "KeyReward", "count": 1}]}})";

// The packages are put between the brackets as they are, so an empty string gives an empty list.
// The event lasts 600000 seconds, a little less than 7 days.
std::string Treasure(std::string_view packages = TreasureChain, int shown = 4) {
    return fmt::format(R"({{
        "id": "8", "eventRepetitionUuId": "r1", "startTime": 1742400000, "endTime": 1743000000,
        "clientEventType": "Zoror3.LiveOps.EndlessTreasure.Data.EndlessTreasureEventMetaData",
        "eventRootType": "Zoror3.LiveOps.EndlessTreasure.Game.EndlessTreasureEventRoot",
        "shouldActivateForNotConvertedUser": true, "introCountPerDay": 1, "shownPackageCount": {}, "packages": [{}]}})",
                       shown, packages);
}

// A start of the game while the server lists this treasure.
struct TreasureStage : LiveOpsStage {
    explicit TreasureStage(KeyValueStore& owned, const std::string& event = Treasure(), Show show = Show::Nothing,
                           EventLifeTimeStage stage = Activated)
        : LiveOpsStage(owned, show) {
        for (const char* sku :
             {"b", "c", "treasure_wood", "treasure_sea", "treasure_coral", "treasure_violet", "treasure_gold"})
            market.prices.emplace(sku, Money(Decimal(499, 2), "USD"));
        Answer(stage, event);
        OpenMainMenu();
    }
    bool IsOpen() { return bool(manager->GetPopup<Popup_EndlessTreasure>()); }
    // The popup may have opened by itself with the menu, so the button is tapped only if it is
    // still closed.
    void Open() {
        if (!IsOpen()) LiveOpsStage::Tap("endlessTreasureButton");
        Run(3);
    }
    // The visible cards, from left to right.
    std::vector<Ref<EndlessTreasurePackagePresenter>> Cards() {
        // Cards scaled below half their width count as hidden. Sorting by world position makes the
        // result independent of the order in which FindAll returns them, so place 0 is the
        // leftmost card.
        auto cards = Scenes::FindNode("scroller")->FindAll<EndlessTreasurePackagePresenter>();
        std::erase_if(cards, [](const auto& card) { return card->GetNode().Scale().x < 0.5f; });
        std::ranges::sort(cards, {}, [](const auto& card) { return card->GetNode().WorldPosition().x; });
        return cards;
    }
    // Tap looks for a node by name, and each card has a "purchaseButton". The button is renamed
    // for the tap so that this card gets it, and named back so that the next call can find it. A
    // place without a visible card throws in at().
    void TapCard(std::size_t place) {
        Node& button = *Cards().at(place)->GetNode().FindNode("purchaseButton");
        button.SetName("tapped");
        LiveOpsStage::Tap("tapped");
        button.SetName("purchaseButton");
    }
    std::vector<std::string> Coins() {
        std::vector<std::string> coins;
        for (const auto& card : Cards())
            coins.push_back(card->GetNode().FindNode("coinCountText")->Get<TextAdapter>()->GetText());
        return coins;
    }
    std::size_t Bubbles() {
        return std::ranges::count_if(
            Cards(), [](const auto& card) { return card->GetNode().FindNode("cantBuyBubble")->IsActive(); });
    }
    int Owned() { return (*player)->profiler.CoinCount(); }
};

TEST(EndlessTreasureTest, PackagesAreSoldInOrderAndStartOver) {
    MemoryStore store;
    TreasureStage stage(store);
    ASSERT_TRUE(stage.IsOpen()) << "treasure opens by itself once a day";
    stage.Open();
    EXPECT_THAT(stage.Coins(), ElementsAre("10", "200", "3000", "10"));
    stage.TapCard(1);
    EXPECT_THAT(stage.market.bought, IsEmpty());
    EXPECT_EQ(stage.Bubbles(), 1);
    stage.Run(0.2f);
    int owned = stage.Owned();
    // After "c" the chain goes on with "a", at the same reward as before. The two taps before the
    // payment must leave a single entry in market.bought, or the player could pay twice for one
    // step.
    for (const auto& [sku, coins] : {std::pair("a", 10), {"b", 200}, {"c", 3000}, {"a", 10}}) {
        stage.market.bought.clear();
        for (int taps = 0; taps < 2; ++taps) stage.TapCard(0);
        EXPECT_EQ(stage.Bubbles(), 0) << "bubble of a locked package closes at the next tap";
        EXPECT_THAT(stage.market.bought, ElementsAre(sku));
        stage.market.Pay(sku);
        EXPECT_EQ(stage.Owned(), owned += coins);
        stage.TakeRewards();
        stage.Run(2);
    }
    EXPECT_THAT(stage.Coins(), ElementsAre("200", "3000", "10", "200"));
}

TEST(EndlessTreasureTest, LatePaymentAdvancesTheReopenedPopup) {
    MemoryStore store;
    TreasureStage stage(store);
    stage.Open();
    stage.TapCard(0);
    stage.Tap("closeButton");
    stage.Run(1);
    stage.Open();
    stage.market.Pay("a");
    stage.TakeRewards();
    stage.Run(2);
    stage.TapCard(0);
    EXPECT_THAT(stage.market.bought, ElementsAre("a", "b"));
}

// The game may be killed at any write. A paid package must come exactly once, and then the next one must be for sale.
TEST(EndlessTreasureTest, PackageAndNextStepAreStoredTogether) {
    std::set<int> possible;
    for (int writes = 0; writes < 16; ++writes) {
        DyingStore dying(MemoryStore(), writes);
        {
            TreasureStage stage(dying);
            stage.Open();
            stage.TapCard(0);
            stage.market.Pay("a");
            stage.TakeRewards();
            stage.Run(2);
            stage.TapCard(0);
            stage.market.Pay("b");
        }
        // The gain is read before the restart, so it is what the killed game saved. If it died
        // before saving any coins, the default of 1000 stands for the starting amount and the gain
        // is 0.
        const int gained = dying.disk.GetInt("CoinCount", 1000) - 1000;
        TreasureStage stage(dying.disk);
        const int steps = Running<EndlessTreasureEventController>()->BoughtSteps();
        // One step is worth 10 coins and two are worth 10 + 200 = 210. Coins without the step, or
        // the step without its coins, break this equation.
        EXPECT_EQ(gained, steps == 2 ? 210 : steps * 10) << "game killed at write " << writes;
        possible.insert(steps);
    }
    // Shows that 16 limits are enough to kill the game before the first purchase, between the two
    // and after the second.
    EXPECT_THAT(possible, ElementsAre(0, 1, 2));
}

TEST(EndlessTreasureTest, StorePriceReplacesTheDefaultPriceWhenKnown) {
    MemoryStore store;
    TreasureStage stage(store);
    stage.Open();
    const auto priceOfFirst = [&] {
        return stage.Cards().front()->GetNode().FindNode("priceText")->Get<TextAdapter>()->GetText();
    };
    EXPECT_EQ(priceOfFirst(), "1,234 تومان");
    stage.market.prices.emplace("a", Money(Decimal(299, 2), "USD"));
    stage.OpenMainMenu();
    stage.Open();
    EXPECT_EQ(priceOfFirst(), "$2.99 ");
}

// A phone without a network does not know the prices.
TEST(EndlessTreasureTest, PackagesWithoutAPriceKeepTheirPlaceButAreNotForSale) {
    std::string chain(TreasureChain);
    chain.replace(chain.find(R"("sku": "b")"), 10, R"("sku": "x")");
    MemoryStore store;
    TreasureStage stage(store, Treasure(chain));
    for (const bool isPriceKnown : {false, true}) {
        if (isPriceKnown) stage.market.prices.emplace("x", Money(Decimal(299, 2), "USD"));
        stage.OpenMainMenu();
        stage.Open();
        EXPECT_THAT(stage.Coins(), ElementsAre("10", "200", "3000", "10"));
        EXPECT_EQ(stage.Cards().at(1)->GetNode().FindNode("purchaseButton")->IsActive(), isPriceKnown);
    }
}

TEST(EndlessTreasureTest, NothingIsSoldAfterTheEnd) {
    MemoryStore store;
    TreasureStage stage(store);
    stage.Open();
    stage.clock.Pass(std::chrono::days(30));
    stage.Run(1.5f);
    stage.TapCard(0);
    EXPECT_THAT(stage.market.bought, IsEmpty());
}

TEST(EndlessTreasureTest, InterruptedPurchaseCanBeFinishedAfterTheEnd) {
    MemoryStore store;
    {
        TreasureStage stage(store);
        stage.Open();
        stage.TapCard(0);
    }
    {
        // Each case gets its own copy of the store, taken after the tap on "a" and before any
        // payment. The key is built from the event's id 8 and repetition r1, as Treasure writes
        // them.
        MemoryStore replaced = store;
        replaced.SetString("EndlessTreasure_8_r1_EndlessTreasure_InPayment", "no longer sold");
        const TreasureStage stage(replaced, Treasure(), Stage::Show::Nothing, Finished);
        EXPECT_FALSE(Running<EndlessTreasureEventController>())
            << "event is over if the interrupted package is no longer sold";
    }
    for (const bool isPaid : {false, true}) {
        MemoryStore unanswered = store;
        TreasureStage stage(unanswered, Treasure(), Stage::Show::Nothing, Finished);
        const int owned = stage.Owned();
        stage.Open();
        for (const std::size_t card : {1, 0}) stage.TapCard(card);
        EXPECT_EQ(stage.Bubbles(), 0) << "no bubble promises to sell the other packages later";
        if (isPaid) {
            stage.market.Pay("a");
            stage.TakeRewards();
            stage.Run(2);
            // The next package is now in front, but the event is over, so this tap must not add
            // "b" to market.bought.
            stage.TapCard(0);
        } else {
            stage.market.Refuse("a");
        }
        EXPECT_THAT(stage.market.bought, ElementsAre("a"));
        EXPECT_EQ(stage.Owned(), owned + (isPaid ? 10 : 0));
        stage.OpenMainMenu();
        EXPECT_FALSE(Running<EndlessTreasureEventController>());
    }
}

TEST(EndlessTreasureTest, EventStaysActiveAfterThePlayersFirstPurchase) {
    MemoryStore store;
    for (int starts = 0; starts < 2; ++starts) {
        TreasureStage stage(store);
        ASSERT_TRUE(Running<EndlessTreasureEventController>());
        // Buying "a" makes InternalCanJoin false at the second start. The event must run there all
        // the same, with "b" as the next step.
        EXPECT_EQ(Running<EndlessTreasureEventController>()->Data().InternalCanJoin(), starts == 0);
        stage.Open();
        stage.TapCard(0);
        stage.market.Pay(starts == 0 ? "a" : "b");
    }
}

TEST(EndlessTreasureTest, InvalidDataIsRejected) {
    for (const auto& [event, error] :
         {std::pair(Treasure(""), "field 'packages' has no packages"),
          {Treasure(TreasureChain, 1), "'shownPackageCount' is 1 instead of"},
          {Treasure(TreasureChain, 2'000'000'000), "'shownPackageCount' is 2000000000 instead of"}}) {
        MemoryStore store;
        // The event is read while the stage is built, so the error has to be expected before that.
        ExpectError(error);
        TreasureStage stage(store, event);
        EXPECT_FALSE(Running<EndlessTreasureEventController>());
    }
}

TEST(EndlessTreasureTest, SendsAnalyticsEvents) {
    MemoryStore store;
    std::vector<std::string> heard;
    for (int starts = 0; starts < 2; ++starts) {
        // The provider is registered before the stage so that it hears the activation. Both starts
        // write into the same list, which shows that activation and first opening are reported
        // once and purchases by step.
        AnalyticsManager::RegisterAnalyticsProvider(std::make_unique<HeardFacts>(heard, "EndlessTreasure"));
        TreasureStage stage(store);
        AnalyticsManager::SetInitialized({stage.shop, [] { return true; }});
        stage.Open();
        DevOptions::Run("Endless Treasure", "Buy Current Step");
        EXPECT_EQ(stage.Owned(), starts == 0 ? 1010 : 1210);
    }
    EXPECT_THAT(heard,
                ElementsAre("EndlessTreasure:False:EventActivation", "EndlessTreasure:False:PopupOpenFirstTime",
                            "EndlessTreasure:False:PackagePurchased:0", "EndlessTreasure:False:PackagePurchased:1"));
    TreasureStage stage(store);
    RecordedLog log;
    DevOptions::Run("Endless Treasure", "Buy Current Step");
    EXPECT_THAT(log.Take(), AllOf(Contains(HasSubstr("EndlessTreasureLiveOpsLogTag")),
                                  Contains(HasSubstr("The Popup needs to be opened first!"))));
}

TEST(EndlessTreasurePictures, SavesPictures) {
    MemoryStore store;
    TreasureStage stage(store, AsServed("EndlessTreasure"), Stage::Show::Pictures);
    for (const char* language : {"en", "fa"}) {
        stage.localization.SetCurrentLanguageCode(language);
        stage.OpenMainMenu();
        stage.Open();
        stage.SavePicture(fmt::format("endless-treasure-{}", language));
        // Persian runs from right to left, so the next package is the rightmost of three cards,
        // and 2 - next is the locked one at the far end. The Persian round goes on from the first
        // package, which the English round took without the store.
        const std::size_t next = language == std::string_view("fa") ? 2 : 0;
        stage.TapCard(next);
        stage.Run(10);
        EXPECT_EQ(stage.market.bought.size(), next > 0) << "only the second package is bought in the store";
        stage.TapCard(2 - next);
        stage.SavePicture(fmt::format("endless-treasure-next-{}", language));
    }
}

}  // namespace
