/*
 * Plays the Chicken Clicker lobby in a simulated game: its introduction, tapping and refilling,
 * offers of earned eggs, the shop, and the ways the lobby closes. The fixture owns a store, and a
 * test changes it or a copy of FarmData before building its FarmStage from them. From then on the
 * test taps, passes time on the stage's clock and lets the game run, so that states and popups can
 * follow, and reads what is open or stored. Two further parts check how large numbers are
 * shortened and save pictures of the screens in two languages.
 */
#include <gmock/gmock.h>

#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "economy/shop/ShopPackages.h"
#include "liveops/events/chickenclicker/NumberUtility.h"
#include "liveops/events/chickenclicker/lobby/Popup_ChickenClickerEvaluationResult.h"
#include "liveops/events/chickenclicker/lobby/Popup_ChickenClickerShop.h"
#include "liveops/events/chickenclicker/lobby/State_ChickenClickerLobby.h"
#include "liveops/events/common/minigame/MiniGameInvitation.h"
#include "server/client/URLRepositoryService.h"
#include "tests/liveops/events/FarmStage.h"
#include "ui/level/Popup_LevelInfo.h"
#include "ui/popups/Popup_ConfirmBox.h"

namespace {

using namespace ChickenClicker;
using namespace std::chrono_literals;

// GoogleTest builds a new fixture for each test, so no marks carry over. A test about the
// introduction deletes its key before the stage starts.
struct FarmLobbyTest : testing::Test {
    // The player has already seen the introduction and the daily gifts.
    FarmLobbyTest() {
        store.SetInt("ChickenClicker_9_r1_intro_isShowed", 1);
        store.SetInt("ChickenClicker_9_r1_earn_isDailyRewardPopupOpened", 1);
    }

    static bool IsInLobby(FarmStage& stage) {
        return bool(As<State_ChickenClickerLobby>(stage.manager->CurrentState()));
    }
    // A failed ASSERT leaves only this helper, not the test that called it. The extra 0.6 comes
    // after the lobby has become the current state and before anything in it is tapped.
    static void OpenLobby(FarmStage& stage) {
        stage.Tap("chickenClickerButton");
        ASSERT_TRUE(stage.RunUntil([&stage] { return IsInLobby(stage); }, 3));
        stage.Run(0.6f);
    }
    // The node must exist, as the result of the search is used unchecked.
    static std::string Says(std::string_view node) { return Scenes::FindNode(node)->Get<LocalText>()->GetText(); }

    // Searches the current popup only, so another open popup with an "eggs" node does not get in
    // the way. A popup must be open.
    static std::string EggsOn(FarmStage& stage) {
        return stage.manager->CurrentPopup()->GetNode().FindNode("eggs")->Get<LocalText>()->GetText();
    }

