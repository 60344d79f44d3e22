#include <fmt/format.h>
#include <gmock/gmock.h>

#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "kit/Text.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/journeyoffer/JourneyOfferEventController.h"
#include "liveops/events/journeyoffer/Popup_JourneyOffer.h"
#include "tests/support/DyingStore.h"
#include "tests/support/RecordedLog.h"
#include "tests/support/analytics/HeardFacts.h"
#include "tests/support/liveops/AsServed.h"
#include "tests/support/liveops/LiveOpsStage.h"
#include "ui/rewards/Popup_ClaimReward.h"

namespace {

using namespace JourneyOffer;
using enum EventLifeTimeStage;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

const std::string Offer = R"({
    "id": "7", "eventRepetitionUuId": "r1", "startTime": 1742400000, "endTime": 1743000000, "configVersion": 1,
    "clientEventType": "Zoror3.LiveOps.JourneyOffer.Data.JourneyOfferEventMetaData",
    "eventRootType": "Zoror3.LiveOps.JourneyOffer.Game.JourneyOfferEventRoot",
    "journeyOfferNotConvertedSku": {"sku": "journey"}, "shownCountPerDay": 1, "heartRefill": true,
    "journeyOfferRewardBundleNotConvertedSteps": [
        {"rewardBundle": {"count": 100}, "winCount": 1}, {"rewardBundle": {"count": 200}, "winCount": 3}]})";

struct JourneyOfferStage : LiveOpsStage {
    // A start of the game while the server lists the offer.
    explicit JourneyOfferStage(KeyValueStore& owned, EventLifeTimeStage stage) : LiveOpsStage(owned) {
        Answer(stage, Offer);
        OpenMainMenu();
    }
    bool IsOfferShown() { return bool(manager->GetPopup<Popup_JourneyOffer>()); }
    bool IsOfferRunning() { return bool(liveOps.Find<JourneyOfferEventController>()); }
    int Coins() { return (*player)->profiler.CoinCount(); }
    void Tap(std::string_view name) {
        LiveOpsStage::Tap(name);
        Run(0.5f);
    }
};

TEST(JourneyOfferTest, OfferGrowsWithWinsAndEndsAfterThePurchase) {
    MemoryStore store;
    JourneyOfferStage stage(store, Activated);
    ASSERT_TRUE(stage.IsOfferShown()) << "offer opens by itself once a day";
    stage.Tap("purchaseButton");
    EXPECT_THAT(stage.market.bought, IsEmpty()) << "offer is not sold before the first step is won";
    stage.Tap("closeButton");

    for (int wins = 0; wins < 3; ++wins) stage.Win();
    stage.OpenMainMenu();
    EXPECT_FALSE(stage.IsOfferShown());
    EXPECT_TRUE(Scenes::FindNode("news")->IsActive());
    const int coins = stage.Coins();
    (*stage.player)->profiler.SetLifeCount(2);
    stage.Tap("journeyOfferButton");
    EXPECT_FALSE(Scenes::FindNode("news")->IsActive());
    for (int taps = 0; taps < 2; ++taps) stage.Tap("purchaseButton");
    EXPECT_THAT(stage.market.bought, ElementsAre("journey"));
    EXPECT_EQ(stage.Coins(), coins);
    EXPECT_EQ(Running<JourneyOfferEventController>()->Package().page, "JourneyOffer")
        << "purchase is reported for the offer, whichever shop was open last";
    for (int answers = 0; answers < 2; ++answers) stage.market.Pay("journey");
    EXPECT_EQ(stage.Coins(), coins + 300);
    EXPECT_EQ((*stage.player)->profiler.LifeCount(), 5) << "purchase refills the lives";
    stage.Run(0.5f);
    EXPECT_TRUE(stage.IsOfferRunning()) << "offer keeps running while its rewards are shown";
    EXPECT_THAT(stage.server.heard, IsEmpty());

    stage.TakeRewards();
    EXPECT_FALSE(stage.IsOfferRunning());
    EXPECT_FALSE(Scenes::FindNode("journeyOfferButton"));
    EXPECT_THAT(stage.server.heard, ElementsAre("claimed 7_r1"));
}

