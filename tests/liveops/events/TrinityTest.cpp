/*
 * Runs the trinity event, three packages for sale and a last gift that they unlock, against a
 * simulated store, server and map. A TrinityStage starts the game with the event; tests tap the
 * cards of the popup, let the market pay or refuse, and take the rewards. Coins, the state of the
 * garden and the list of played stories then tell which steps were given. Payments arrive when a
 * test says so, which allows a restart, a reload or the end of the event between order and
 * payment.
 */
#include <fmt/format.h>
#include <functional>
#include <gmock/gmock.h>
#include <set>

#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "economy/MapItemValues.h"
#include "kit/Text.h"
#include "liveops/events/trinity/Popup_Trinity.h"
#include "liveops/events/trinity/TrinityEventController.h"
#include "tests/support/DyingStore.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/analytics/HeardFacts.h"
#include "tests/support/liveops/AsServed.h"
#include "tests/support/liveops/LiveOpsStage.h"
#include "ui/rewards/RewardScenarioPlayer.h"
#include "ui/tutorial/TutorialManager.h"

namespace {

using namespace Trinity;
using enum EventLifeTimeStage;
using testing::ElementsAre;
using testing::IsEmpty;

// The stage sets the state of this tutorial to 1 at each start. The test that saves pictures sets
// it back to 0 to see the tutorial.
constexpr int Tutorial = 170;

// A map on which stories end at once.
struct ShortStories : MapScenarios {
    bool IsInMap() const override { return true; }
    void PlayScenario(const ResourceScenarioConfig& scenario, Delegate<> onFinish, bool) override {
        // Keeps what follows the last slash: liveops/silver becomes silver. Without a slash rfind
        // gives npos, and npos + 1 is 0, so the whole path is kept.
        played.push_back(scenario.resourcePath.substr(scenario.resourcePath.rfind('/') + 1));
        // The callback is emptied before it runs, so a story that it starts itself does not call
        // it again.
        if (meanwhile) std::exchange(meanwhile, {})();
        onFinish();
    }
    std::vector<std::string> played;
    std::function<void()> meanwhile;  // called during the next story
};

// Each step brings a different number of coins, so that their sum tells what was given.
std::string Keys(std::string_view garden =
                     R"(, "mapItemRewardConfigs": [{"mapId": "town", "mapItemId": 27, "targetStateIndex": 2}])",
                 std::string_view silver = R"({"stepScenario": {"resourcePath": "liveops/silver"},
            "stepPackage": {"sku": "silver", "rewards": [{"reward": "CoinReward", "count": 200}]}},)") {
    // The coins are 10, 200, 3000 and 40000, one decimal place for each step: 210 means the first
    // two, 43210 all four, and a step given twice would show as 20 or 400. The gold package has no
    // story, and the last step has no sku because it is a gift. Doubled braces are literal ones
    // for fmt, and the two single pairs take silver and garden, which tests empty to get invalid
    // events.
    return fmt::format(R"({{
        "id": "8", "eventRepetitionUuId": "r1", "startTime": 1742400000, "endTime": 1743000000,
        "clientEventType": "Zoror3.LiveOps.Trinity.Data.TrinityEventMetaData",
        "eventRootType": "Zoror3.LiveOps.Trinity.Game.TrinityEventRoot",
        "introScenario": {{"resourcePath": "liveops/intro"}},
        "shouldActivateForNotConvertedUsers": true,
        "convertedUserSteps": [], "notConvertedUserSteps": [
          {{"stepScenario": {{"resourcePath": "liveops/bronze"}},
            "stepPackage": {{"sku": "bronze", "rewards": [{{"reward": "CoinReward", "count": 10}}]}}}}, {}
          {{"stepPackage": {{"sku": "gold", "rewards": [{{"reward": "CoinReward", "count": 3000}}]}}}},
          {{"stepScenario": {{"resourcePath": "liveops/garden"}}, "stepPackage": {{"rewards": [
            {{"reward": "CoinReward", "count": 40000}}, {{"reward": "MapItemStateReward", "count": 1{}}}]}}}}]}})",
                       silver, garden);
}