    MemoryStore store;
};

TEST_F(FarmLobbyTest, IntroductionOpensOnceAndLeadsToTheLobby) {
    store.DeleteKey("ChickenClicker_9_r1_intro_isShowed");
    FarmStage stage(store);
    stage.Run(0.5f);
    stage.Tap("confirmButton");
    EXPECT_TRUE(stage.RunUntil([&stage] { return IsInLobby(stage); }, 3));
    stage.Run(0.6f);
    stage.Tap("closeButton");
    stage.Run(0.5f);
    EXPECT_FALSE(IsInLobby(stage));
    // Back outside the lobby, the introduction must not come up a second time.
    EXPECT_FALSE(stage.manager->GetPopup<Popup_MiniGameInvitation>());
}

TEST_F(FarmLobbyTest, IntroductionDoesNotOpenAfterPlayHasEnded) {
    store.DeleteKey("ChickenClicker_9_r1_intro_isShowed");
    const std::string play = R"("preFinishTime": 86400)", noPlay = R"("preFinishTime": 604800)";
    // FarmData itself stays as it is, since the replacement works on a copy. If the text were not
    // found, replace would throw std::out_of_range instead of testing unchanged data. Seven days
    // (604800 seconds) in place of one (86400) make play be over from the start.
    FarmStage stage(store, Stage::Show::Nothing,
                    std::string(FarmData).replace(FarmData.find(play), play.size(), noPlay));
    stage.Run(0.5f);
    EXPECT_FALSE(stage.manager->GetPopup<Popup_MiniGameInvitation>());
}

TEST_F(FarmLobbyTest, IntroductionClosesIfPlayHasEnded) {
    store.DeleteKey("ChickenClicker_9_r1_intro_isShowed");
    FarmStage stage(store);
    stage.Run(0.5f);
    // Time passes while the introduction is already open, and the button is tapped before the game
    // runs again, so the tap itself meets the end of play.
    stage.clock.Pass(24h * 7);
    stage.Tap("confirmButton");
    stage.Run(0.5f);
    EXPECT_TRUE(stage.manager->GetPopup<Popup_ConfirmBox>()) << "player is told that play has ended";
    EXPECT_FALSE(stage.manager->GetPopup<Popup_MiniGameInvitation>()) << "introduction closes if the lobby cannot open";
}

TEST_F(FarmLobbyTest, TapsUseEnergyAndWheatRefillsIt) {
    FarmStage stage(store);
    OpenLobby(stage);
    // The hen has energy for three taps at one egg each. Taps four and five lay nothing, so the
    // count stays at 3 and the bubble gets a text.
    for (int taps = 0; taps < 5; ++taps) stage.Tap("tapButton");
    stage.Step();
    EXPECT_EQ(Says("eggsText"), "3");
    EXPECT_NE(Says("bubbleText"), "");

    // Opens the refill popup and buys there. The same steps run twice, first without wheat and
    // then with enough of it.
    const auto feed = [&stage] {
        stage.Tap("refillButton");
        stage.Run(0.5f);
        stage.Tap("purchaseButton");
        stage.Run(0.5f);
    };
    feed();
    ASSERT_TRUE(stage.manager->GetPopup<Popup_ConfirmBox>()) << "player is told that wheat is missing";
    // Saying yes to the message leads on to the shop, which is closed again before the second
    // feeding.
    stage.manager->GetPopup<Popup_ConfirmBox>()->OnButtonClick(true);
    stage.Run(0.5f);
    EXPECT_TRUE(stage.manager->GetPopup<Popup_ChickenClickerShop>());
    stage.manager->ClosePopup(true);
    stage.Own(3, 100);
    feed();
    // Energy is back at the three taps it started with, and part of the 100 wheat has paid for it.
    EXPECT_EQ(stage.Main().Stored().energy.Get(), 3);
    EXPECT_LT(stage.Main().Stored().wheats.Get(), 100);
}

TEST_F(FarmLobbyTest, HenWithEnergyIsNotTiredThoughSheLaysNoEggs) {
    // Only the first row changes, which holds for a player without wins in a row: a tap then lays
    // 0 eggs instead of 1.
    const std::string eggs = R"("eggsOverWinStreak": {"rows": [1)", noEggs = R"("eggsOverWinStreak": {"rows": [0)";
    FarmStage stage(store, Stage::Show::Nothing,
                    std::string(FarmData).replace(FarmData.find(eggs), eggs.size(), noEggs));
    OpenLobby(stage);
    // These three taps use up the energy without laying an egg, yet the bubble stays empty. Only
    // the fourth finds no energy, so tiredness must follow from energy and not from eggs laid.
    for (int taps = 0; taps < 3; ++taps) stage.Tap("tapButton");
    EXPECT_EQ(Says("bubbleText"), "");
    stage.Tap("tapButton");
    EXPECT_NE(Says("bubbleText"), "");
}

TEST_F(FarmLobbyTest, LevelInfoShowsTheNextEggsThoughTheWinBringsNoWheat) {
    const std::string wheat = R"("wheatsOverWinStreak": {"rows": [1, 2)",
                      none = R"("wheatsOverWinStreak": {"rows": [0, 0)";
    FarmStage stage(store, Stage::Show::Nothing,
                    std::string(FarmData).replace(FarmData.find(wheat), wheat.size(), none));
    stage.manager->OpenPopup<Popup_LevelInfo>(BoardConfig(), 0, Delegate<>(), Delegate<>());
    stage.Run(0.5f);
    ASSERT_TRUE(Scenes::FindNode("eggsPerTapText"));
    // The player has no wins yet and gets 1 egg per tap; the popup tells what the next win would
    // make of it, 2.
    EXPECT_EQ(Says("eggsPerTapText"), "2");
}

TEST_F(FarmLobbyTest, LobbyOffersEggsEarnedWhilePlayerWasAway) {
    FarmStage stage(store);
    stage.Farm().Shop().Buy(stage.Farm().Shop().Packages().at(0), {});
    stage.market.Pay("wheat");
    stage.Main().Stored().winStreak.Set(2);
    OpenLobby(stage);
    stage.Run(0.5f);
    ASSERT_TRUE(stage.manager->GetPopup<Popup_ChickenClickerEvaluationResult>());
    EXPECT_EQ(EggsOn(stage), "+500") << "lobby shows the eggs for a purchase";
    // The eggs are only offered so far. They join the player's eggs when takeButton is tapped.
    EXPECT_EQ(stage.Main().Eggs(), 0);
    stage.Tap("takeButton");
    stage.Run(0.5f);
    EXPECT_EQ(stage.Main().Eggs(), 500);
    EXPECT_TRUE(stage.manager->GetPopup<Popup_ChickenClickerShop>())
        << "shop opens by itself after enough wins in a row";
    stage.manager->ClosePopup(true);

    // At level 1 the nest earns one egg a second, so an hour brings 3,600 and ten minutes 600.
    ChickenClickerFarmProfiler(stage.Farm().Data(), "nest").level.Set(1);
    stage.clock.Pass(1h);
    stage.Run(1.5f);
    EXPECT_EQ(EggsOn(stage), "+3,600");
    stage.clock.Pass(10min);
    stage.Run(1.5f);
    // The offer of 3,600 was not taken, yet the popup now shows the newest 600 alone and not
    // 4,200.
    EXPECT_EQ(EggsOn(stage), "+600");
    stage.Tap("takeButton");
    stage.Run(0.5f);
    // Nothing is lost by leaving an offer open: 500 for the purchase + 3,600 + 600 = 4,700.
    EXPECT_EQ(stage.Main().Eggs(), 4700);
    EXPECT_FALSE(stage.manager->CurrentPopup()) << "only one popup shows the eggs of the farms";

    // Little more than an hour has passed on the clock and the winning streak is still 2, so only
    // the daily limit keeps the shop closed on the next visit.
    stage.Farm().Lobby().Shown()->Back();
    stage.Run(0.5f);
    OpenLobby(stage);
    stage.Run(0.5f);
    EXPECT_FALSE(stage.manager->CurrentPopup()) << "shop opens by itself only once a day";
}

TEST_F(FarmLobbyTest, EggsOfTheFarmsLieAboveEverythingElse) {
    FarmStage stage(store);
    // Evaluating before the nest gets its level sets the starting point, so exactly the hour
    // passed below is paid, 3,600 eggs.
    stage.Main().Evaluate();
    ChickenClickerFarmProfiler(stage.Farm().Data(), "nest").level.Set(1);
    stage.Main().Stored().winStreak.Set(2);
    stage.clock.Pass(1h);
    OpenLobby(stage);
    stage.Run(0.5f);
    ASSERT_TRUE(As<Popup_ChickenClickerEvaluationResult>(stage.manager->CurrentPopup()));
    EXPECT_EQ(EggsOn(stage), "+3,600");
    // GetPopup also finds a popup that lies beneath the current one, so the shop is open here but
    // covered by the eggs.
    EXPECT_TRUE(stage.manager->GetPopup<Popup_ChickenClickerShop>());
}

TEST_F(FarmLobbyTest, PurchasePopupStaysOpenWhileFarmsEarnEggs) {
    FarmStage stage(store);
    stage.Farm().Shop().Buy(stage.Farm().Shop().Packages().at(0), {});
    stage.market.Pay("wheat");
    ChickenClickerFarmProfiler(stage.Farm().Data(), "nest").level.Set(1);
    OpenLobby(stage);
    // The farms earn twice, but their second offer must not add a third popup.
    for (int times = 0; times < 2; ++times) {
        stage.clock.Pass(10min);
        stage.Run(1.5f);
    }
    EXPECT_EQ(stage.manager->GetAllPopup<Popup_ChickenClickerEvaluationResult>().size(), 2u)
        << "popups for the purchase and for the farms are both open";
    // The purchase still holds its 500 eggs, as its popup has not been answered.
    EXPECT_EQ(stage.Farm().Purchase().EarnedEggs(), 500);
}

// Nothing is for sale until the store has told its prices, which may never happen.
TEST_F(FarmLobbyTest, ShopDoesNotOpenWithoutPackagesForSale) {
    // The 14 is the length of "sku": "wheat" with its quotes and space. The market has no price
    // for straw, so the only package cannot be sold.
    FarmStage stage(store, Stage::Show::Nothing,
                    std::string(FarmData).replace(FarmData.find(R"("sku": "wheat")"), 14, R"("sku": "straw")"));
    // Other tests open the shop at a streak of 2, so with 7 only the missing price can hold it
    // back.
    stage.Main().Stored().winStreak.Set(7);
    OpenLobby(stage);
    stage.Run(0.5f);
    EXPECT_FALSE(stage.manager->CurrentPopup());
    stage.Tap("wheats");
    stage.Run(0.5f);
    EXPECT_FALSE(stage.manager->GetPopup<Popup_ChickenClickerShop>());
    EXPECT_TRUE(stage.manager->GetPopup<Popup_ConfirmBox>());
}

TEST_F(FarmLobbyTest, AllWheatPackagesFitOnTheScreen) {
    std::string data = FarmData;
    // Each pass puts one more package in front of the first, with a comma after it to keep the
    // JSON valid: 5 added + 1 present = 6.
    for (int packages = 1; packages < 6; ++packages)
        data.insert(data.find(R"({"sku": "wheat")"), R"({"sku": "wheat", "wheats": 5}, )");
    FarmStage stage(store, Stage::Show::Nothing, data);
    OpenLobby(stage);
    stage.Tap("wheats");
    stage.Run(0.5f);
    const auto cards = Scenes::FindNode("packageContainer")->FindAll<ChickenClickerShopPackagePresenter>();
    // Without this check, the loop below would pass on an empty list.
    ASSERT_EQ(cards.size(), 6u);
    for (const auto& card : cards) EXPECT_TRUE(stage.IsOnScreen(card->GetNode()));
}

TEST_F(FarmLobbyTest, ShopOpensByItselfWithoutWaitingForPrices) {
    FarmStage stage(store);
    // This package never gets a price, as the market stops answering. A shop that waited for every
    // price would never open, though the wheat already has one.
    const auto unpriced = std::make_shared<ShopCoinPackage>();
    unpriced->sku = "coins";
    stage.shop.AddPackage("others", unpriced);
    stage.market.answersPrices = TestMarket::AnswersPrices::Never;
    stage.Main().Stored().winStreak.Set(2);
    OpenLobby(stage);
    stage.Run(0.5f);
    EXPECT_TRUE(stage.manager->GetPopup<Popup_ChickenClickerShop>());
}

TEST_F(FarmLobbyTest, DevOptionOpensTheIntroductionAgain) {
    FarmStage stage(store);
    DevOptions::Run("Chicken Clicker", "Open Intro");
    stage.Run(0.5f);
    ASSERT_TRUE(stage.manager->GetPopup<Popup_MiniGameInvitation>());
    stage.Tap("confirmButton");
    stage.Run(1);
    // Unlike the introduction that opens by itself, this one only closes when confirmed.
    EXPECT_FALSE(IsInLobby(stage));
}

TEST_F(FarmLobbyTest, LobbyClosesWhenPlayEnds) {
    FarmStage stage(store);
    OpenLobby(stage);
    stage.clock.Pass(24h * 7);
    stage.Run(2);
    EXPECT_FALSE(IsInLobby(stage));
    EXPECT_TRUE(stage.manager->GetPopup<Popup_ConfirmBox>()) << "player is told why the lobby has closed";
}

TEST_F(FarmLobbyTest, LobbyStaysOpenIfTheMapCannotOpen) {
    // Reports the journey to the map as done at once without leaving the state, as if the map
    // could not open. It is declared before the stage and so outlives it.
    struct BusyPlace : PlayersPlace {
        void GoToMap(std::unique_ptr<TransitionEffect>, std::string_view, bool, Delegate<> onDone) override {
            onDone();
        }
    } busy;
    FarmStage stage(store);
    OpenLobby(stage);
    ServiceLocator::Replace<GameTransitionManager>(busy);
    stage.Tap("closeButton");
    stage.Run(0.5f);
    EXPECT_TRUE(IsInLobby(stage));
    // With the real place back, the same button must work, which shows that the failed attempt has
    // not left the lobby stuck.
    ServiceLocator::Replace<GameTransitionManager>(stage.place);
    stage.Tap("closeButton");
    stage.Run(0.5f);
    EXPECT_FALSE(IsInLobby(stage));
}

// Whenever the player comes back to the game, such as from a link or a payment, it asks the server for the time.
TEST_F(FarmLobbyTest, LobbyStaysOpenWhileServerTimeIsRequested) {
    FarmStage stage(store);
    OpenLobby(stage);
    const auto addresses = Load<AuthoredConfiguration>("configurations/URLRepository");
    addresses->RegisterSelf(stage.configurations);
    Provided<URLRepositoryService> urls;
    URLs withServer;
    withServer.JWTServer = "https://example.org/";
    urls->SetCurrentUrls(withServer);
    Delegate<> answer;
    int questions = 0;
    // Keeps the callback instead of calling it, so the test decides when the server answers, and
    // counts the requests.
    const auto ask = [&answer, &questions](Delegate<> onAnswer) {
        answer = std::move(onAnswer);
        ++questions;
    };
    TimeManager time({stage.shop, ask});
    // The stage's own time must be put back at the end, because this one is a local variable and
    // would be destroyed while still registered.
    ServiceLocator::Replace<ITimeManager>(time);
    stage.Run(3);
    // Three seconds of waiting bring one request, not one for each update.
    EXPECT_EQ(questions, 1);
    EXPECT_TRUE(IsInLobby(stage));
    // The time is set before the callback runs, so whoever waits for the answer finds it known.
    time.RefreshTimeSyncWithServer(stage.Main().Clock().Now());
    answer();
    stage.Run(2);
    EXPECT_TRUE(IsInLobby(stage));

    time.MarkTimeNotSyncedWithServer();
    stage.clock.Pass(24h * 30);
    stage.Run(2);
    EXPECT_EQ(questions, 2);
    EXPECT_TRUE(IsInLobby(stage)) << "a device's clock alone does not end play";
    // Taking off 30 * 24 * 3600 = 2,592,000 seconds undoes the 30 days passed above, so by the
    // server's time play is still on.
    time.RefreshTimeSyncWithServer(stage.Main().Clock().Now() - 30 * 24 * 3600);
    answer();
    stage.Run(2);
    EXPECT_TRUE(Scenes::Find<RemainedTimePresenter>()->IsTimerStarted()) << "countdown goes on once the clock is right";

    time.MarkTimeNotSyncedWithServer();
    stage.Run(2);
    // Here the answer comes without a new time, as when a request fails. The lobby leaves within
    // this call, with no further run.
    answer();
    EXPECT_FALSE(IsInLobby(stage)) << "lobby closes if the server time stays unknown";
    EXPECT_TRUE(stage.manager->GetPopup<Popup_ConfirmBox>()) << "player is told why the lobby has closed";
    ServiceLocator::Replace<ITimeManager>(stage.time);
}

TEST(NumberUtilityTest, AbbreviatesLargeNumbers) {
    ScreenStage stage;
    // The unit is chosen before rounding, so 999,999 becomes 999.999 thousands and then 1000K, not
    // 1M. At most two decimals remain, without trailing zeros: 12.005 billions round up to 12.01B,
    // and 1,500 gives 1.5K. Zero gives an empty text.
    for (const auto& [number, text] :
         std::initializer_list<std::pair<std::int64_t, const char*>>{{0, ""},
                                                                     {999, "999"},
                                                                     {1000, "1K"},
                                                                     {1500, "1.5K"},
                                                                     {1'234'567, "1.23M"},
                                                                     {999'999, "1000K"},
                                                                     {12'005'000'000, "12.01B"}})
        EXPECT_EQ(NumberUtility::Simplify(number), text);
    stage.localization.SetCurrentLanguageCode("fa");
    // The unit is translated and set off by a space, while the digits stay as they are.
    EXPECT_EQ(NumberUtility::Simplify(1500), "1.5 هزار");
}

// Adds a language to the fixture, so the test below runs once for "en" and once for "fa", and
// GetParam also keeps the file names apart.
struct FarmLobbyPictures : FarmLobbyTest, testing::WithParamInterface<std::string> {};
INSTANTIATE_TEST_SUITE_P(Languages, FarmLobbyPictures, testing::Values("en", "fa"));

TEST_P(FarmLobbyPictures, SavesPictures) {
    store.DeleteKey("ChickenClicker_9_r1_intro_isShowed");
    // The language has to be in the store before the game starts from it.
    store.SetString("CurrentLanguage", GetParam());
    FarmStage stage(store, Stage::Show::Pictures, LocalFarm());
    stage.SavePicture("farm-intro-" + GetParam());
    for (const char* sku : {"farm_wheat_small", "farm_wheat_medium", "farm_wheat_large"})
        stage.market.prices.emplace(sku, Money(Decimal(199, 2), "USD"));
    // The prices were added after the stage had started, so the shop must ask the market again to
    // learn them.
    stage.shop.QueryPrices({}, {});
    stage.Farm().Shop().Packages().at(1)->eggs = 1'500'000;
    stage.OpenMainMenu();
    stage.Own(123456, 42);
    stage.Main().Stored().winStreak.Set(4);
    OpenLobby(stage);
    // An empty button means that the lobby is pictured as it stands; otherwise the button opens a
    // popup, which is closed after the picture. Five steps of 0.1 give half a second for it to
    // settle.
    const auto save = [&stage](const std::string& name, std::string_view button) {
        if (!button.empty()) stage.Tap(button);
        for (int steps = 0; steps < 5; ++steps) stage.GetRuntime().Step(0.1f);
        stage.SavePicture("farm-" + name + "-" + GetParam());
        if (!button.empty()) stage.manager->ClosePopup(true);
        stage.Step();
    };
    save("shop", "wheats");
    save("tap-info", "tapInfoButton");
    stage.Tap("tapButton");
    save("lobby", "");
    // With one energy left, the first tap uses it up and the second meets a tired hen, whose
    // bubble the picture should show.
    stage.Main().Stored().energy.Set(1);
    for (int taps = 0; taps < 2; ++taps) stage.Tap("tapButton");
    save("tired", "");
    save("refill", "refillButton");
    stage.clock.Pass(3h);
    ChickenClickerFarmProfiler(stage.Farm().Data(), "nest").level.Set(9);
    // Three hours at level 9 are counted here, so the last picture shows the eggs offered on
    // coming back.
    stage.Main().Evaluate();
    for (int steps = 0; steps < 5; ++steps) stage.GetRuntime().Step(0.1f);
    stage.SavePicture("farm-welcome-" + GetParam());
}

}  // namespace