TEST(JourneyOfferTest, TellsWhatThePlayerWouldGetNow) {
    MemoryStore store;
    JourneyOfferStage stage(store, Activated);
    stage.Win();
    for (const char* button : {"closeButton", "journeyOfferButton"}) stage.Tap(button);
    EXPECT_THAT(Scenes::FindNode("totalRewardText")->Get<Text>()->GetText(), HasSubstr("100 of 300"));
}

TEST(JourneyOfferTest, ShowsStorePriceAfterTheStoreBecomesReachable) {
    MemoryStore store;
    LiveOpsStage stage(store);
    stage.Answer(Activated, Replaced(Offer, R"("sku": "journey")", R"("sku": "late")"));
    stage.OpenMainMenu();
    stage.Tap("closeButton");
    stage.Run(0.5f);
    stage.market.prices.emplace("late", Money(Decimal(99, 2), "USD"));
    stage.Tap("journeyOfferButton");
    EXPECT_THAT(Scenes::FindNode("totalPriceText")->Get<Text>()->GetText(), HasSubstr("$0.99"));
}

TEST(JourneyOfferTest, RewardsAreShownForAPaymentAfterTheEnd) {
    MemoryStore store;
    JourneyOfferStage stage(store, Activated);
    stage.Win();
    const int coins = stage.Coins();
    for (const char* button : {"closeButton", "journeyOfferButton", "purchaseButton", "closeButton"}) stage.Tap(button);
    stage.Answer(Finished, Offer);
    stage.OpenMainMenu();
    stage.market.Pay("journey");
    EXPECT_EQ(stage.Coins(), coins + 100);
    EXPECT_TRUE(stage.manager->GetPopup<Popup_ClaimReward>());
}

TEST(JourneyOfferTest, InterruptedPurchaseCanBeFinishedAfterTheEnd) {
    MemoryStore store;
    {
        JourneyOfferStage stage(store, Activated);
        stage.Win();
        for (const char* button : {"closeButton", "journeyOfferButton", "purchaseButton"}) stage.Tap(button);
    }
    MemoryStore replaced = store;
    replaced.SetString("JourneyOffer_7_r1_JourneyOffer_InPayment", "no longer sold");
    EXPECT_FALSE(JourneyOfferStage(replaced, Finished).IsOfferRunning())
        << "offer is over if the interrupted package is no longer sold";
    JourneyOfferStage stage(store, Finished);
    const int coins = stage.Coins();
    for (const char* button : {"journeyOfferButton", "purchaseButton"}) stage.Tap(button);
    stage.market.Pay("journey");
    EXPECT_EQ(stage.Coins(), coins + 100);
    stage.TakeRewards();
    EXPECT_FALSE(stage.IsOfferRunning());
}

TEST(JourneyOfferTest, WinsCountUntilThePaymentArrives) {
    MemoryStore store;
    JourneyOfferStage stage(store, Activated);
    stage.Win();
    for (const char* button : {"closeButton", "journeyOfferButton", "purchaseButton", "closeButton"}) stage.Tap(button);
    for (int wins = 0; wins < 2; ++wins) stage.Win();
    const int coins = stage.Coins();
    stage.market.Pay("journey");
    EXPECT_EQ(stage.Coins(), coins + 300);
}

TEST(JourneyOfferTest, ReopenedPopupClosesAfterThePayment) {
    MemoryStore store;
    JourneyOfferStage stage(store, Activated);
    stage.Win();
    for (const char* button : {"closeButton", "journeyOfferButton", "purchaseButton", "closeButton"}) stage.Tap(button);
    stage.Tap("journeyOfferButton");
    stage.market.Pay("journey");
    stage.TakeRewards();
    stage.Run(0.5f);
    EXPECT_FALSE(stage.IsOfferShown());
    EXPECT_FALSE(stage.IsOfferRunning());
}