// A start of the game while the server lists this event.
struct TrinityStage : LiveOpsStage {
    // Stories, tutorial and prices come before the answer, because opening the menu may at once
    // start the event, play its intro and open its popup.
    explicit TrinityStage(KeyValueStore& owned, const std::string& event = Keys(), Show show = Show::Nothing)
        : LiveOpsStage(owned, show) {
        ServiceLocator::Register(stories);
        manager->GetNode().AddChild("tutorials").AddScript<TutorialManager>().SetTutorialState(Tutorial, 1);
        // Both sets are needed: the plain names belong to Keys(), the others to the event as the
        // server sends it.
        for (const char* sku : {"bronze", "silver", "gold", "trinity_bronze", "trinity_silver", "trinity_gold"})
            market.prices.emplace(sku, Money(Decimal(499, 2), "USD"));
        Answer(Activated, event);
        OpenMainMenu();
        Run(1);
    }
    bool IsOpen() { return bool(manager->GetPopup<Popup_Trinity>()); }
    // The popup opens by itself at the first start, and then there is nothing to tap. The wait is
    // needed in both cases before cards are used.
    void Open() {
        if (!IsOpen()) LiveOpsStage::Tap("trinityButton");
        Run(1.5f);
    }
    Node& Card(int step) { return Scenes::FindNode("packages")->ChildAt(step); }
    // The cards share the names of their nodes, while Tap looks a node up by name. The part is
    // therefore renamed for the tap and gets its name back afterwards, or the next FindNode on
    // this card would miss it.
    void TapCard(int step, std::string_view part = "purchaseButton") {
        Node& button = *Card(step).FindNode(part);
        button.SetName("tapped");
        LiveOpsStage::Tap("tapped");
        button.SetName(part);
    }
    // The tap places the order and Pay answers it. Tests that need something to happen in between
    // call the two themselves.
    void Buy(int step, std::string_view sku) {
        TapCard(step);
        market.Pay(sku);
        TakeAll();
    }
    // Takes all rewards. After the third package the last gift comes by itself.
    void TakeAll() {
        // Runs at least once, so a popup with rewards must be on its way already. The four seconds
        // leave time for the next one to appear, as the last gift does after gold.
        do {
            TakeRewards();
            Run(4);
        } while (manager->GetPopup<Popup_ClaimReward>());
    }
    // Tells for each of the four cards whether its purchase button is active. A card that has been
    // bought keeps its button, so after the first purchase the first two are true.
    std::vector<bool> HasButton() {
        std::vector<bool> has;
        for (int step = 0; step < 4; ++step) has.push_back(bool(Card(step).FindNode("purchaseButton")->IsActive()));
        return has;
    }
    // The popup with the gift may have opened by itself, in which case a tap on the last card is
    // not needed.
    void OpenForLastGift() {
        Open();
        if (!manager->GetPopup<Popup_ClaimReward>()) TapCard(3);
        TakeAll();
    }
    int Owned() { return (*player)->profiler.CoinCount(); }
    // -1 means that no state was ever stored, which differs from a stored 0. The last gift sets 2.
    static int Garden() { return MapItemValues::State("town", 27).Get(-1); }

    ShortStories stories;
};

TEST(TrinityTest, PurchaseCountsForTheGameRestoredDuringThePayment) {
    // Ben counts as a paying player after his purchase, and Keys() has no steps for those. The
    // part from the opening bracket of the other list up to the last brace of the event is copied
    // over the empty list, so that BoughtSteps can be read for him after the restart.
    std::string event = Keys();  // with the same steps for those who have paid before
    const std::size_t steps = event.find('[', event.find("notConvertedUserSteps"));
    event.replace(event.find("[]"), 2, event.substr(steps, event.size() - 1 - steps));
    // Packages of Ben before and after the payment. With none before, bronze makes one. With two
    // before, bronze is among them already, so the late payment must neither add a third nor set
    // him back to one.
    for (const auto& [before, after] : {std::pair(0, 1), {2, 2}}) {
        MemoryStore store;
        store.SetString("8_r1_Player", "Ben");
        store.SetInt("Trinity_8_r1_Trinity_Last_Purchasable_Package_Index", before);
        store.SetString("globalUserId", "Anna");
        {
            TrinityStage stage(store, event);
            stage.TapCard(0);
            // Anna places the order, but Ben's game is restored before the payment arrives. The
            // purchase has to count for him and leave Anna with nothing.
            stage.userProfile.SetGlobalUserID("Ben");
            stage.market.Pay("bronze");
        }
        for (const auto& [player, keys] : {std::pair("Ben", after), {"Anna", 0}}) {
            store.SetString("globalUserId", player);
            const TrinityStage stage(store, event);
            EXPECT_EQ(Running<TrinityEventController>()->BoughtSteps(), keys)
                << player << ", packages of Ben before the payment: " << before;
        }
    }
}

