/*
 * Plays seasons through the game's menus, popups and lobby, and checks rewards, payments, offers,
 * stories and the end. StartedSeason starts the game on a store; building another one on the same
 * store after the first is destroyed stands for a restart. Many tests win levels, change the
 * server's answer or the clock and then come home, because opening the main menu is when a season
 * takes up new data and shows what is due. The sums rest on 4 badges for a win: three wins make 12
 * and pass the step at 10, seven make 28 and also pass the one at 25.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <limits>
#include <regex>

#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "economy/shop/ShopPackages.h"
#include "economy/view/shop/ShopOpenPayment.h"
#include "liveops/events/common/Intro.h"
#include "liveops/events/seasonpass/Popup_SeasonPassEventEnding.h"
#include "liveops/events/seasonpass/Popup_SeasonPassGoldenTicketPurchasingOffer.h"
#include "liveops/events/seasonpass/Popup_SeasonPassGoldenTicketShop.h"
#include "liveops/events/seasonpass/Popup_SeasonPassIntro.h"
#include "liveops/events/seasonpass/Popup_SeasonPassSpecialOffers.h"
#include "liveops/events/seasonpass/SeasonPassEventController.h"
#include "liveops/events/seasonpass/lobby/Popup_SeasonPassLobbyBubblePresentation.h"
#include "liveops/events/seasonpass/lobby/State_SeasonPassLobby.h"
#include "map/people/PeopleServices.h"
#include "map/wardrobe/WardrobeServerConfigData.h"
#include "runtime/network/Web.h"
#include "server/Events.h"
#include "server/client/ServerServices.h"
#include "tests/liveops/events/SeasonPassStage.h"
#include "tests/support/DyingStore.h"
#include "tests/support/analytics/HeardFacts.h"
#include "tests/support/liveops/AsServed.h"
#include "tests/support/server/GameServer.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/popups/Popup_TouchDisabler.h"
#include "ui/rewards/RewardScenarioPlayer.h"

namespace SeasonPass {
namespace {

using enum EventLifeTimeStage;
using testing::ElementsAre;
using testing::IsEmpty;

// A start of the game while the server reports this stage of the season.
struct StartedSeason : SeasonPassStage {
    explicit StartedSeason(KeyValueStore& owned, EventLifeTimeStage stage = Activated,
                           const std::string& season = Season, Show show = Show::Nothing)
        : SeasonPassStage(owned, show) {
        // Marks the season's tutorials as seen, so that they do not cover the screens. A value
        // that is already in the store is kept: a test can store 0 for tutorial 110 beforehand to
        // get that tutorial, and a restart on a used store writes nothing here, which matters
        // where writes are counted.
        for (const std::string& known :
             {TutorialManager::TutorialShowedString(110), TutorialManager::TutorialShowedString(111),
              std::string("SeasonPassIS_SEASON_PASS_TUTORIAL_RESETED")})
            if (!owned.HasKey(known)) owned.SetInt(known, 1);
        Answer(stage, season);
        OpenMainMenu();
        Run(0.5f);
    }
    // The season must be running, as the result is dereferenced without a check; IsRunning asks
    // first. A season begins again when it takes up new data, so fetch the controller anew after
    // that instead of keeping the reference.
    SeasonPassEventController& Running() { return *liveOps.Find<SeasonPassEventController>(); }
    bool IsRunning() { return bool(liveOps.Find<SeasonPassEventController>()); }
    template <class T>
    bool IsOpen() {
        return bool(manager->GetPopup<T>());
    }
    int Coins() { return (*player)->profiler.CoinCount(); }
    int Lives() { return (*player)->lifeManager.StoredLife(); }
    // Hides the base's Tap and lets half a second pass, so that popups can open or close before
    // the next check. Code that keeps its own time calls LiveOpsStage::Tap instead.
    void Tap(std::string_view name) {
        LiveOpsStage::Tap(name);
        Run(0.5f);
    }
    // Taps this button in one part of a screen. Other parts have buttons of the same name.
    void TapButtonOf(std::string_view screen, std::string_view part, std::string_view button) {
        // Tap looks for a button by its name alone, so this one gets a name of its own for the
        // tap. The screen, the part and the button must all exist, as none of the searches is
        // checked.
        const Ref<Node> found = *Scenes::FindNode(screen)->FindNode(part)->FindNode(button);
        found->SetName("tapped");
        Tap("tapped");
        // The tap may have destroyed the button together with its screen, hence the check. A
        // button that survives gets its name back, or the next search for it would fail.
        if (found) found->SetName(button);
    }
    void WinLevel(int times = 1) {
        // The place stays Level until ComeHome, so whatever a test does in between happens to a
        // player inside a level.
        place.place = PlayersPlace::Place::Level;
        for (int i = 0; i < times; ++i) Win();
    }
    void ComeHome() {
        place.place = PlayersPlace::Place::Map;
        OpenMainMenu();
        Run(0.5f);
    }
    // A failed ASSERT_TRUE leaves just this helper, and the calling test goes on after it. The
    // same holds for TakeLastRewards.
    void OpenLobby() {
        Tap("seasonPassButton");
        Run(1);
        ASSERT_TRUE(Running().lobby.Shown());
    }
    // Takes all rewards of the season's end.
    void TakeLastRewards() {
        ASSERT_TRUE(IsOpen<Popup_SeasonPassEventEnding>());
        Tap("confirmAndGetRewardsButton");
        // Rewards are claimed in popups whose close button need not be active at once, so the loop
        // looks once a second and taps when it can. It gives up after 20 seconds, so a popup that
        // stays open leads to failed checks and not to a test that hangs.
        for (int seconds = 0; seconds < 20 && IsOpen<Popup_ClaimReward>(); ++seconds) {
            if (const auto take = Scenes::FindNode("closeConfirmationButton"); take && take->IsActiveInTree())
                LiveOpsStage::Tap("closeConfirmationButton");
            Run(1);
        }
        Run(0.5f);
    }
};

TEST(SeasonPassTest, DevelopersCanSwitchTheIntroOff) {
    MemoryStore store;
    StartedSeason stage(store);
    // The start has already shown the intro, so it is made due again. Otherwise its absence would
    // say nothing about DisableAll.
    stage.Running().stored.isIntroShown.Set(false);
    Intro::DisableAll();
    stage.ComeHome();
    EXPECT_FALSE(stage.IsOpen<Popup_SeasonPassIntro>());
}

TEST(SeasonPassTest, BadgesAndClaimedStepsAreKeptAfterARestart) {
    MemoryStore store;
    int coins = 0;
    {
        StartedSeason stage(store);
        EXPECT_TRUE(stage.IsOpen<Popup_SeasonPassIntro>());
        stage.ComeHome();
        EXPECT_FALSE(stage.IsOpen<Popup_SeasonPassIntro>()) << "intro is shown only once in a season";
        coins = stage.Coins();
        stage.WinLevel(3);
        stage.ComeHome();
        EXPECT_TRUE(Scenes::FindNode("news")->IsActive());
        stage.OpenLobby();
        stage.Run(8);
        // The step at 10 badges has a free reward of 10 coins in the bottom row. The lobby got 8
        // seconds before this to move along its track.
        stage.TapButtonOf("trackContent", "bottomReward", "claimButton");
        EXPECT_EQ(stage.Coins(), coins + 10);
    }
    StartedSeason stage(store);
    EXPECT_EQ(stage.Running().badges.EarnedBadgesCount(), 12);
    // The 12 badges also pass the golden reward of the first step, but without the ticket it does
    // not count as available. With the free one claimed, the list is empty.
    EXPECT_THAT(stage.Running().steps.GetAllAvailableRewards(), IsEmpty());
    EXPECT_EQ(stage.Coins(), coins + 10);
    EXPECT_FALSE(Scenes::FindNode("news")->IsActive()) << "button has no news after a visit to the lobby";
}

TEST(SeasonPassTest, EndDuringALevelIsShownInTheNextMainMenu) {
    MemoryStore store;
    StartedSeason stage(store);
    stage.WinLevel(3);
    stage.Answer(Finished, Season);
    stage.Run(1);
    EXPECT_FALSE(stage.IsOpen<Popup_SeasonPassEventEnding>());
    const int coins = stage.Coins();
    stage.ComeHome();
    stage.TakeLastRewards();
    EXPECT_EQ(stage.Coins(), coins + 10);
    EXPECT_FALSE(stage.IsRunning());
    // The server hears of the claim under the event's id and repetition joined by an underscore,
    // "5" and "r1" in Season.
    EXPECT_THAT(stage.server.heard, ElementsAre("claimed 5_r1"));
    EXPECT_FALSE(Scenes::FindNode("seasonPassButton"));
}

TEST(SeasonPassTest, EndIsShownAtOnceInTheMenuAndTheLobby) {
    for (const bool isInLobby : {false, true}) {
        MemoryStore store;
        StartedSeason stage(store);
        stage.ComeHome();
        if (isInLobby) stage.OpenLobby();
        stage.Answer(Finished, Season);
        stage.Run(0.5f);
        ASSERT_TRUE(stage.IsOpen<Popup_SeasonPassEventEnding>())
            << (isInLobby ? "end is shown in the lobby" : "end is shown in the menu");
        // No level was won, so there is nothing to claim, and the popup is left through
        // confirmButton, not through confirmAndGetRewardsButton.
        stage.Tap("confirmButton");
        stage.Run(1);
        EXPECT_FALSE(stage.IsRunning());
        EXPECT_TRUE(stage.place.IsInMap());
    }
}

TEST(SeasonPassTest, EndIsShownWhileTheMenuStaysOpen) {
    MemoryStore store;
    StartedSeason stage(store);
    stage.ComeHome();
    // The server sends no new answer here. The end comes from the clock alone, and the open menu
    // has to notice it within the next second and a half.
    stage.clock.Pass(stage.Running().data.GetRemainedTime());
    stage.Run(1.5f);
    EXPECT_TRUE(stage.IsOpen<Popup_SeasonPassEventEnding>());
}

TEST(SeasonPassTest, EndIsShownAfterEarlierMessagesOfTheMenu) {
    MemoryStore store;
    StartedSeason stage(store);
    stage.WinLevel();
    stage.Answer(Finished, Season);
    const auto invite = [](const MenuTurn& turn) {
        // The turn ends before the popup opens, so other menu tasks may go on while the popup is
        // in front. The season's end must therefore look at open popups too and not just wait for
        // its turn.
        turn.End();
        GameManager::Instance()->OpenPopup<Popup_TouchDisabler>();
    };
    const MenuTask invitation(1, {stage.tasks, [] { return true; }}, Delegate<MenuTurn>(stage.tasks, invite));
    stage.ComeHome();
    EXPECT_FALSE(stage.IsOpen<Popup_SeasonPassEventEnding>());
    stage.manager->CurrentPopup()->Close();
    stage.Run(0.5f);
    EXPECT_TRUE(stage.IsOpen<Popup_SeasonPassEventEnding>());
}

TEST(SeasonPassTest, EndWaitsForThePopupOfAnotherEvent) {
    struct OtherEvent : Living {
        void OnMenuInFront() {
            // The flag is cleared as it is read, so this event opens one popup and no second one
            // after that is closed. A second one would keep the season's end waiting again.
            if (std::exchange(isOver, false)) GameManager::Instance()->OpenPopup<Popup_TouchDisabler>();
        }
        bool isOver = false;
        Hears<MainMenuInFrontEvent> menuInFront{*this, &OtherEvent::OnMenuInFront};
    };
    MemoryStore store;
    StartedSeason stage(store);
    OtherEvent other;
    stage.liveOps.Pause();  // so that the season hears of the menu after the other event
    stage.ComeHome();
    other.isOver = true;
    stage.Answer(Finished, Season);
    stage.Run(0.5f);
    EXPECT_FALSE(stage.IsOpen<Popup_SeasonPassEventEnding>());
    stage.manager->CurrentPopup()->Close();
    stage.Run(0.5f);
    EXPECT_TRUE(stage.IsOpen<Popup_SeasonPassEventEnding>());
}

TEST(SeasonPassTest, EndIsShownAgainIfItWasNotConfirmed) {
    MemoryStore store;
    StartedSeason stage(store);
    stage.ComeHome();
    stage.Answer(Finished, Season);
    stage.Run(0.5f);
    ASSERT_TRUE(stage.IsOpen<Popup_SeasonPassEventEnding>());
    // Closes the popup without a tap on its button. Nothing is confirmed by that, so the next menu
    // has to bring the end back.
    stage.manager->ClosePopup(true);
    stage.ComeHome();
    EXPECT_TRUE(stage.IsOpen<Popup_SeasonPassEventEnding>());
}

// The player corrects his clock while the end of the season is shown, or on the way from there to the map.
TEST(SeasonPassTest, SeasonContinuesAfterAWrongClockHadEndedIt) {
    for (const bool isOnTheWay : {false, true}) {
        SCOPED_TRACE(isOnTheWay);
        MemoryStore store;
        StartedSeason stage(store);
        stage.Running().MarkGoldenTicketAsPurchased();
        stage.WinLevel(3);
        stage.ComeHome();
        stage.OpenLobby();
        // Measured once and used both ways: passing this time ends the season by the phone's clock
        // although the server still reports Activated, and passing its negative brings the clock
        // back to where it was.
        const TimeSpan ahead = stage.Running().data.GetRemainedTime();
        const auto setRight = [&stage, ahead] { stage.clock.Pass(-ahead); };
        stage.clock.Pass(ahead);
        stage.Answer(Activated, Season);
        stage.Run(0.5f);
        // On the way, the correction sits in the delegate that GoToMap calls, so the clock is
        // right again just before the menu opens. In the other case it is corrected while the
        // ending popup is still open.
        if (isOnTheWay)
            stage.place.onMainMenu = {*stage.manager, [&stage, setRight] {
                                          setRight();
                                          stage.OpenMainMenu();
                                      }};
        else
            setRight();
        stage.TakeLastRewards();
        EXPECT_TRUE(Scenes::FindNode("seasonPassButton"));
        EXPECT_EQ(stage.Lives(), 8);

        // The 12 badges from before and 16 new ones make 28, which passes the step at 25. The
        // rewards of the first step were taken at the mistaken end and must not come again, so the
        // second end adds just the golden 200 coins; the free reward of that step is a key.
        stage.WinLevel(4);
        stage.clock.Pass(ahead);
        stage.ComeHome();
        const int coins = stage.Coins();
        stage.TakeLastRewards();
        EXPECT_EQ(stage.Coins(), coins + 200);
        EXPECT_FALSE(stage.IsRunning());
    }
}

// The game may be killed at any write of the season's end. Each reward must be given once, and the season must end for
// good.
TEST(SeasonPassTest, LastRewardsAreGivenOnceWhenTheGameIsKilled) {
    MemoryStore owned;
    {
        StartedSeason stage(owned);
        stage.Running().MarkGoldenTicketAsPurchased();
        stage.WinLevel(7);
    }
    // Read from the store itself, as no game is running at this point. 1000 is used if the store
    // has no coin count.
    const int coins = owned.GetInt("CoinCount", 1000);
    int endings = 0;
    // Each round allows a different number of writes, from 0 to 11, plays the season's end on that
    // store and then starts the game again from what has reached dying.disk.
    for (int writes = 0; writes < 12; ++writes) {
        DyingStore dying(owned, writes);
        {
            StartedSeason stage(dying, Finished);
            stage.TakeLastRewards();
        }
        StartedSeason stage(dying.disk, Finished);
        if (stage.IsOpen<Popup_SeasonPassEventEnding>()) {
            ++endings;
            // The game may have died after the last reward was given but before the end was
            // recorded. The popup then comes back with nothing to claim, and confirmButton takes
            // the place of the other button.
            if (Scenes::FindNode("confirmAndGetRewardsButton")->IsActive())
                stage.TakeLastRewards();
            else
                stage.Tap("confirmButton");
        }
        stage.Run(0.5f);
        // 28 badges with the ticket bring 10 free and 100 golden coins from the first step and 200
        // golden ones from the second. The sum must not depend on how many writes got through or
        // on which of the two starts gave the rewards.
        EXPECT_EQ(stage.Coins(), coins + 10 + 100 + 200) << "game killed at write " << writes;
        EXPECT_FALSE(stage.IsRunning());
        EXPECT_EQ(stage.Lives(), 5);
    }
    // Both outcomes have to occur in the 12 rounds: an end that is still due after the restart and
    // one that is already complete. Otherwise the chosen range of writes would cover one side
    // only.
    EXPECT_GT(endings, 0);
    EXPECT_LT(endings, 12);
}

TEST(SeasonPassTest, BadgesAmongTheLastRewardsUnlockFurtherSteps) {
    // The closing brace in the pattern keeps it from matching the rewards of 100 and 1000 coins.
    // Just the free reward of the first step turns into 13 badges.
    const std::string season = std::regex_replace(Season, std::regex(R"("CoinReward", "count": 10\})"),
                                                  R"("SeasonPassBadgeReward", "count": 13})");
    MemoryStore store;
    StartedSeason stage(store, Activated, season);
    stage.Running().MarkGoldenTicketAsPurchased();
    // Three wins give 12 badges, and the 13 from the first reward make exactly 25, which passes
    // the second step while the end is being played. So the golden 100 and 200 coins are both due.
    stage.WinLevel(3);
    const int coins = stage.Coins();
    stage.Answer(Finished, season);
    stage.ComeHome();
    stage.TakeLastRewards();
    EXPECT_EQ(stage.Coins(), coins + 100 + 200);
    EXPECT_FALSE(stage.IsRunning());
}

// A new player has already seen the season end on this phone.
TEST(SeasonPassTest, RestoredGameGetsItsLastRewardsAfterTheSeasonEnded) {
    MemoryStore store;
    {
        StartedSeason stage(store, Finished);
        stage.Tap("confirmButton");
        stage.Run(0.5f);
        EXPECT_FALSE(stage.IsRunning());
        // Writes a badge count under the season's own key, as a restored save would, after this
        // phone has already recorded the end. The event then reports the loaded data. That old
        // record must not keep the next start from handing out the 10 coins of the first step.
        PersistentInt("SeasonPass_5_r1_EARNED_BADGES_COUNT").Set(12);
        stage.Events().Propagate(CloudServiceDataLoadFinishedEvent());
    }
    StartedSeason stage(store, Finished);
    const int coins = stage.Coins();
    stage.TakeLastRewards();
    EXPECT_EQ(stage.Coins(), coins + 10);
    EXPECT_FALSE(stage.IsRunning());
}

TEST(SeasonPassTest, NextSeasonStartsWithoutARestart) {
    std::string next = Season;
    // Each new text is as long as the one it replaces, so the second position holds whether or not
    // the first change is made. The other repetition makes it a new season of the same event,
    // starting 50,000 seconds later.
    next.replace(next.find("r1"), 2, "r2").replace(next.find("1742400000"), 10, "1742450000");
    MemoryStore store;
    StartedSeason stage(store);
    stage.ComeHome();
    stage.Answer(Activated, next);
    stage.ComeHome();
    EXPECT_EQ(stage.Running().data.eventRepetitionUuId, "r1")
        << "next season does not start before the last one has ended";
    stage.Answer(Finished, Season);
    stage.ComeHome();
    stage.Tap("confirmButton");
    stage.Run(0.5f);
    ASSERT_TRUE(stage.IsRunning());
    EXPECT_EQ(stage.Running().data.eventRepetitionUuId, "r2");
    EXPECT_TRUE(Scenes::FindNode("seasonPassButton"));
}

// --- The golden ticket

TEST(SeasonPassTest, TicketGivesAllItsStepsAfterAnInterruptedCelebration) {
    MemoryStore celebrated, killed;
    {
        StartedSeason stage(celebrated);
        stage.WinLevel(9);
        stage.clock.Pass(std::chrono::days(25));
        stage.ComeHome();
        stage.Running().ticket.OpenPurchasePopup();
        stage.Run(0.5f);
        // The second tap meets a package that is already being paid for and must not start another
        // payment.
        for (int taps = 0; taps < 2; ++taps) stage.TapButtonOf("shopPanel", "extraPackage", "purchaseButton");
        EXPECT_THAT(stage.market.bought, ElementsAre("ticket_extra"));
        stage.market.Pay("ticket_extra");
        EXPECT_EQ(stage.Running().badges.EarnedBadgesCount(), 36);
        // Copies the store right after the payment, before the celebration is confirmed. The count
        // is still 36 here, so this copy stands for a game killed while the two steps of the
        // ticket are owed, and its next start has to add them.
        killed = celebrated;
        stage.Run(0.5f);
        stage.Tap("continueButton");
        // 36 badges are already past the third step at 30, so the two steps of the ticket are the
        // final prizes at 40 and 55.
        EXPECT_EQ(stage.Running().badges.EarnedBadgesCount(), 55) << "steps of the ticket count up to the final prize";
        EXPECT_EQ(stage.Lives(), 8);
    }
    for (MemoryStore* store : {&celebrated, &killed}) {
        StartedSeason stage(*store);
        EXPECT_TRUE(stage.Running().IsGoldenTicketPurchased());
        EXPECT_EQ(stage.Running().badges.EarnedBadgesCount(), 55);
        EXPECT_EQ(stage.Lives(), 8) << "lives are filled at every start";
        // Three golden rewards, two final prizes and the free rewards of the first two steps make
        // seven. The free reward of the third step is missing, as isAutoClaim has it given without
        // a tap.
        EXPECT_THAT(stage.Running().steps.GetAllAvailableRewards(), testing::SizeIs(7));
        (*stage.player)->lifeManager.SetLife(3);
        // Just the title differs, but that is enough for the season to begin again in the next
        // menu. This must not count as a start of the game, which would fill the 3 lives up to 8.
        stage.Answer(Activated, std::string(Season).replace(Season.find("Spring"), 6, "Summer"));
        stage.ComeHome();
        EXPECT_EQ(stage.Lives(), 3) << "lives are not filled after new event data";
    }
}

TEST(SeasonPassTest, TicketIsCompleteWhenNewDataComeDuringItsPayment) {
    MemoryStore store;
    StartedSeason stage(store);
    stage.WinLevel(3);
    stage.clock.Pass(std::chrono::days(25));
    stage.ComeHome();
    stage.Running().ticket.OpenPurchasePopup();
    stage.Run(0.5f);
    stage.TapButtonOf("shopPanel", "extraPackage", "purchaseButton");
    // The pattern respects case, so it changes the title "Spring" and leaves the skin id "spring"
    // alone.
    stage.Answer(Activated, std::regex_replace(Season, std::regex("Spring"), "Summer"));
    stage.ComeHome();
    stage.market.Pay("ticket_extra");
    stage.Run(0.5f);
    EXPECT_TRUE(stage.IsOpen<Popup_SeasonPassGoldenTicketShop>()) << "bought ticket is celebrated";
    stage.ComeHome();
    // With 12 badges the next two steps are those at 25 and 30, so the count is raised to 30.
    EXPECT_EQ(stage.Running().badges.EarnedBadgesCount(), 30) << "ticket brings two more steps";
    EXPECT_EQ(stage.Lives(), 8);
}

// If the player taps the package once more, the store hands over what he has already paid for.
TEST(SeasonPassTest, AsksAboutAnInterruptedPaymentBeforeTheSeasonEnds) {
    const struct {
        std::string sku, card;
        int hours;  // from the start of the season to the time when it is on sale
        int coins;  // from everything that he has reached with it
    } cases[] = {{"ticket", "simplePackage", 25 * 24, 10 + 100},
                 {"ticket_extra", "extraPackage", 25 * 24, 10 + 100 + 200 + 30},
                 {"badges_2", "packageContainer", 28 * 24 + 1, 10 + 30}};
    // The third golden reward becomes a CoinReward without a count, and the sums above include
    // nothing for it. 12 badges give 10 coins, or 10 + 100 with the ticket. Two steps more add 200
    // and the 30 of the third free reward. 30 bought badges make 42, which passes all free steps:
    // 10 coins, a key and 30 coins.
    const std::string season = std::regex_replace(Season, std::regex("CharacterSkinReward"), "CoinReward");
    for (const auto& [sku, card, hours, coins] : cases) {
        MemoryStore killed;
        {
            StartedSeason stage(killed, Activated, season);
            stage.WinLevel(3);
            stage.clock.Pass(std::chrono::hours(hours));
            stage.ComeHome();
            // Badges need no such call. At 28 days and 1 hour an offer has just opened, and coming
            // home shows its popup.
            if (sku.starts_with("ticket")) stage.Running().ticket.OpenPurchasePopup();
            stage.Run(0.5f);
            stage.TapButtonOf("shopPanel", card, "purchaseButton");
            ASSERT_THAT(stage.market.bought, ElementsAre(sku));
        }
        for (const bool isPaid : {false, true}) {
            SCOPED_TRACE(sku + (isPaid ? ", paid" : ", not paid"));
            // Both answers start from a copy of the same killed game, so the rewards taken in one
            // round are not missing in the other.
            MemoryStore store = killed;
            StartedSeason stage(store, Finished, season);
            const int before = stage.Coins();
            ASSERT_TRUE(stage.IsOpen<Popup_ConfirmBox>());
            stage.Tap(isPaid ? "confirmButton" : "cancelButton");
            if (isPaid) {
                // The market belongs to the new stage and has sold nothing before, so the sku in
                // this list is the resumed purchase and not the interrupted one.
                EXPECT_THAT(stage.market.bought, ElementsAre(sku));
                stage.market.Pay(sku);
                stage.Run(0.5f);
                stage.Tap("continueButton");
                stage.Run(1);
            }
            stage.TakeLastRewards();
            EXPECT_EQ(stage.Coins(), before + (isPaid ? coins : 10));
            EXPECT_FALSE(stage.IsRunning());
        }
    }
}

TEST(SeasonPassTest, AsksAboutInterruptedTicketAndBadgePaymentsInTurn) {
    MemoryStore store;
    store.SetString("SeasonPass_5_r1_TICKET_IN_PAYMENT", "ticket");
    store.SetString("SeasonPass_5_r1_BADGES_IN_PAYMENT", "badges_1");
    // Ten badges pass the first step, so the ticket would bring a golden reward. With no step
    // passed, there would be no question about it.
    store.SetInt("SeasonPass_5_r1_EARNED_BADGES_COUNT", 10);
    StartedSeason stage(store, Finished);
    stage.Tap("cancelButton");
    // The first answer settles the ticket alone. The question about the badges is still open and
    // holds the end back.
    EXPECT_FALSE(stage.IsOpen<Popup_SeasonPassEventEnding>());
    stage.Tap("cancelButton");
    EXPECT_TRUE(stage.IsOpen<Popup_SeasonPassEventEnding>());
}

TEST(SeasonPassTest, AsksAboutEachInterruptedBadgePayment) {
    for (const bool isPaid : {false, true}) {
        SCOPED_TRACE(isPaid);
        MemoryStore store;
        // All open badge payments share one stored string, with one sku on each line.
        store.SetString("SeasonPass_5_r1_BADGES_IN_PAYMENT", "badges_1\nbadges_2");
        StartedSeason stage(store, Finished);
        for (const auto& [sku, badges] : {std::pair("badges_1", "(15)"), {"badges_2", "(30)"}}) {
            ASSERT_TRUE(stage.IsOpen<Popup_ConfirmBox>()) << sku;
            EXPECT_THAT(Scenes::FindNode("messageText")->Get<LocalText>()->GetText(), testing::HasSubstr(badges));
            stage.Tap(isPaid ? "confirmButton" : "cancelButton");
            if (!isPaid) continue;
            stage.market.Pay(sku);
            stage.Run(0.5f);
            stage.Tap("continueButton");  // leads to the season's lobby
            // The next question is put in the main menu, so the player has to go back there before
            // the loop goes on.
            stage.ComeHome();
        }
        EXPECT_EQ(stage.market.bought.size(), isPaid ? 2u : 0u);
        EXPECT_TRUE(stage.IsOpen<Popup_SeasonPassEventEnding>());
    }
}

TEST(SeasonPassTest, DoesNotAskAboutBadgesThatCanNoLongerBeUsed) {
    MemoryStore store;
    // The payment of 30 badges is asked about first and raises the count from 10 to 40. Without
    // the ticket, badges count up to the third step at 30, so another 15 would bring nothing and
    // their question is dropped.
    store.SetString("SeasonPass_5_r1_BADGES_IN_PAYMENT", "badges_2\nbadges_1");
    store.SetInt("SeasonPass_5_r1_EARNED_BADGES_COUNT", 10);
    StartedSeason stage(store, Finished);
    stage.Tap("confirmButton");
    stage.market.Pay("badges_2");
    stage.Run(0.5f);
    stage.Tap("continueButton");
    stage.ComeHome();
    EXPECT_THAT(stage.market.bought, ElementsAre("badges_2"));
    EXPECT_TRUE(stage.IsOpen<Popup_SeasonPassEventEnding>());
}

// With the ticket, there are more badges to earn.
TEST(SeasonPassTest, AsksAboutBadgesOnceTheTicketMakesThemUsable) {
    MemoryStore store;
    store.SetString("SeasonPass_5_r1_BADGES_IN_PAYMENT", "badges_1");
    // 40 badges are more than the 30 that can be used without the ticket. The ticket adds the
    // final prizes up to 55, so the 15 badges in payment are of use again.
    store.SetInt("SeasonPass_5_r1_EARNED_BADGES_COUNT", 40);
    StartedSeason stage(store);
    EXPECT_FALSE(stage.IsOpen<Popup_ConfirmBox>());
    stage.Running().MarkGoldenTicketAsPurchased();
    stage.ComeHome();
    EXPECT_TRUE(stage.IsOpen<Popup_ConfirmBox>());
}

TEST(SeasonPassTest, OnlyOneBadgePackageIsPaidForAtATime) {
    MemoryStore store;
    StartedSeason stage(store);
    SeasonPassSpecialOffersHandler& offers = stage.Running().specialOffers;
    // Asking for the same package twice is ignored without a message, while another package is
    // refused with one. As the box is checked before each request, neither of the first two may
    // have opened it.
    for (const char* sku : {"badges_1", "badges_1", "badges_2"}) {
        EXPECT_FALSE(stage.IsOpen<Popup_ConfirmBox>());
        offers.PurchaseSpecialOffer(offers.OfferOf(sku), 0);
    }
    EXPECT_THAT(stage.market.bought, ElementsAre("badges_1"));
    EXPECT_TRUE(stage.IsOpen<Popup_ConfirmBox>()) << "message says that another payment has to end first";
    stage.market.Pay("badges_1");
    // Once the first payment has ended, the same request that was refused above must go through.
    offers.PurchaseSpecialOffer(offers.OfferOf("badges_2"), 0);
    EXPECT_THAT(stage.market.bought, ElementsAre("badges_1", "badges_2"));
}

TEST(SeasonPassTest, OnlyOneTicketIsPaidForAtATime) {
    MemoryStore store;
    StartedSeason stage(store);
    SeasonPassGoldenTicketHandler& ticket = stage.Running().ticket;
    ticket.PurchaseSimpleGoldenTicket("", {});
    ticket.PurchaseSimpleGoldenTicket("", {});
    EXPECT_FALSE(stage.IsOpen<Popup_ConfirmBox>());
    // Both kinds of ticket share one payment at a time, so the extra one is refused while the
    // simple one is still open.
    ticket.PurchaseExtraGoldenTicket({});
    EXPECT_THAT(stage.market.bought, ElementsAre("ticket"));
    EXPECT_TRUE(stage.IsOpen<Popup_ConfirmBox>()) << "message says that another payment has to end first";
}

TEST(SeasonPassTest, AsksAboutAnInterruptedPaymentOnceItsPriceIsKnown) {
    MemoryStore store;
    store.SetString("SeasonPass_5_r1_TICKET_IN_PAYMENT", "slow");
    store.SetInt("SeasonPass_5_r1_EARNED_BADGES_COUNT", 10);
    // The quotes in the pattern keep "ticket_extra" as it is. The new sku has no entry in
    // market.prices, so the question has to wait at first.
    StartedSeason stage(store, Finished, std::regex_replace(Season, std::regex("\"ticket\""), "\"slow\""));
    EXPECT_FALSE(stage.IsOpen<Popup_ConfirmBox>());
    // A price in the market is not enough: the shop has to query it, and the event then makes the
    // season look at its open payments again without a new menu.
    stage.market.prices.emplace("slow", Money(Decimal(499, 2), "USD"));
    stage.shop.QueryPrices({}, {});
    stage.Events().Propagate(LiveOpsAnsweredEvent());
    stage.Run(0.5f);
    // Either failure has to leave the payment noted, so that the next visit to the menu asks
    // again. The second round shows this for the first failure, as it finds the box open after
    // ComeHome.
    for (const auto failure : {PurchaseFailureState::PurchaseFailed, PurchaseFailureState::ConsumeFailed}) {
        ASSERT_TRUE(stage.IsOpen<Popup_ConfirmBox>());
        stage.Tap("confirmButton");
        stage.market.Refuse("slow", failure);
        stage.Run(0.5f);
        EXPECT_EQ(Scenes::FindNode("messageText")->Get<LocalText>()->GetText(),
                  Localized("Message/Shop/IncompletePurchase"));
        stage.Tap("confirmButton");
        EXPECT_FALSE(stage.IsOpen<Popup_ConfirmBox>()) << "question is not repeated in the same menu";
        stage.ComeHome();
    }
}

TEST(SeasonPassTest, EndWaitsForAPaymentThatWasJustInterrupted) {
    for (const std::string sku : {"ticket", "badges_1"}) {
        SCOPED_TRACE(sku);
        MemoryStore store;
        store.SetInt("SeasonPass_5_r1_EARNED_BADGES_COUNT", 10);
        StartedSeason stage(store);
        ShopOpenPayment openPayment;
        SeasonPassSpecialOffersHandler& offers = stage.Running().specialOffers;
        if (sku == "ticket")
            stage.Running().ticket.PurchaseSimpleGoldenTicket("", {});
        else
            offers.PurchaseSpecialOffer(offers.OfferOf(sku), 0);
        EXPECT_EQ(OpenPayments("OffersInPayment").Get(), "") << "next start would tell him about it twice";
        // The refusal leaves the payment unfinished, and the player closes its message below. The
        // season must keep a note of it, because the question has to come before the end in the
        // next menu.
        stage.market.Refuse(sku, PurchaseFailureState::ConsumeFailed);
        stage.Run(0.5f);
        stage.Tap("confirmButton");
        stage.Answer(Finished, Season);
        stage.ComeHome();
        ASSERT_TRUE(stage.IsOpen<Popup_ConfirmBox>());
        stage.Tap("cancelButton");
        EXPECT_TRUE(stage.IsOpen<Popup_SeasonPassEventEnding>());
    }
}

TEST(SeasonPassTest, DoesNotAskAboutATicketAfterAnotherWasBought) {
    MemoryStore store;
    store.SetString("SeasonPass_5_r1_TICKET_IN_PAYMENT", "ticket");
    StartedSeason stage(store);
    stage.Running().ticket.PurchaseExtraGoldenTicket({});
    stage.ComeHome();
    EXPECT_FALSE(stage.IsOpen<Popup_ConfirmBox>()) << "question does not come during another payment";
    // The note about the simple ticket is still in the store at this point. Once the golden ticket
    // is owned, whichever kind it was, that payment could bring nothing more, so its question must
    // not return.
    stage.market.Pay("ticket_extra");
    stage.ComeHome();
    EXPECT_FALSE(stage.IsOpen<Popup_ConfirmBox>());
}

TEST(SeasonPassTest, DoesNotAskAboutATicketThatWouldBringNothing) {
    MemoryStore store;
    store.SetString("SeasonPass_5_r1_TICKET_IN_PAYMENT", "ticket");
    // The store has no badge count, so no step is passed and the ticket would unlock no golden
    // reward.
    StartedSeason stage(store, Finished);
    EXPECT_FALSE(stage.IsOpen<Popup_ConfirmBox>());
    EXPECT_TRUE(stage.IsOpen<Popup_SeasonPassEventEnding>());
}

TEST(SeasonPassTest, EndWaitsThreeDaysForAMissingPrice) {
    const std::string season = std::regex_replace(Season, std::regex("\"ticket\""), "\"unpriced\"");
    MemoryStore store;
    store.SetString("SeasonPass_5_r1_TICKET_IN_PAYMENT", "unpriced");
    store.SetInt("SeasonPass_5_r1_EARNED_BADGES_COUNT", 10);
    StartedSeason stage(store, Finished, season);
    EXPECT_FALSE(stage.IsOpen<Popup_SeasonPassEventEnding>());
    // Sets the phone's clock far ahead, which must not shorten the wait. What counts is the
    // server's time, set below to one and then four days after the season's endTime of 1745000000.
    stage.clock.Pass(std::chrono::days(40));
    for (const int days : {1, 4}) {
        stage.time.RefreshTimeSyncWithServer(1745000000 + days * 24 * 3600);
        // The number of days becomes the title, so each answer differs from the one before and is
        // taken up as new data.
        stage.Answer(Finished, std::regex_replace(season, std::regex("Spring"), std::to_string(days)));
        stage.ComeHome();
        EXPECT_EQ(stage.IsOpen<Popup_SeasonPassEventEnding>(), days > 3)
            << "end waits three days by the server's clock";
    }
}

TEST(SeasonPassTest, TicketIsOfferedOncePerGameStart) {
    using Offer = Popup_SeasonPassGoldenTicketPurchasingOffer;
    std::string season = Season;
    // Position 1 lies just behind the opening brace of Season, so the new field becomes the first
    // one and its text has to end with a comma. Other tests add their fields in the same way.
    season.insert(1, R"("goldenTicketPurchasingOfferData": {"isActive": true, "minStepRequired": 0}, )");
    MemoryStore store;
    StartedSeason stage(store, Activated, season);
    stage.ComeHome();
    EXPECT_FALSE(stage.IsOpen<Offer>()) << "ticket is not offered before a step is passed";
    stage.WinLevel(3);
    stage.ComeHome();
    EXPECT_TRUE(stage.IsOpen<Offer>());
    // The season begins again with the new title. That the ticket was offered must outlast this,
    // so it has to be remembered for the whole run of the game.
    stage.Answer(Activated, std::regex_replace(season, std::regex("Spring"), "Summer"));
    for (int menus = 0; menus < 2; ++menus) stage.ComeHome();
    EXPECT_FALSE(stage.IsOpen<Offer>()) << "ticket is not offered again after new event data";
}

TEST(SeasonPassTest, AnalyticsNameTheBoughtTicket) {
    std::vector<std::string> heard;
    MemoryStore store;
    StartedSeason stage(store);
    AnalyticsManager::RegisterAnalyticsProvider(std::make_unique<HeardFacts>(heard, "SeasonPass:"));
    AnalyticsManager::SetInitialized({stage.shop, [] { return true; }});
    stage.Running().ticket.PurchaseSimpleGoldenTicket("", {});
    // The payment starts under one set of data and ends under another. The season that is told of
    // the payment must still know which kind of ticket it was for.
    stage.Answer(Activated, std::regex_replace(Season, std::regex("Spring"), "Summer"));
    stage.ComeHome();
    stage.market.Pay("ticket");
    EXPECT_EQ(heard.back(), "SeasonPass:TicketPurchase:EMPTY:Type_SeasonPassSimpleGoldenTicketShopPackage");
}

// The store hands over a package that was paid for before the game was closed. It was the second one of its offer.
TEST(SeasonPassTest, AnalyticsNameBadgesThatWerePaidForEarlier) {
    const std::string package = R"({"sku": "badges_1", "badgeCountAwarded": 15})";
    std::string season = Season;
    // The added package goes in front, so badges_1 moves from index 0 to index 1 within the first
    // offer.
    season.insert(season.find(package), R"({"sku": "badges_0", "badgeCountAwarded": 5}, )");
    std::vector<std::string> heard;
    MemoryStore store;
    store.SetString("SeasonPass_5_r1_BADGES_IN_PAYMENT", "badges_1");
    StartedSeason stage(store, Finished, season);
    AnalyticsManager::RegisterAnalyticsProvider(std::make_unique<HeardFacts>(heard, "SeasonPass:SpecialOffer"));
    AnalyticsManager::SetInitialized({stage.shop, [] { return true; }});
    stage.Tap("confirmButton");
    stage.market.Pay("badges_1");
    // Package_0 is the first entry of offers, and Offer_1 is the second package within it.
    // Cycle_-1 is the number that the schedule also gives before its first seven days are over.
    EXPECT_THAT(heard, ElementsAre("SeasonPass:SpecialOffer:Package_0:Offer_1:Cycle_-1"));
}

// --- Special offers

TEST(SeasonPassTest, SpecialOffersOpenOnSchedule) {
    MemoryStore store;
    StartedSeason stage(store);
    const SeasonPassSpecialOffersData data{7, 48, {{}, {}, {}}};
    const SeasonPassSpecialOffersProfiler offers(data, stage.Running().stored);
    const DateTime start = stage.clock.now;
    // Cycles last 7 days, and each is open for 48 hours. At 7 days and 1 hour, cycle 1 sells offer
    // 0, until day 9. From then on the index names offer 1, which is closed until cycle 2 and open
    // on day 15. Cycle 4 stays with offer 2, as there is no further one. On the exact hour of day
    // 7 the offer is not open yet.
    const struct {
        int hours, cycle, group;
        bool isOpen;
    } cases[] = {{0, -1, 0, false},        {6 * 24, -1, 0, false}, {7 * 24, 1, 0, false}, {7 * 24 + 1, 1, 0, true},
                 {9 * 24 - 1, 1, 0, true}, {9 * 24, 1, 1, false},  {15 * 24, 2, 1, true}, {22 * 24, 3, 2, true},
                 {29 * 24, 4, 2, true},    {-24, -1, 0, false}};
    for (const auto& [hours, cycle, group, isOpen] : cases) {
        stage.clock.now = start + std::chrono::hours(hours);
        EXPECT_EQ(offers.GetCurrentCycleIndex(), cycle) << hours;
        EXPECT_EQ(offers.GetCurrentPackageIndex(), group) << hours;
        EXPECT_EQ(offers.IsCycleReached(), isOpen) << hours;
    }
    stage.Running().stored.lastOfferCycle.Set(4);
    // StartOnce keeps the stored start as long as the phone's clock alone says that it lies in the
    // future. After the server has confirmed the time, a start in the future is known to be wrong,
    // and the schedule begins anew. The stored cycle 4 must not hold back cycle 1 of the new
    // schedule.
    stage.clock.now = start - std::chrono::days(60);
    offers.StartOnce();
    stage.clock.Pass(std::chrono::days(8));
    EXPECT_FALSE(offers.ShouldShowPopup()) << "schedule does not restart, as the phone's clock may just be behind";
    stage.time.RefreshTimeSyncWithServer(stage.clock.now.UnixSeconds());  // so it was ahead when the season began
    offers.StartOnce();
    stage.clock.Pass(std::chrono::days(8));
    EXPECT_TRUE(offers.ShouldShowPopup());
    stage.Running().stored.lastBoughtOffer.Set(2);
    stage.clock.now = start + std::chrono::days(29);
    EXPECT_FALSE(offers.IsCycleReached()) << "offer that was bought does not open again";
}

TEST(SeasonPassTest, SpecialOfferSellsWhatItShows) {
    MemoryStore store;
    StartedSeason stage(store);
    stage.ComeHome();
    EXPECT_FALSE(Scenes::FindNode("seasonOffersButton"));
    // This is 47 hours into the first offer, so its popup opens with one hour left. Two hours
    // later the offer is over while its popup is still open, and the package on the screen must
    // still be sold.
    stage.clock.Pass(std::chrono::hours(7 * 24 + 47));
    stage.ComeHome();
    ASSERT_TRUE(stage.IsOpen<Popup_SeasonPassSpecialOffers>());
    stage.clock.Pass(std::chrono::hours(2));
    stage.TapButtonOf("shopPanel", "packageContainer", "purchaseButton");
    EXPECT_THAT(stage.market.bought, ElementsAre("badges_1"));
    stage.Answer(Activated, std::regex_replace(Season, std::regex("Spring"), "Summer"));  // new data during the payment
    stage.ComeHome();
    stage.market.Pay("badges_1");
    stage.Run(0.5f);
    EXPECT_TRUE(Scenes::FindNode("celebrationPanel"));
    EXPECT_EQ(stage.Running().badges.EarnedBadgesCount(), 15);
    // The bought offer is recorded by its index, 0 for the first one, even though new data arrived
    // during the payment.
    EXPECT_EQ(stage.Running().stored.lastBoughtOffer.Get(-1), 0);

    stage.Running().badges.IncreaseEarnedBadgesCount(100);
    // The clock now stands at 15 days and 1 hour, within the second offer's time from day 14 to
    // day 16. So the button is missing because of the 115 badges and not because of the schedule.
    stage.clock.Pass(std::chrono::days(6));
    stage.ComeHome();
    EXPECT_FALSE(Scenes::FindNode("seasonOffersButton")) << "offers disappear when no badges are left to earn";
}

// This must hold even if all offers sell the same package.
TEST(SeasonPassTest, ResumedBadgePaymentLeavesTheNextOfferOpen) {
    for (const std::string& season : {Season, std::regex_replace(Season, std::regex("badges_2"), "badges_1")}) {
        MemoryStore store;
        StartedSeason stage(store, Activated, season);
        // On day 10 the first offer is over and the second is the next to come. The resumed
        // payment must not be booked on that one, so its button has to be there at 14 days and 1
        // hour. In the second variant both offers sell badges_1, so the sku cannot tell them
        // apart.
        stage.clock.Pass(std::chrono::days(10));
        stage.Running().stored.badgesInPayment.Set("badges_1");
        stage.Answer(Activated, std::regex_replace(season, std::regex("Spring"), "Summer"));
        stage.ComeHome();
        stage.Tap("confirmButton");
        stage.market.Pay("badges_1");
        EXPECT_EQ(stage.Running().badges.EarnedBadgesCount(), 15);
        stage.clock.Pass(std::chrono::hours(4 * 24 + 1));
        stage.ComeHome();
        EXPECT_TRUE(Scenes::FindNode("seasonOffersButton"));
    }
}

// The offer's popup is open meanwhile, so the menu does not replace the button.
TEST(SeasonPassTest, SpecialOfferButtonShowsTheOffersTimeAfterTheClockRanAhead) {
    MemoryStore store;
    StartedSeason stage(store);
    stage.clock.Pass(std::chrono::hours(7 * 24 + 30));  // the offer ends in 18 hours, the season much later
    stage.ComeHome();
    // Two days ahead, the offer looks finished; two days back, its 18 hours count again. The stage
    // runs for a second and a half after each change, so that the button's timer can take notice.
    for (const int days : {2, -2}) {
        stage.clock.Pass(std::chrono::days(days));
        stage.Run(1.5f);
    }
    const Ptr<Node> button = Scenes::FindNode("seasonOffersButton");
    ASSERT_TRUE(button);
    EXPECT_TRUE(button->FindNode("detailedTimerText")->IsActive());
}

TEST(SeasonPassTest, SpecialOfferOpensWithoutWaitingForTheStore) {
    MemoryStore store;
    StartedSeason stage(store);
    const auto sell = [&stage](const std::string& sku) {
        const auto package = std::make_shared<ShopCoinPackage>();
        package->sku = sku;
        stage.shop.AddPackage("others", package);
    };
    sell("badges_1");
    // The price of badges_1 becomes known here. Then a package without a price is added and the
    // market stops answering, so the shop's prices stay incomplete. An offer may depend on the
    // prices of its own packages, but not on those of others.
    stage.shop.QueryPrices({}, {});
    sell("unpriced");
    stage.market.answersPrices = TestMarket::AnswersPrices::Never;
    stage.clock.Pass(std::chrono::days(8));
    stage.ComeHome();
    EXPECT_TRUE(stage.IsOpen<Popup_SeasonPassSpecialOffers>());
}

TEST(SeasonPassTest, SpecialOfferEndsWithItsSeason) {
    MemoryStore store;
    StartedSeason stage(store);
    stage.clock.Pass(std::chrono::hours(28 * 24 + 1));
    const SeasonPassEventController& season = stage.Running();
    // The season ends before the 48 hours of this last offer are over, so the time left is cut to
    // that of the season. The second check makes sure that the two are not equal just because both
    // are zero.
    EXPECT_EQ(season.specialOffers.GetRemainedTime(), season.data.GetRemainedTime());
    EXPECT_GT(season.data.GetRemainedTime(), TimeSpan());
}

TEST(SeasonPassTest, SpecialOfferShowsTheSeasonEndOnceTimeIsUp) {
    MemoryStore store;
    StartedSeason stage(store);
    stage.clock.Pass(std::chrono::hours(28 * 24 + 1));
    stage.ComeHome();
    ASSERT_TRUE(stage.IsOpen<Popup_SeasonPassSpecialOffers>());
    stage.clock.Pass(stage.Running().data.GetRemainedTime());
    stage.Answer(Finished, Season);
    // The popup was opened before the time was up, so its button can still be tapped. The tap must
    // lead to the season's end and must not start a payment.
    stage.TapButtonOf("shopPanel", "packageContainer", "purchaseButton");
    EXPECT_THAT(stage.market.bought, IsEmpty());
    EXPECT_TRUE(stage.IsOpen<Popup_SeasonPassEventEnding>());
}

TEST(SeasonPassTest, EndWaitsForBadgesInPaymentAfterNewData) {
    MemoryStore store;
    StartedSeason stage(store);
    stage.clock.Pass(std::chrono::hours(28 * 24 + 1));
    stage.ComeHome();
    stage.TapButtonOf("shopPanel", "packageContainer", "purchaseButton");
    stage.Answer(Finished, std::regex_replace(Season, std::regex("Spring"), "Summer"));
    stage.ComeHome();
    EXPECT_FALSE(stage.IsOpen<Popup_SeasonPassEventEnding>());
    const int coins = stage.Coins();
    stage.market.Pay("badges_2");
    stage.Run(0.5f);
    stage.Tap("continueButton");
    stage.TakeLastRewards();
    // The 30 bought badges are the only ones here and reach the third step exactly, which counts
    // as passed. The free rewards are 10 coins, a key and 30 coins.
    EXPECT_EQ(stage.Coins(), coins + 10 + 30);
    EXPECT_FALSE(stage.IsRunning()) << "season ends, as no popup is left above the menu";
}

TEST(SeasonPassTest, BadgePaymentDuringALevelDoesNotLeaveTheLevel) {
    for (const bool isInLevel : {false, true}) {
        MemoryStore store;
        StartedSeason stage(store);
        stage.clock.Pass(std::chrono::hours(7 * 24 + 1));
        stage.ComeHome();
        stage.TapButtonOf("shopPanel", "packageContainer", "purchaseButton");
        // With the offer's popup closed, the payment ends while the player is doing something
        // else. From the map, continueButton leads to the lobby, but it must not pull a player out
        // of a level.
        stage.manager->ClosePopup(true);
        if (isInLevel) stage.place.place = PlayersPlace::Place::Level;
        stage.market.Pay("badges_1");
        stage.Run(0.5f);
        stage.Tap("continueButton");
        stage.Run(1);
        EXPECT_EQ(bool(stage.Running().lobby.Shown()), !isInLevel);
        EXPECT_FALSE(stage.IsOpen<Popup_SeasonPassSpecialOffers>());
    }
}

// --- Stories

// A map on which the season's stories end at once.
struct SeasonStories : MapScenarios {
    SeasonStories() { ServiceLocator::Register(*this); }
    bool IsInMap() const override { return true; }
    void PlayScenario(const ResourceScenarioConfig& story, Delegate<> onFinish, bool) override {
        // Keeps the part behind the last slash. Without a slash, rfind gives npos, and npos + 1
        // wraps around to 0, so the whole path is kept.
        played.push_back(story.resourcePath.substr(story.resourcePath.rfind('/') + 1));
        onFinish();
    }
    std::vector<std::string> played;
};

TEST(SeasonPassTest, LobbyPlaysTheStoriesOfPassedStepsOnce) {
    // Index 1 is listed before index 0, yet its story is expected second, so stories follow the
    // order of the steps and not of the data. The entry of type 1 also belongs to the first step,
    // but it has to wait until the ticket is bought. Seven wins pass both steps.
    const std::string stories = R"("stepScenarios": [
        {"stepIndex": 1, "type": 0, "rewardScenario": {"resourcePath": "liveops/seasonpass/stories/twenty-steps"}},
        {"stepIndex": 0, "type": 0, "rewardScenario": {"resourcePath": "liveops/seasonpass/stories/ten-steps"}},
        {"stepIndex": 0, "type": 1, "rewardScenario": {"resourcePath": "liveops/seasonpass/stories/intro"}}], )";
    MemoryStore store;
    StartedSeason stage(store, Activated, std::string(Season).insert(1, stories));
    const SeasonStories map;
    stage.WinLevel(7);
    stage.ComeHome();
    stage.OpenLobby();
    stage.Run(25);
    EXPECT_THAT(map.played, ElementsAre("ten-steps", "twenty-steps"));
    stage.Running().ticket.PurchaseSimpleGoldenTicket("", {});
    stage.market.Pay("ticket");
    stage.Running().lobby.OpenLobby();
    stage.Run(10);
    EXPECT_THAT(map.played, ElementsAre("ten-steps", "twenty-steps", "intro")) << "ticket has stories of its own";
}

// The lobby is still showing the player's progress when he buys the ticket, which has stories of its own.
TEST(SeasonPassTest, StoriesWaitUntilTheTicketIsCelebrated) {
    const std::string story = R"("stepScenarios": [
        {"stepIndex": 0, "type": 1, "rewardScenario": {"resourcePath": "liveops/seasonpass/stories/intro"}}], )";
    MemoryStore store;
    StartedSeason stage(store, Activated, std::string(Season).insert(1, story));
    const SeasonStories map;
    stage.WinLevel(3);
    stage.ComeHome();
    stage.OpenLobby();
    stage.Running().ticket.OpenPurchasePopup();
    stage.Run(0.5f);
    stage.TapButtonOf("shopPanel", "simplePackage", "purchaseButton");
    stage.market.Pay("ticket");
    stage.Run(10);
    // The same ten seconds are enough for the story once continueButton was tapped, so here it is
    // being held back and not just late.
    EXPECT_THAT(map.played, IsEmpty());
    stage.Tap("continueButton");
    stage.Run(10);
    EXPECT_THAT(map.played, ElementsAre("intro"));
}

// On the way to the story, the main menu opens and the season begins again with the new data.
TEST(SeasonPassTest, StoryOfARewardLeadsBackToTheLobbyAfterNewData) {
    const std::string season = std::regex_replace(Season, std::regex(R"("CoinReward", "count": 10\})"),
                                                  R"("SeasonPassBadgeReward", "count": 1,
        "rewardPresentationScenarioConfig": {
            "rewardClaimPresentationScenario": {"resourcePath": "liveops/seasonpass/stories/intro"}}})");
    MemoryStore store;
    StartedSeason stage(store, Activated, season);
    // Unlike its base, this map answers with the player's real place, which is set to Elsewhere
    // while he is in the lobby. So the story first needs a way to the map, and PlayersPlace opens
    // the main menu there, where the season takes up the title "Summer".
    struct : SeasonStories {
        bool IsInMap() const override { return Transitions().IsInMap(); }
    } map;
    stage.WinLevel(3);
    stage.ComeHome();
    stage.OpenLobby();
    stage.place.place = PlayersPlace::Place::Elsewhere;
    stage.Run(8);
    stage.Answer(Activated, std::regex_replace(season, std::regex("Spring"), "Summer"));
    stage.TapButtonOf("trackContent", "bottomReward", "claimButton");
    stage.Run(10);
    EXPECT_THAT(map.played, ElementsAre("intro"));
    EXPECT_EQ(stage.Running().data.seasonPassTitle.GetValue(), "Summer");
    EXPECT_TRUE(stage.Running().lobby.Shown());
}

TEST(SeasonPassTest, SeasonFinishedByADeveloperGoesOnAtTheNextStart) {
    MemoryStore store;
    {
        StartedSeason stage(store);
        stage.ComeHome();
        DevOptions::Run("SeasonPass", "Finish");
        stage.Run(0.5f);
        stage.Tap("confirmButton");
        stage.ComeHome();
        EXPECT_FALSE(Scenes::FindNode("seasonPassButton"));
    }
    // The end that the developer asked for must leave nothing in the store that marks the season
    // as over, or this start would show no button.
    const StartedSeason stage(store);
    EXPECT_TRUE(Scenes::FindNode("seasonPassButton"));
}

TEST(SeasonPassTest, MapIsLoadedAgainAfterADevelopersStory) {
    MemoryStore store;
    StartedSeason stage(store);
    const SeasonStories map;
    // SeasonStories claims to be in the map, so the story can play at once. The stage's place says
    // otherwise, and its change to Map shows that the map was loaded afterwards.
    stage.place.place = PlayersPlace::Place::Elsewhere;
    DevOptions::Run("SeasonPass", "Force Play Intro Scenario");
    EXPECT_TRUE(stage.place.IsInMap());
}

// --- The server

// While the season lasts, the wardrobe offers the clothes of its steps, and tapping them leads to their step.
TEST(SeasonPassTest, WardrobeOpensTheStepOfItsClothes) {
    MemoryStore store;
    // StartedSeason would start the season in its constructor. Here the characters and their
    // clothes are set up first, so that the season finds them when it starts.
    SeasonPassStage stage(store);
    const auto characters = Load<AuthoredConfiguration>("configurations/CharactersManager");
    const auto clothes = Load<AuthoredConfiguration>("configurations/CharacterSkins");
    for (const auto* authored : {&characters, &clothes}) (*authored)->RegisterSelf(stage.configurations);
    PeopleServices people;
    const Ptr<CharacterSkinData> feast = people.skins->available.GetCharacterSkinById("nila-feast");
    // The lower-case pattern changes the skin id in the third golden reward and leaves the title
    // alone.
    stage.Answer(Activated, std::regex_replace(Season, std::regex("spring"), "nila-feast"));
    stage.OpenMainMenu();
    ASSERT_TRUE(feast->IsAvailable());

    const std::string card = feast->GetComponent<WardrobeAssetComponent>()->resourcePath;
    int purchases = 0;
    const auto buy = [&purchases](CharacterSkinData&) { ++purchases; };
    // Puts a new card into the popup that is now in front and taps it. The delegate just counts
    // purchases: while the season offers the clothes, the tap has to lead to the lobby and leave
    // the count at 0.
    const auto tapCard = [&] {
        Template::Find(card)
            ->Place<WardrobeSkinElement>(stage.manager->CurrentPopup()->GetNode())
            ->Setup(*feast, {}, {*people.skins, buy});
        stage.Tap("purchaseButton");
    };
    tapCard();
    EXPECT_EQ(purchases, 0);
    stage.Run(3);
    EXPECT_TRUE(stage.liveOps.Find<SeasonPassEventController>()->lobby.Shown());
    EXPECT_TRUE(stage.manager->GetPopup<Popup_SeasonPassLobbyBubblePresentation>());
    stage.manager->CloseCurrentState();
    stage.OpenMainMenu();
    // Pausing the events takes the season away, and its hold on the clothes with it. The same card
    // then sells them like other clothes.
    stage.liveOps.Pause();
    EXPECT_FALSE(feast->IsAvailable());
    tapCard();
    EXPECT_EQ(purchases, 1) << "wardrobe may sell them after the season";
}

TEST(SeasonPassTest, ReportsACompletedPremiumPassOnce) {
    std::string season = Season;
    // Replacing zero characters inserts the new fields in front of "seasonPassType".
    season.replace(season.find("\"seasonPassType\""), 0,
                   R"("statisticsCondition": {"whenAllPremiumRewardsPassed": true},
                       "giftCode": {"localizedStrings": [{"languageCode": "en", "value": "SPRING25"}]},)");
    MemoryStore store;
    GameServer server;
    server.AddEvent({.api = gameserver::Event::Api::Older, .id = "5", .repetition = "r1"});
    store.SetString("GAME_SERVER_URLS", server.AddressList());
    StartedSeason stage(store, Activated, season);
    DeviceService<Web> web;
    ServiceLocator::Register(web);
    std::vector<std::unique_ptr<AuthoredConfiguration>> configurations;
    for (const std::string name : {"URLRepository", "ServerConnectionFactory", "UserCohortCommunicationFactory",
                                   "UserCohortAssignmentManager"}) {
        configurations.push_back(Load<AuthoredConfiguration>("configurations/" + name));
        configurations.back()->RegisterSelf(stage.configurations);
    }
    ServerServices lines;
    lines.userProfile->Init({});
    // The server, the web and the game are moved on in turn, a step each, for at most 3000 frames.
    // The condition is asked once more at the end, so running out of frames gives false.
    const auto wait = [&](const auto& condition) {
        for (int frame = 0; frame < 3000 && !condition(); ++frame) {
            server.Poll();
            web.Poll();
            stage.Step();
        }
        return condition();
    };

    const auto textOf = [](std::string_view name) { return Scenes::FindNode(name)->Get<Text>()->GetText(); };
    stage.ComeHome();
    stage.OpenLobby();
    EXPECT_TRUE(wait([&] { return textOf("participantsText") == "0"; }));
    EXPECT_NE(textOf("giftCodeText"), "SPRING25");
    stage.Running().MarkGoldenTicketAsPurchased();
    // Eight wins make 32 badges, past the last of the three steps at 30. With the ticket, all
    // golden rewards are passed, and the report does not wait for the final prizes at 40 and 55.
    stage.WinLevel(8);
    // On the second visit areStatisticsSent is already set, so that check passes at once. It is
    // the count of requests below that shows that nothing was sent again.
    for (int openings = 0; openings < 2; ++openings) {
        stage.ComeHome();
        stage.OpenLobby();
        EXPECT_TRUE(wait([&] { return stage.Running().stored.areStatisticsSent.Get(); }));
        EXPECT_EQ(textOf("giftCodeText"), "SPRING25");
    }
    EXPECT_EQ(server.Asked("POST /token/player_event/season_pass/").size(), 1u);
}

TEST(SeasonPassTest, RulesShowALinkOnlyIfItIsValid) {
    for (const auto& [link, isThere] :
         {std::pair<std::string, bool>("", false), {"example.org", false}, {"https://example.org/festival", true}}) {
        // This text ends inside the open quotes of "value", where the link goes. The piece added
        // below closes the quotes and brackets, so the two belong together.
        const std::string page = R"("socialLink": {"localizedStrings": [{"languageCode": "en", "value": ")" + link;
        MemoryStore store;
        StartedSeason stage(store, Activated, std::string(Season).insert(1, page + R"("}]}, )"));
        stage.ComeHome();
        stage.OpenLobby();
        stage.Tap("infoButton");
        EXPECT_EQ(Scenes::FindNode("linkButton")->IsActive(), isThere) << link;
        if (!isThere) continue;
        stage.Tap("linkButton");
        EXPECT_THAT(stage.device.openedLinks, ElementsAre(link));
    }
}

TEST(SeasonPassTest, TrackRunsInReadingDirection) {
    for (const std::string language : {"en", "fa"}) {
        MemoryStore store;
        const std::string raffle = R"("statisticsCondition": {"whenAllPremiumRewardsPassed": true}, )";
        StartedSeason stage(store, Activated, std::string(Season).insert(1, raffle));
        stage.localization.SetCurrentLanguageCode(language);
        stage.WinLevel(3);
        stage.ComeHome();
        stage.OpenLobby();
        stage.Run(8);  // until the lobby has moved past the first step
        const Node& passed = Scenes::Find<SeasonPassLobbyStepPresentation>()->GetNode();
        const Node& prize = Scenes::Find<SeasonPassLobbyFinalPrizePresentation>()->GetNode();
        std::vector<float> way;
        // The nodes are wrapped in std::cref because a braced list holds copies of its elements.
        // From left to right, ticket button, first step, divider and prize are expected in this
        // order. In "fa" the track is mirrored, so the positions are reversed before the check.
        for (const Node& part : {std::cref(*Scenes::FindNode("ticketButton")), std::cref(passed),
                                 std::cref(*Scenes::FindNode("divider")), std::cref(prize)})
            way.push_back(part.WorldPosition().x);
        if (language == "fa") std::ranges::reverse(way);
        EXPECT_TRUE(std::ranges::is_sorted(way)) << language << ": " << testing::PrintToString(way);
        const auto placeOf = [](std::string_view name) { return Scenes::FindNode(name)->WorldPosition().x; };
        EXPECT_EQ(placeOf("inLotteryText") < placeOf("participantsText"), language == "en");

        ServiceLocator::Find<TutorialManager>().ShowTutorial(110, {}, {});
        const Node& hand = *Scenes::FindNode("alignParentRectTransform")->FindNode("pointerSample");
        EXPECT_NEAR(hand.WorldPosition().x, passed.WorldPosition().x, 150) << "tutorial points to the first step";
    }
}

TEST(SeasonPassTest, TrackMovesOnlyAfterTheTutorialIsClosed) {
    MemoryStore store;
    // Stored before the start, this 0 keeps StartedSeason from marking the tutorial as seen, so
    // the lobby opens with it.
    store.SetInt(TutorialManager::TutorialShowedString(110), 0);
    StartedSeason stage(store, Activated, AsServed("SeasonPass"));
    stage.Running().badges.IncreaseEarnedBadgesCount(60);
    stage.Running().lobby.OpenLobby();
    stage.Run(2);
    const auto placeOfFirst = [] { return Scenes::FindNode("firstStep")->WorldPosition().x; };
    const float shown = placeOfFirst();
    // The same 15 seconds pass with the tutorial open and after it is closed. The 60 badges give
    // the track a reason to move, so a first step that stands still is being held by the tutorial.
    stage.Run(15);
    EXPECT_FLOAT_EQ(placeOfFirst(), shown);
    stage.Tap("touchCancelSceneNode");
    stage.Run(15);
    EXPECT_LT(placeOfFirst(), shown);
}

TEST(SeasonPassTest, LobbyOpensAtTheEndOfAPassedTrack) {
    MemoryStore store;
    StartedSeason stage(store);
    stage.Running().MarkGoldenTicketAsPurchased();
    // 100 badges are past the last final prize at 55, and the ticket is needed for these prizes,
    // so the whole track is passed.
    stage.Running().IncreaseBadgeCount(100);
    stage.Running().stored.areStatisticsSent.Set(true);  // the lobby tells of the lottery
    stage.ComeHome();
    stage.OpenLobby();
    EXPECT_TRUE(Scenes::FindNode("chestIcon")->IsActive());
    EXPECT_FALSE(Scenes::FindNode("ticketButton")->Get<Button>()->IsActive()) << "bought ticket cannot be pressed";
    EXPECT_FALSE(stage.IsOpen<Popup_ClaimReward>()) << "final prize waits until the message is closed";
    stage.Tap("confirmButton");
    EXPECT_TRUE(stage.IsOpen<Popup_ClaimReward>()) << "final prize is handed over";
}

// The lobby begins its animation again then, from the step that was last reached.
TEST(SeasonPassTest, TrackKeepsItsPlaceWhenTheTicketIsBoughtWhileItMoves) {
    MemoryStore store;
    StartedSeason stage(store, Activated, AsServed("SeasonPass"));
    stage.ComeHome();
    stage.Running().badges.IncreaseEarnedBadgesCount(9);
    stage.OpenLobby();
    const Node& divider = *Scenes::FindNode("divider");
    const float before = divider.Position().x;
    // Waits until the track is well on its way, so that the purchase falls into the movement. If
    // it has not moved after 20 seconds, the test stops here.
    ASSERT_TRUE(stage.RunUntil([&divider, before] { return divider.Position().x > before + 30; }, 20));
    stage.Running().MarkGoldenTicketAsPurchased();
    stage.Run(25);
    const float place = divider.Position().x;
    // Puts the lobby into its finished state without an animation. If the animation that the
    // purchase restarted ended in the right place, the divider does not move.
    stage.Running().lobby.Shown()->Debug_UpdateVisualsImmediately();
    EXPECT_FLOAT_EQ(place, divider.Position().x);
}

// They may come from a reward that is claimed as soon as the lobby opens.
TEST(SeasonPassTest, LobbyShowsBadgesThatComeWhileItsTrackMoves) {
    const std::string season = std::regex_replace(Season, std::regex(R"("CoinReward", "count": 10\})"),
                                                  R"("SeasonPassBadgeReward", "count": 13})");
    MemoryStore store;
    StartedSeason stage(store, Activated, season);
    stage.WinLevel(3);
    stage.ComeHome();
    stage.OpenLobby();
    stage.Run(15);
    // The first visit has already shown the 12 badges. On the second, the reward is claimed soon
    // after the lobby opens and adds 13, and the sum of 25 has to unlock the second step without
    // another visit.
    stage.ComeHome();
    stage.OpenLobby();
    stage.TapButtonOf("trackContent", "bottomReward", "claimButton");
    stage.Run(15);
    const auto steps = Scenes::FindNode("trackContent")->FindAll<SeasonPassLobbyStepPresentation>();
    EXPECT_TRUE(steps.at(1)->BottomReward().GetNode().FindNode("claimButton")->IsActive()) << "second step is passed";
}

// The lobby is still looking through the steps, because a reward was claimed just before.
TEST(SeasonPassTest, AllGoldenRewardsCanBeClaimedOnceTheTicketIsBought) {
    MemoryStore store;
    StartedSeason stage(store);
    stage.WinLevel(7);
    stage.ComeHome();
    stage.OpenLobby();
    stage.Run(15);
    stage.TapButtonOf("trackContent", "bottomReward", "claimButton");
    stage.Running().MarkGoldenTicketAsPurchased();
    stage.Run(5);
    EXPECT_TRUE(Scenes::FindNode("trackContent")->FindNode("topReward")->FindNode("claimButton")->IsActive());
}

// The bubble may tell about this reward, which waits to be claimed, or about another one.
TEST(SeasonPassTest, RewardIsClaimedWithOneTapWhileABubbleIsOpen) {
    for (const int step : {0, 1}) {
        SCOPED_TRACE(step);
        MemoryStore store;
        StartedSeason stage(store);
        stage.WinLevel(3);
        stage.ComeHome();
        // Step 0 puts the bubble on the very reward that is tapped, and step 1 on its neighbour.
        // In both cases the tap has to reach the claim button and not merely close the bubble.
        stage.Running().lobby.OpenLobbyAndPointToStep({step, false});
        stage.Run(3);
        ASSERT_TRUE(stage.IsOpen<Popup_SeasonPassLobbyBubblePresentation>());
        const int coins = stage.Coins();
        stage.TapButtonOf("trackContent", "bottomReward", "claimButton");
        EXPECT_EQ(stage.Coins(), coins + 10);
    }
}

// The reward moves away from its bubble when the lobby shows that steps are passed.
TEST(SeasonPassTest, BubbleClosesWhenTheTrackMoves) {
    MemoryStore store;
    StartedSeason stage(store, Activated, AsServed("SeasonPass"));
    stage.ComeHome();
    stage.Running().lobby.OpenLobbyAndPointToStep({1, false});
    stage.Run(3);
    ASSERT_TRUE(stage.IsOpen<Popup_SeasonPassLobbyBubblePresentation>());
    const Node& track = *Scenes::FindNode("trackContent");
    const float place = track.Position().x;
    stage.Running().badges.IncreaseEarnedBadgesCount(60);
    ASSERT_TRUE(stage.RunUntil([&track, place] { return track.Position().x != place; }, 20));
    stage.Run(0.1f);
    EXPECT_FALSE(stage.IsOpen<Popup_SeasonPassLobbyBubblePresentation>());
}

TEST(SeasonPassTest, AllBadgePackagesFitOnTheScreen) {
    MemoryStore store;
    std::string season = Season;
    const std::string package = R"({"sku": "badges_1", "badgeCountAwarded": 15})";
    // Five copies go in front of the original, so the first offer has six packages. They share one
    // sku, so the price of badges_1 serves them all.
    for (int packages = 1; packages < 6; ++packages) season.insert(season.find(package), package + ", ");
    StartedSeason stage(store, Activated, season);
    stage.shop.QueryPrices({}, {});
    stage.Running().specialOffers.Debug_ForceShowSpecialOffer(0);
    stage.Run(0.5f);
    const auto cards = Scenes::FindNode("packageContainer")->FindAll<SeasonPassSpecialOfferShopPackagePresenter>();
    ASSERT_EQ(cards.size(), 6u);
    for (const auto& card : cards) EXPECT_TRUE(stage.IsOnScreen(card->GetNode()));
}

TEST(SeasonPassTest, MiniSeasonButtonShowsNewProgress) {
    MemoryStore store;
    StartedSeason stage(store, Activated, std::regex_replace(Season, std::regex("PassType\": 0"), "PassType\": 1"));
    const auto bar = [] { return Scenes::FindNode("progressBar")->Get<Image>()->FillAmount(); };
    stage.WinLevel();
    stage.ComeHome();
    const float before = bar();
    stage.WinLevel();
    const auto openMenu = [&stage] {
        stage.manager->ClosePopup(true);
        stage.manager->OpenPopupByPath<Popup_TestMainMenu>("../../../tests/liveops/assets/Popup_TestMainMenu");
    };
    float seen = 0;
    // The menu opens within the transition, and the second callback reads the bar. It must still
    // show the 4 old badges at that time and grow to 8 afterwards, where the player can see it.
    DarkInTransitionEffect().StartTransitionEffect({stage.place, openMenu}, {stage.place, [&] { seen = bar(); }});
    stage.Run(2);
    EXPECT_FLOAT_EQ(seen, before);
    EXPECT_GT(bar(), before);
    // 4 + 4 + 2 badges make exactly 10, which completes the first step. The bar then counts
    // towards the second one and starts at 0.
    stage.Running().IncreaseBadgeCount(2);
    stage.ComeHome();
    stage.Run(2);
    EXPECT_EQ(bar(), 0) << "bar is empty when a step has just begun";

    const Ptr<Image> ticket = Scenes::FindNode("ticketIcon")->Get<Image>();
    EXPECT_EQ(ticket->SpritePath(), "economy/ticket-blue");
    stage.Running().MarkGoldenTicketAsPurchased();
    EXPECT_EQ(ticket->SpritePath(), "economy/golden-ticket") << "ticket icon changes while the menu is open";
}

TEST(SeasonPassTest, LobbyOpensWithDamagedStoredNumbers) {
    // The two limits of int are where adding or subtracting even 1 can overflow, and -2 lies just
    // below the -1 that stands for no passed step. The lobby has to open with each of them, and
    // the index of the last passed step must not fall below -1.
    for (const int damaged : {std::numeric_limits<int>::min(), -2, std::numeric_limits<int>::max()}) {
        MemoryStore owned;
        {
            StartedSeason first(owned);
            first.Running().stored.isGoldenTicketPurchased.Set(true);
            first.Running().stored.owedSteps.Set(damaged);
            first.Running().stored.lastShownScenario.Set(damaged);
        }
        StartedSeason next(owned);
        next.OpenLobby();
        EXPECT_GE(next.Running().steps.GetLastPassedStepIndex(), -1);
    }
}

TEST(SeasonPassPictures, LessonOnTheTicketDarkensWhatCannotBeTouched) {
    MemoryStore store;
    StartedSeason stage(store, Activated, Season, Stage::Show::Pictures);
    stage.SavePictures("season-ticket-tutorial", [&stage] {
        // StartedSeason has marked this tutorial as seen. It has to be made due again before the
        // popup opens, or the lesson would not appear.
        Tutorials().SetTutorialState(111, 0);
        stage.Running().ticket.OpenPurchasePopup();
        stage.Run(1);
        // Puts the touch on the button, so that the objects under that point can be listed. The
        // dark image among them shows that the button is covered during the lesson.
        stage.Touch("purchaseButton");
        const std::vector<Ref<Node>> touched = Input::ObjectsAt(Input::Position());
        EXPECT_TRUE(std::ranges::any_of(touched, [](const auto& node) { return node->Name() == "darkImageSample"; }));
    });
}

// Shows the season that players without a server get, and the same as a mini season.
TEST(SeasonPassPictures, SavesPictures) {
    std::string mini = AsServed("SeasonPass");
    // The served text has no space after the colon, unlike Season, and 18 is the length of the
    // replaced part. If it were not found, replace would throw and no wrong pictures would be
    // saved.
    mini.replace(mini.find("\"seasonPassType\":0"), 18, "\"seasonPassType\":1");
    for (const auto& [kind, data] : {std::pair("season-", AsServed("SeasonPass")), std::pair("mini-season-", mini)}) {
        MemoryStore store;
        StartedSeason stage(store, Activated, data, Stage::Show::Pictures);
        for (const char* sku :
             {"season_ticket", "season_ticket_steps", "season_badges_12", "season_badges_30", "season_badges_60"})
            stage.market.prices.emplace(sku, Money(Decimal(499, 2), "USD"));
        stage.shop.QueryPrices({}, {});
        SeasonPassEventController& season = stage.Running();
        // Finishes the lobby's animation at once, so that the pictures show its final state.
        const auto lobby = [&] {
            season.lobby.OpenLobby();
            stage.Run(1);
            season.lobby.Shown()->Debug_UpdateVisualsImmediately();
        };
        const auto save = [&](const char* screen, const auto& open) {
            stage.SavePictures(kind + std::string(screen), open);
        };
        save("intro", [&] {
            season.stored.isIntroShown.Set(false);
            stage.OpenMainMenu();
        });
        season.badges.IncreaseEarnedBadgesCount(60);
        save("offer", [&] {
            // The ticket is offered once in a run of the game. Forgetting what was shown lets the
            // offer appear again for the picture.
            stage.liveOps.shownInThisRun.clear();
            stage.OpenMainMenu();
        });
        save("lobby", lobby);
        const auto saveInLobby = [&](const char* screen, const auto& open) {
            save(screen, [&] {
                lobby();
                open();
            });
        };
        saveInLobby("info", [&] { season.lobby.Shown()->OnInfoClick(); });
        saveInLobby("preview", [&] { season.lobby.Shown()->PointToReward({20, false}); });
        saveInLobby("ticket", [&] { season.ticket.OpenPurchasePopup(); });
        saveInLobby("badges", [&] { season.specialOffers.Debug_ForceShowSpecialOffer(1); });
        // The pictures above still sell the ticket, so it must not be owned before this point.
        season.MarkGoldenTicketAsPurchased();
        saveInLobby("end", [&] { season.finishing.FinishEvent({}); });
        season.badges.IncreaseEarnedBadgesCount(3000);
        save("lobby-passed", lobby);
    }
}

}  // namespace
}  // namespace SeasonPass