// The game may be killed at any write. Either the player has the coins and the offer is over, or neither.
TEST(JourneyOfferTest, CoinsAndEndOfTheOfferAreStoredTogether) {
    MemoryStore owned;
    {
        JourneyOfferStage stage(owned, Activated);
        stage.Win();
    }
    const int coins = owned.GetInt("CoinCount", 1000);
    int givenTimes = 0;
    for (int writes = 0; writes < 8; ++writes) {
        DyingStore dying(owned, writes);
        {
            JourneyOfferStage stage(dying, Activated);
            stage.Tap("journeyOfferButton");
            stage.Tap("purchaseButton");
            stage.market.Pay("journey");
        }
        JourneyOfferStage stage(dying.disk, Activated);
        const bool isGiven = stage.Coins() == coins + 100;
        givenTimes += isGiven;
        EXPECT_TRUE(isGiven || stage.Coins() == coins) << "game killed at write " << writes;
        EXPECT_EQ(stage.IsOfferRunning(), !isGiven);
        EXPECT_EQ(stage.server.heard.size(), isGiven);
    }
    EXPECT_GT(givenTimes, 0);
    EXPECT_LT(givenTimes, 8);
}

std::vector<std::string> TextsOf(std::string_view name) {
    std::vector<std::string> texts;
    for (const Ref<TextAdapter>& text : GameManager::Instance()->GetCanvas().GetNode().FindAll<TextAdapter>())
        if (text->GetNode().Name() == name) texts.push_back(text->GetText());
    return texts;
}

// The game may be killed while the win's coins are being counted, or while the piggy bank is open.
TEST(JourneyOfferTest, WinCountsBeforeItsPopupOpens) {
    MemoryStore store;
    JourneyOfferStage stage(store, Activated);
    stage.Events().Propagate(LevelEndedEvent(LevelResult::Win));
    EXPECT_EQ(Running<JourneyOfferEventController>()->Stored().wins.Get(), 1);
}

TEST(JourneyOfferTest, StepsShowTheNumberOfWins) {
    MemoryStore store;
    JourneyOfferStage stage(store, Activated);
    EXPECT_THAT(TextsOf("sliderText"), ElementsAre("0 / 1", "0 / 3"));
    stage.Tap("closeButton");
    for (int wins = 0; wins < 2; ++wins) stage.Win();
    stage.Tap("journeyOfferButton");
    stage.Run(2);
    EXPECT_THAT(TextsOf("sliderText"), ElementsAre("1 / 1", "2 / 3"));
    stage.Tap("levelToWin");
    EXPECT_EQ(TextsOf("bubbleText").size(), 1u);
}

TEST(JourneyOfferTest, SendsAnalyticsEvents) {
    MemoryStore store;
    std::vector<std::string> heard;
    for (int starts = 0; starts < 2; ++starts) {
        AnalyticsManager::RegisterAnalyticsProvider(std::make_unique<HeardFacts>(heard, "JourneyOffer:"));
        JourneyOfferStage stage(store, Activated);
        AnalyticsManager::SetInitialized({stage.shop, [] { return true; }});
        if (starts == 0) stage.Tap("closeButton");
        stage.Win();
        stage.Tap("journeyOfferButton");
        if (starts == 0) continue;
        stage.Tap("purchaseButton");
        stage.market.Pay("journey");
    }
    EXPECT_THAT(heard, ElementsAre("JourneyOffer:IsConverted_False:EventActivation",
                                   "JourneyOffer:IsConverted_False:PopupOpenFirstTime",
                                   "JourneyOffer:IsConverted_False:PopupOpenFirstTime",
                                   "JourneyOffer:IsConverted_False:PopupOpenFirstTime",
                                   "JourneyOffer:IsConverted_False:PackagePurchasedSteps:1"));
}

TEST(JourneyOfferTest, ButtonAppearsWhileTheMenuIsOpen) {
    MemoryStore store;
    LiveOpsStage stage(store);
    stage.OpenMainMenu();
    std::string data = Offer;
    for (const char version : {'1', '2'}) {
        data.replace(data.find("\"configVersion\": ") + 17, 1, 1, version);
        stage.Answer(Activated, data);
        stage.Run(1);
        ASSERT_TRUE(Running<JourneyOfferEventController>());
        EXPECT_TRUE(Scenes::FindNode("journeyOfferButton"))
            << "button is in the open menu after data version " << version << " arrived";
    }
}