TEST(TrinityTest, PackagesPlayTheirStoriesAndUnlockTheLastGift) {
    MemoryStore store;
    // Lives longer than both stages, so facts that a restart sends again would show up in the
    // final comparison.
    std::vector<std::string> heard;
    AnalyticsManager::RegisterAnalyticsProvider(std::make_unique<HeardFacts>(heard, "TrinityEvent"));
    {
        TrinityStage stage(store);
        // Comes after the stage has already started the event and opened its popup. The facts from
        // that time are still expected in the list.
        AnalyticsManager::SetInitialized({stage.shop, [] { return true; }});
        ASSERT_TRUE(stage.IsOpen());
        EXPECT_THAT(stage.HasButton(), ElementsAre(true, false, false, false));
        // Neither locked card may place an order. Each shows a hint instead, and only the hint of
        // the last tap stays visible.
        stage.TapCard(1, "purchaseCondition");
        stage.TapCard(3, "finalStepLocksParent");
        EXPECT_THAT(stage.market.bought, IsEmpty());
        EXPECT_TRUE(stage.Card(3).FindNode("cantBuyBubble")->IsActive());
        EXPECT_FALSE(stage.Card(1).FindNode("cantBuyBubble")->IsActive())
            << "hint on a locked package is hidden by the next tap";

        const int owned = stage.Owned();
        stage.Buy(0, "bronze");
        EXPECT_THAT(stage.HasButton(), ElementsAre(true, true, false, false));
        // A second tap on a package that is already bought must not order it again, which the list
        // of the market shows below.
        stage.TapCard(0);
        stage.Buy(1, "silver");
        EXPECT_THAT(stage.market.bought, ElementsAre("bronze", "silver"));
        EXPECT_EQ(stage.Owned(), owned + 210);
        EXPECT_EQ(stage.Garden(), -1);
        // Gold has no story, and its payment unlocks the gift, which TakeAll receives in the same
        // go: 10 + 200 + 3000 + 40000 = 43210.
        stage.Buy(2, "gold");
        EXPECT_FALSE(stage.IsOpen());
        EXPECT_EQ(stage.Owned(), owned + 43210);
        EXPECT_EQ(stage.Garden(), 2);
        EXPECT_THAT(stage.stories.played, ElementsAre("intro", "bronze", "silver", "garden"));
    }
    TrinityStage stage(store);
    EXPECT_FALSE(stage.IsOpen()) << "popup opens by itself only once";
    stage.Open();
    for (int step = 0; step < 4; ++step) stage.TapCard(step);
    EXPECT_THAT(stage.market.bought, IsEmpty());
    EXPECT_THAT(stage.stories.played, IsEmpty());
    // The group and the state of the garden are those from the beginning. They stay the same in
    // later facts, although the player has paid in the meantime. The gift is reported like a
    // package, as number 3.
    const std::string keys = "TrinityEvent:IsConverted_False:", state = ":InitialMapItemIndex_-1";
    EXPECT_THAT(heard, ElementsAre(keys + "EventActivation" + state, keys + "PopupOpenFirstTime",
                                   keys + "PackagePurchased:0" + state, keys + "PackagePurchased:1" + state,
                                   keys + "PackagePurchased:2" + state, keys + "PackagePurchased:3" + state));
}

// The game may be killed at any write. What was paid for must come exactly once, and a player who opens the event again
// gets the rest.
TEST(TrinityTest, PaidPackagesAreKeptWhenTheGameIsKilled) {
    // Collects the sums that a kill can leave. The check at the end proves that the loop stops the
    // game in each of the five stages and does not end too early.
    std::set<int> possible;
    for (int writes = 0; writes < 40; ++writes) {
        DyingStore dying(MemoryStore(), writes);
        {
            TrinityStage stage(dying);
            stage.Open();
            stage.Buy(0, "bronze");
            stage.Buy(1, "silver");
            stage.Buy(2, "gold");
        }
        // Read before the next start, which could already add coins. 1000 is what a new player
        // owns.
        const int gained = dying.disk.GetInt("CoinCount", 1000) - 1000;
        possible.insert(gained);
        TrinityStage stage(dying.disk);
        const int steps = Running<TrinityEventController>()->BoughtSteps();
        // Coins and number of steps must agree on the disk: after two steps exactly 10 + 200 have
        // been added. A difference would mean a package paid but not given, or given twice.
        EXPECT_EQ(gained, std::vector({0, 10, 210, 3210, 43210}).at(steps)) << "game killed at write " << writes;
        EXPECT_EQ(stage.Garden(), steps == 4 ? 2 : -1);
        if (steps == 3) stage.OpenForLastGift();
        // With three or four steps the player ends with everything, 1000 + 43210 coins, and there
        // is no further package to look at.
        if (steps >= 3) {
            EXPECT_EQ(stage.Owned(), 44210);
            continue;
        }
        stage.Open();
        EXPECT_TRUE(stage.Card(steps).FindNode("purchaseButton")->IsActive()) << "game killed at write " << writes;
    }
    EXPECT_THAT(possible, ElementsAre(0, 10, 210, 3210, 43210));
}

TEST(TrinityTest, UnlockedLastGiftCanBeTakenAfterTheEnd) {
    // Two packages leave the gift locked, so the event may go after its end. Three unlock it, and
    // the event has to stay until it is taken.
    for (const int paid : {2, 3}) {
        MemoryStore store;
        {
            TrinityStage stage(store);
            stage.Buy(0, "bronze");
            stage.Buy(1, "silver");
            if (paid == 3) {
                // Gold is paid, but the game stops before the rewards are taken, so the gift is
                // still waiting at the next start.
                stage.TapCard(2);
                stage.market.Pay("gold");
            }
        }
        TrinityStage stage(store);
        stage.clock.Pass(std::chrono::days(30));
        stage.Answer(Finished, Keys());
        stage.OpenMainMenu();
        ASSERT_EQ(bool(Running<TrinityEventController>()), paid == 3);
        if (paid == 2) continue;
        stage.OpenForLastGift();
        EXPECT_EQ(stage.Garden(), 2);
        stage.OpenMainMenu();
        EXPECT_FALSE(Running<TrinityEventController>());
    }
}

TEST(TrinityTest, LastGiftIsKeptAfterAnAnswerWithoutSteps) {
    MemoryStore store;
    // Stores three bought packages with their stories played, without playing through the
    // purchases.
    for (const char* count : {"Trinity_Last_Purchasable_Package_Index", "Trinity_Last_Scenario_Played_Step_Index"})
        store.SetInt(fmt::format("Trinity_8_r1_{}", count), 3);
    TrinityStage stage(store);
    ExpectError("has 0 steps instead of 4");
    stage.Answer(Finished, Replaced(Keys(), "notConvertedUserSteps", "other"));
    stage.OpenMainMenu();
    // The broken answer must not count as a finished event. A claim sent now would cost the player
    // the gift.
    EXPECT_THAT(stage.server.heard, IsEmpty());
}

TEST(TrinityTest, NothingCanBeBoughtWhileThePopupClosesForAStory) {
    MemoryStore store;
    TrinityStage stage(store);
    stage.TapCard(0);
    stage.market.Pay("bronze");
    const Control& closeButton = *Scenes::FindNode("closeButton")->Get<Control>();
    // The popup closes for the story at a moment that a fixed wait could miss, so the loop looks
    // every 0.1 seconds until the close button stops reacting, for at most 20 seconds.
    for (int steps = 0; steps < 200 && closeButton.IsInteractable(); ++steps) stage.Run(0.1f);
    stage.TapCard(1, "purchaseCondition");
    EXPECT_THAT(stage.market.bought, ElementsAre("bronze"));
}