TEST(JourneyOfferTest, OfferIsNotSoldAfterTheEnd) {
    MemoryStore store;
    JourneyOfferStage stage(store, Activated);
    stage.Win();
    stage.Tap("closeButton");
    stage.Tap("journeyOfferButton");
    const Button& buy = *Scenes::FindNode("purchaseButton")->Get<Button>();
    EXPECT_TRUE(buy.IsInteractable());
    stage.clock.Pass(std::chrono::days(30));
    stage.Run(1.5f);
    EXPECT_FALSE(buy.IsInteractable());
    stage.clock.Pass(-std::chrono::days(30));
    stage.Run(1.5f);
    EXPECT_TRUE(buy.IsInteractable()) << "offer goes on once the clock is right";
}

TEST(JourneyOfferTest, DevOptionsSetWinsAndBuyTheOffer) {
    MemoryStore store;
    JourneyOfferStage stage(store, Activated);
    const int coins = stage.Coins();
    stage.Tap("closeButton");
    {
        RecordedLog log;
        DevOptions::Run("JourneyOffer", "Buy JourneyOffer Item");
        EXPECT_THAT(log.Take(), AllOf(Contains(HasSubstr("JourneyOfferLiveOpsLogTag")),
                                      Contains(HasSubstr("Can not buy JourneyOffer. The Popup needs to be opened"))));
    }
    DevOptions::Run("JourneyOffer", "Set JourneyOffer Game win count", {"3"});
    stage.Tap("journeyOfferButton");
    DevOptions::Run("JourneyOffer", "Buy JourneyOffer Item");
    EXPECT_EQ(stage.Coins(), coins + 300);
}

TEST(JourneyOfferTest, DevelopersCanEndOneOfTwoOffers) {
    MemoryStore store;
    JourneyOfferStage stage(store, Activated);
    std::string second = Offer;
    second.replace(second.find("r1"), 2, "r2");
    stage.Answer(Activated, second);
    stage.OpenMainMenu();
    ASSERT_EQ(stage.liveOps.FindAll<JourneyOfferEventController>().size(), 2u);
    for (int left = 1; left >= 0; --left) {
        stage.liveOps.Debug_SetStage(Running<JourneyOfferEventController>()->Data(), Finished);
        stage.OpenMainMenu();
        EXPECT_EQ(stage.liveOps.FindAll<JourneyOfferEventController>().size(), left);
    }
    DevOptions::Run("JourneyOffer", "Set JourneyOffer Game win count", {"3"});
}

TEST(JourneyOfferTest, UnboughtOfferIsNotClaimed) {
    MemoryStore store;
    JourneyOfferStage stage(store, Finished);
    EXPECT_THAT(stage.server.heard, IsEmpty());
}

TEST(JourneyOfferTest, FailedClaimIsRepeatedAndTheOfferStaysClosed) {
    MemoryStore store;
    store.SetInt("JourneyOffer_7_r1_JourneyOffer_IsBought", 1);
    LiveOpsStage stage(store);
    stage.server.isReachable = false;
    stage.Answer(Activated, Offer);
    for (const bool isReachable : {false, true, true}) {
        stage.server.isReachable = isReachable;
        stage.OpenMainMenu();
        EXPECT_FALSE(stage.liveOps.Find<JourneyOfferEventController>());
    }
    EXPECT_THAT(stage.server.heard, ElementsAre("claimed 7_r1", "claimed 7_r1"));
}

TEST(JourneyOfferPictures, SavesPictures) {
    MemoryStore store;
    LiveOpsStage stage(store, Stage::Show::Pictures);
    stage.Answer(Activated, AsServed("JourneyOffer"));
    for (const char* language : {"en", "fa"}) {
        stage.localization.SetCurrentLanguageCode(language);
        for (int wins = 0; wins < 3; ++wins) stage.Win();
        stage.OpenMainMenu();
        if (!stage.manager->GetPopup<Popup_JourneyOffer>()) stage.Tap("journeyOfferButton");
        stage.Run(4);
        for (const std::size_t place : {0, 2}) {
            Scenes::Root().FindAll<JourneyOfferItem>().at(place)->OnClick();
            stage.SavePicture(fmt::format("journey-{}-{}", place, language));
        }
    }
}

}  // namespace