TEST(TrinityTest, EventStaysWhileAPaymentIsRunning) {
    // The order for gold is open when the event ends. The event must wait for the answer: a
    // payment unlocks the gift and keeps it, a refusal lets it go at the next visit to the menu.
    for (const bool isPaid : {true, false}) {
        MemoryStore store;
        TrinityStage stage(store);
        stage.Buy(0, "bronze");
        stage.Buy(1, "silver");
        stage.TapCard(2);
        stage.Tap("closeButton");
        stage.Run(1);
        stage.clock.Pass(std::chrono::days(30));
        stage.Answer(Finished, Keys());
        stage.OpenMainMenu();
        if (isPaid)
            stage.market.Pay("gold");
        else
            stage.market.Refuse("gold");
        stage.OpenMainMenu();
        ASSERT_EQ(bool(Running<TrinityEventController>()), isPaid);
        if (!isPaid) continue;
        stage.OpenForLastGift();
        EXPECT_EQ(stage.Garden(), 2);
    }
}

TEST(TrinityTest, InterruptedPaymentCanBeResumedAfterTheEnd) {
    MemoryStore store;
    {
        TrinityStage stage(store);
        stage.Buy(0, "bronze");
        // Ordered but never answered: the game ends while the payment is open.
        stage.TapCard(1);
    }
    for (const bool isPaid : {true, false}) {
        // Each outcome begins with its own copy, so the paid run does not change what the refused
        // one finds.
        MemoryStore unanswered = store;
        TrinityStage stage(unanswered);
        stage.clock.Pass(std::chrono::days(30));
        stage.Answer(Finished, Keys());
        stage.OpenMainMenu();
        const int owned = stage.Owned();
        stage.Open();
        if (isPaid) {
            stage.Buy(1, "silver");
            EXPECT_THAT(stage.stories.played, ElementsAre("silver"));
        } else {
            stage.TapCard(1);
            stage.market.Refuse("silver");
            stage.manager->ClosePopup(false);
            stage.Run(1);
            // After the refusal the package is no longer for sale, as the event is over. The
            // second tap must not add another order.
            stage.TapCard(1);
            EXPECT_THAT(stage.market.bought, ElementsAre("silver"));
        }
        EXPECT_EQ(stage.Owned(), owned + (isPaid ? 200 : 0));
        stage.OpenMainMenu();
        EXPECT_FALSE(Running<TrinityEventController>());
    }
}

TEST(TrinityTest, LatePaymentPlaysItsStoryAfterTheEventWasReloaded) {
    MemoryStore store;
    TrinityStage stage(store);
    stage.TapCard(0);
    stage.Tap("closeButton");
    stage.Run(1);
    // A different end time makes the answer differ from the running event, so the event is loaded
    // again while the order for bronze is still open.
    stage.Answer(Activated, Replaced(Keys(), "1743000000", "1743000001"));
    stage.OpenMainMenu();
    stage.Open();
    stage.market.Pay("bronze");
    stage.TakeAll();
    EXPECT_THAT(stage.stories.played, ElementsAre("intro", "bronze"));
}

TEST(TrinityTest, PaymentDuringThePreviewPlaysOnlyItsOwnStory) {
    MemoryStore store;
    TrinityStage stage(store, AsServed("Trinity"));
    stage.TapCard(0);
    // The payment arrives in the middle of the preview, before the preview reports its end. The
    // story of bronze has to wait its turn, and neither of the two may play twice.
    stage.stories.meanwhile = [&stage] { stage.market.Pay("trinity_bronze"); };
    stage.TapCard(3, "MapItemStateReward");
    stage.Run(2);
    stage.TakeAll();
    EXPECT_THAT(stage.stories.played, ElementsAre("intro", "preview", "bronze"));
    EXPECT_THAT(stage.HasButton(), ElementsAre(true, true, false, false));
}

TEST(TrinityTest, NextEventRunsWhileAnUnclaimedLastGiftWaits) {
    MemoryStore store;
    for (const char* count : {"Last_Purchasable_Package_Index", "Last_Scenario_Played_Step_Index"})
        store.SetInt(fmt::format("Trinity_8_r1_Trinity_{}", count), 3);
    TrinityStage stage(store);
    // 30 days lead past the end of r1 at 1743000000 but not as far as 1753000000, the end of r2.
    // The old event stays for its gift, and the purchase below must count for the new one.
    stage.clock.Pass(std::chrono::days(30));
    stage.server.Say(Finished, Keys());
    stage.Answer(Activated, Replaced(Replaced(Keys(), "r1", "r2"), "1743000000", "1753000000"));
    stage.OpenMainMenu();
    stage.Run(1);
    stage.Buy(0, "bronze");
    EXPECT_THAT(stage.HasButton(), ElementsAre(true, true, false, false));
}

TEST(TrinityTest, NothingIsForSaleAfterTheEnd) {
    MemoryStore store;
    // Both passes use one store: the popup opens by itself at the first start and stays closed at
    // the second. The server does not report the end here, so the clock alone has to stop the
    // sale.
    for (const bool isOpen : {true, false}) {
        TrinityStage stage(store);
        ASSERT_EQ(stage.IsOpen(), isOpen);
        stage.clock.Pass(std::chrono::days(30));
        stage.Run(1.5f);
        if (isOpen)
            stage.TapCard(0);
        else
            EXPECT_FALSE(Scenes::FindNode("trinityButton"));
        stage.Run(1);
        EXPECT_EQ(stage.IsOpen(), isOpen);
        EXPECT_THAT(stage.market.bought, IsEmpty());
    }
}

TEST(TrinityTest, ShowsDefaultPricesUntilTheStoreHasPrices) {
    MemoryStore store;
    std::string event = Keys();
    const std::string_view known = R"("sku": "bronze")";
    // The new sku is unknown to the market, so the prices in the event are shown. The text shows a
    // tenth of the value without the remainder: 12345 becomes 1,234 and 20000 becomes 2,000.
    event.replace(event.find(known), known.size(), R"("sku": "new",
        "defaultPrice": {"localizedInts": [{"languageCode": "en", "value": 12345}]},
        "beforeDiscountPrice": {"localizedInts": [{"languageCode": "en", "value": 20000}]})");
    TrinityStage stage(store, event);
    const auto shown = [&](std::string_view name) {
        return stage.Card(0).FindNode(name)->Get<TextAdapter>()->GetText();
    };
    EXPECT_EQ(shown("priceText"), "1,234 تومان");
    EXPECT_EQ(shown("previousPriceText"), "2,000 تومان");
    // Once the market knows the sku, its own price replaces the default, and the previous price
    // disappears with it.
    stage.market.prices.emplace("new", Money(Decimal(299, 2), "USD"));
    stage.OpenMainMenu();
    stage.Open();
    EXPECT_EQ(shown("priceText"), "$2.99 ");
    EXPECT_FALSE(stage.Card(0).FindNode("previousPriceContainer")->IsActive());
}

TEST(TrinityTest, OnlyTheNextPackageIsHiddenWithoutAPrice) {
    MemoryStore store;
    for (const char* count : {"Last_Purchasable_Package_Index", "Last_Scenario_Played_Step_Index"})
        store.SetInt(fmt::format("Trinity_8_r1_Trinity_{}", count), 1);
    TrinityStage stage(store, Replaced(Keys(), R"("sku": ")", R"("sku": "unknown )"));
    std::vector<bool> isShown;
    for (int step = 0; step < 4; ++step) isShown.push_back(stage.Card(step).IsActive());
    // One package is bought, so the second card is next and cannot be sold without a price. The
    // bought card and the later ones stay visible.
    EXPECT_THAT(isShown, ElementsAre(true, false, true, true));
}

TEST(TrinityTest, PlayersWithARestoredGardenCannotJoin) {
    MemoryStore store;
    TrinityStage stage(store);
    const TrinityEventMetaData& data = Running<TrinityEventController>()->Data();
    EXPECT_TRUE(data.InternalCanJoin());
    // The gift would set state 2. A lower state leaves something to restore, so 1 still allows
    // joining.
    MapItemValues::State("town", 27).Set(1);
    EXPECT_TRUE(data.InternalCanJoin());
    MapItemValues::State("town", 27).Set(2);
    EXPECT_FALSE(data.InternalCanJoin());
    MapItemValues::State("town", 27).Set(0);
    stage.Buy(0, "bronze");
    // The list for converted users is empty in Keys(), so a player who has just paid could not
    // join anew. The running event has to keep the four steps it began with.
    EXPECT_FALSE(data.InternalCanJoin()) << "event is not offered to players who have paid before";
    EXPECT_EQ(Running<TrinityEventController>()->Steps().size(), 4)
        << "player keeps his packages after the first purchase";
}

TEST(TrinityTest, EventWithInvalidStepsIsNotStarted) {
    // A gift without a map item, three steps instead of four, and a story whose path leaves its
    // folder. The replacement is as long as the seven letters it covers, so the rest of the path
    // stays as it was.
    for (const auto& [event, error] :
         {std::pair(Keys(""), "restores nothing"),
          {Keys("", ""), "steps instead of 4"},
          {std::string(Keys()).replace(Keys().find("liveops/bronze"), 7, "../secr"), "does not lie in"}}) {
        MemoryStore store;
        ExpectError(error);
        TrinityStage stage(store, event);
        EXPECT_FALSE(Running<TrinityEventController>());
    }
}

TEST(TrinityTest, DevOptionsPlayAnyStory) {
    MemoryStore store;
    TrinityStage stage(store);
    stage.stories.played.clear();
    DevOptions::Run("Trinity", "Preview Intro Scenario");
    // Steps count from 0: 1 is silver, 2 is gold without a story, and 4 and -1 lie outside the
    // list and must be ignored. The two calls for step 1 differ in their second argument and may
    // add silver only once.
    for (const char* step : {"1", "2", "4", "-1"}) DevOptions::Run("Trinity", "Force Play Step Scenario", {step, "0"});
    DevOptions::Run("Trinity", "Force Play Step Scenario", {"1", "1"});
    EXPECT_THAT(stage.stories.played, ElementsAre("intro", "silver"));
}

TEST(TrinityPictures, SavesPictures) {
    for (const char* language : {"en", "fa"}) {
        MemoryStore store;
        TrinityStage stage(store, AsServed("Trinity"), Stage::Show::Pictures);
        const auto save = [&](std::string_view name) {
            stage.SavePicture(fmt::format("trinity-{}-{}", name, language));
        };
        stage.localization.SetCurrentLanguageCode(language);
        // The popup was already opened by the constructor, before the language was set. It is
        // closed, and the menu is opened again for the first picture.
        stage.Tap("closeButton");
        stage.OpenMainMenu();
        save("menu");
        ServiceLocator::Find<TutorialManager>().SetTutorialState(Tutorial, 0);
        // The tutorial is recorded in two places, its state and this flag of the event. Both are
        // cleared so that it can appear once more.
        PersistentBool("Trinity_Trinity_r1_Is_Tutorial_Showed").Set(false);
        stage.Open();
        stage.Run(3);
        save("tutorial");
        EXPECT_TRUE(ServiceLocator::Find<TutorialManager>().IsTutorialShowed(Tutorial));
        stage.Tap("wall");
        stage.Run(2);
        stage.TapCard(3, "finalStepLocksParent");
        stage.Run(1);
        save("first");
        stage.stories.played.clear();
        stage.TapCard(3, "MapItemStateReward");
        stage.Run(4);
        EXPECT_THAT(stage.stories.played, ElementsAre("preview"));
        stage.TapCard(0);
        stage.market.Pay("trinity_bronze");
        // Short enough to catch the popup soon after the payment, before the rewards are taken.
        stage.Run(0.7f);
        save("bought");
        stage.TakeAll();
        save("second");
        // Skips the remaining purchases by writing the progress directly. The menu and the popup
        // are opened again to show it.
        for (const char* value : {"Last_Purchasable_Package_Index", "Last_Scenario_Played_Step_Index"})
            store.SetInt(fmt::format("Trinity_Trinity_r1_Trinity_{}", value), 3);
        stage.OpenMainMenu();
        stage.Open();
        save("last");
        stage.TapCard(3);
        stage.TakeAll();
        stage.Open();
        save("all");
    }
}

}  // namespace
