/*
 * Plays the Rambo event from the server's answer to its end: wins in a row raise a score along a
 * ladder of packages, and a paid package leads to the next ladder. A purchase has two halves, a
 * tap that adds the sku to the market's list and a later Pay or Refuse, and many tests put a
 * reload, a restart or another level between them. The store belongs to the test, so a second
 * stage on the same store is a restart of the game. Tests with a DyingStore look at what had been
 * saved when the game was killed.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <set>

#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "kit/Text.h"
#include "liveops/events/orchardguard/RamboPopups.h"
#include "liveops/events/orchardguard/lobby/State_RamboLobby.h"
#include "tests/liveops/events/SeasonPassStage.h"
#include "tests/support/DyingStore.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/liveops/AsServed.h"

namespace {

using namespace Rambo;
using enum EventLifeTimeStage;
using testing::ElementsAre;
using testing::IsEmpty;

// Builds one step of a ladder. Step(2, "a2", 20) puts a2 on sale from a score of 2 and gives 20
// coins for it. The sku also serves as the identifier, and doubled braces come out of fmt as
// single ones.
std::string Step(int score, std::string_view sku, int coins) {
    return fmt::format(
        R"({{"score": {}, "loseForceShow": true, "reachForceShow": true, "package": {{"identifier": "{}", "sku": "{}",
            "rewards": [{{"reward": "CoinReward", "count": {}}}]}}}})",
        score, sku, sku, coins);
}

// Scores between two steps keep the lower package: 0 and 1 sell a0, 2 and 3 sell a2, 4 and 5 sell
// a4.
const std::string FirstLadder = fmt::format(R"({{"minScore": 0, "maxScore": 5, "steps": [{}, {}, {}]}})",
                                            Step(0, "a0", 10), Step(2, "a2", 20), Step(4, "a4", 30));
// Begins at 2 instead of 0, so a test can tell a run that went back to its ladder's start from one
// that went back to zero.
const std::string LastLadder =
    fmt::format(R"({{"minScore": 2, "maxScore": 4, "steps": [{}, {}]}})", Step(2, "b2", 100), Step(3, "b3", 200));

// The argument fills only the ladders for players who are not converted; the converted ones get
// LastLadder in each test. With 3 coins per tap and a maximum of 10, the fourth payout is cut to
// 1.
std::string Orchard(const std::string& ladders = FirstLadder + "," + LastLadder) {
    return fmt::format(R"({{
        "id": "7", "eventRepetitionUuId": "r1", "startTime": 1742400000, "endTime": 1743000000,
        "clientEventType": "Zoror3.LiveOps.ObjectiveOffer.Rambo.Data.RamboEventMetaData",
        "eventRootType": "Zoror3.LiveOps.ObjectiveOffer.Rambo.Game.RamboEventRoot",
        "activateForNotConverted": true, "coinsPerTab": 3, "maxCoins": 10, "notConvertedLevels": [{}],
        "convertedLevels": [{}]}})",
                       ladders, LastLadder);
}

// A start of the game while the server lists this event.
struct OrchardStage : SeasonPassStage {
    explicit OrchardStage(KeyValueStore& owned, const std::string& event = Orchard(),
                          EventLifeTimeStage stage = Activated, Show show = Show::Nothing)
        : SeasonPassStage(owned, show) {
        // Decimal(99, 2) is 99 with two decimal places, so these packages cost 0.99 USD.
        for (const char* sku : {"a0", "a2", "a4", "b2", "b3"}) market.prices.emplace(sku, Money(Decimal(99, 2), "USD"));
        Answer(stage, event);
        OpenMainMenu();
    }
    Ptr<RamboEventController> Guard() { return Running<RamboEventController>(); }
    // Null while another state is current, which lets the tests use it as the check for an open
    // lobby.
    Ptr<State_RamboLobby> Lobby() { return As<State_RamboLobby>(manager->CurrentState()); }
    int Coins() { return (*player)->profiler.CoinCount(); }
    int Wins() { return Guard()->Score(); }

    // Opens the lobby and waits until it has shown everything that happened since the last visit.
    void OpenLobby() {
        if (!Lobby()) DevOptions::Run("Rambo", "Open State");
        Run(8);
        // A failed ASSERT returns from this method only; the calling test goes on.
        ASSERT_TRUE(Lobby());
    }
    void BeginLevel() { Events().Propagate(LevelStartResourceConsumingEvent()); }
    void Win(int times) {
        // The base class must be named here, because this overload hides its Win().
        for (; times > 0; --times) SeasonPassStage::Win();
    }
    // Giving up a begun level ends the run, and the score falls back to the minScore of the
    // current ladder.
    void Lose() {
        BeginLevel();
        Events().Propagate(LevelGaveUpEvent());
    }
    void Leave() {
        Tap("closeButton");
        Run(2);
    }
    // Does both halves of a purchase at once. Tests in which something happens between the tap and
    // the payment do them one by one.
    void Buy(std::string_view sku) {
        Tap("purchaseButton");
        market.Pay(sku);
    }
};

TEST(OrchardGuardTest, WinsInARowSelectThePackageOnSale) {
    MemoryStore store;
    OrchardStage stage(store);
    ASSERT_TRUE(stage.manager->GetPopup<Popup_RamboIntro>());
    stage.Tap("playButton");
    stage.Run(1);
    stage.Tap("purchaseButton");
    EXPECT_THAT(stage.market.bought, IsEmpty()) << "package cannot be bought while the run is being shown";

    // Returns the sku that a tap would buy after play() has run. On the way it waits three seconds
    // in the menu to see whether the lobby opens without help. If the tap buys nothing, at(0)
    // throws and the test fails.
    const auto packageOnSaleAfter = [&](auto play, bool opensByItself) {
        if (stage.Lobby()) stage.Leave();
        play();
        stage.OpenMainMenu();
        stage.Run(3);
        EXPECT_EQ(bool(stage.Lobby()), opensByItself)
            << "lobby opens by itself at each new step, here after " << stage.Wins() << " wins";
        stage.OpenLobby();
        stage.market.bought.clear();
        stage.Tap("purchaseButton");
        // The refusal frees the package and leaves the player on the first ladder, so the rounds
        // differ only in their wins. The popup is closed so that it cannot cover the buttons in
        // the next round.
        stage.market.Refuse(stage.market.bought.at(0));
        stage.manager->ClosePopup(true);
        stage.Step();
        return stage.market.bought.at(0);
    };
    // The score goes 1, 3, 3, 5, 0 through these calls. 1 is still below the step at 2, 3 has
    // passed it, and 3 + 9 is cut to the ladder's maxScore of 5. The lost run is back at the step
    // of a0, which counts as a new step and opens the lobby too.
    EXPECT_EQ(packageOnSaleAfter([&] { stage.Win(1); }, false), "a0");
    EXPECT_EQ(packageOnSaleAfter([&] { stage.Win(2); }, true), "a2");
    EXPECT_EQ(packageOnSaleAfter([] {}, false), "a2") << "same package stays on sale without a new win";
    EXPECT_EQ(packageOnSaleAfter([&] { stage.Win(9); }, true), "a4");
    EXPECT_EQ(stage.Wins(), 5) << "wins count only up to the end of the ladder";
    EXPECT_EQ(packageOnSaleAfter([&] { stage.Lose(); }, true), "a0");
    EXPECT_EQ(stage.Wins(), 0);
}

TEST(OrchardGuardTest, PackageCanBeBoughtAtOnceWithoutNewWins) {
    MemoryStore store;
    OrchardStage stage(store);
    DevOptions::Run("Rambo", "Open State");
    ASSERT_TRUE(stage.RunUntil([&stage] { return bool(stage.Lobby()); }, 2));
    // Much shorter than the wait in OpenLobby: without new wins there is no run to show, so the
    // package must be on sale by now.
    stage.Run(1.2f);
    stage.Tap("purchaseButton");
    EXPECT_THAT(stage.market.bought, ElementsAre("a0"));
}

TEST(OrchardGuardTest, KillingTheGameInALevelEndsTheRun) {
    MemoryStore store;
    {
        // The end of this block is the kill. The level was begun but no end was reported, so the
        // next start takes it as lost and the three wins are gone.
        OrchardStage stage(store);
        stage.Win(3);
        stage.BeginLevel();
    }
    OrchardStage stage(store);
    EXPECT_EQ(stage.Wins(), 0);
    stage.Win(1);
    EXPECT_EQ(stage.Wins(), 1);
}

TEST(OrchardGuardTest, EachPurchaseOpensTheNextLadderUntilTheEventEnds) {
    MemoryStore store;
    OrchardStage stage(store);
    stage.Win(2);
    stage.OpenLobby();
    const int coins = stage.Coins();
    stage.Tap("purchaseButton");
    // The second tap comes while a2 is still in payment and must not begin another purchase.
    stage.Tap("purchaseButton");
    EXPECT_THAT(stage.market.bought, ElementsAre("a2"));
    // The market reports the same payment twice, and the 20 coins may be added only once.
    for (int answers = 0; answers < 2; ++answers) stage.market.Pay("a2");
    EXPECT_EQ(stage.Coins(), coins + 20);
    stage.TakeRewards();
    stage.Run(2);
    // The player starts with 1000 coins, so the counter must show 1000 + 20 once the rewards have
    // been taken.
    EXPECT_EQ(Scenes::FindNode("coins")->FindNode("amountText")->Get<TextAdapter>()->GetText(), "1020");

    // On the second ladder, runs begin at 2.
    stage.Lose();
    EXPECT_EQ(stage.Wins(), 2);
    stage.Win(1);
    EXPECT_EQ(stage.Wins(), 3);
    // The lobby is left and opened again so that it shows the new win and has b3 on sale, which
    // starts at 3.
    stage.Leave();
    stage.OpenLobby();
    stage.Buy("b3");
    // 20 coins came from a2 and 200 from b3.
    EXPECT_EQ(stage.Coins(), coins + 220);
    stage.BeginLevel();  // there is no ladder left to count on
    stage.TakeRewards();
    stage.Run(2);
    EXPECT_FALSE(stage.Lobby()) << "lobby closes by itself after the last purchase";
    EXPECT_FALSE(Scenes::FindNode("orchardGuardButton"));
    EXPECT_TRUE(stage.manager->GetPopup<Popup_RamboFinish>());
    stage.Tap("closeButton");
    stage.OpenMainMenu();
    // Once the final popup has been closed, the next visit to the menu finds no running event.
    EXPECT_FALSE(stage.Guard());
}

// The game may be killed at any write. A paid package must come exactly once, and then the next ladder must be for
// sale.
TEST(OrchardGuardTest, PaidPackageAndNextLadderAreSavedTogether) {
    std::set<int> possible;
    for (int writes = 0; writes < 16; ++writes) {
        // The disk holds what had been saved at the kill. It is read after the inner block, when
        // the stage is gone.
        DyingStore dying(MemoryStore(), writes);
        {
            OrchardStage stage(dying);
            stage.OpenLobby();
            stage.Buy("a0");
            stage.TakeRewards();
            stage.Run(2);
            stage.Buy("b2");
        }
        // 1000 is the balance at the start, used when the kill came before any coin count was
        // saved.
        const int gained = dying.disk.GetInt("CoinCount", 1000) - 1000;
        const int ladders = dying.disk.GetInt("7_r1_Lobby_ObjectiveOffer_currentLevel");
        // No ladder passed means 0 coins, one means the 10 of a0, two mean 10 + 100 = 110. Any
        // other pair would be a package lost or paid out twice.
        EXPECT_EQ(gained, ladders == 2 ? 110 : ladders * 10) << "game killed at write " << writes;
        possible.insert(ladders);
    }
    // Proves that the kills fell before, between and after the two purchases. If saving comes to
    // take more writes, the loop above must grow with it.
    EXPECT_THAT(possible, ElementsAre(0, 1, 2));
}

TEST(OrchardGuardTest, LatePaymentOpensTheNextLadderAfterTheEventWasReloaded) {
    MemoryStore store;
    OrchardStage stage(store);
    stage.OpenLobby();
    stage.Tap("purchaseButton");
    stage.Leave();
    stage.Answer(Activated, Replaced(Orchard(), "1743000000", "1743000001"));  // new data replace the event object
    stage.OpenMainMenu();
    // Two wins reach the step of a2, so a purchase that should not begin would show up as a second
    // entry.
    stage.Win(2);
    stage.OpenLobby();
    stage.Tap("purchaseButton");
    EXPECT_THAT(stage.market.bought, ElementsAre("a0")) << "no other package can be bought while a0 is in payment";
    stage.market.Pay("a0");
    stage.TakeRewards();
    stage.Run(2);
    stage.Tap("purchaseButton");
    EXPECT_THAT(stage.market.bought, ElementsAre("a0", "b2"));
}

// The payment was begun on the first ladder, by the player who was here before.
TEST(OrchardGuardTest, PaymentDoesNotTakeARestoredPlayerBackToAnEarlierLadder) {
    // The saved ladder belongs to another user id than the one that starts the game, so the lobby
    // begins anew and sells a0. Then the id changes back to the owner of the saved ladder before
    // the payment arrives. From ladder 0 the payment leads to 1; ladder 2 is already further on
    // and must stay.
    for (const auto& [before, after] : {std::pair(0, 1), {2, 2}}) {
        MemoryStore store;
        store.SetString("7_r1_Player", "Ben");
        store.SetInt("7_r1_Lobby_ObjectiveOffer_currentLevel", before);
        store.SetString("globalUserId", "Anna");
        OrchardStage stage(store);
        stage.OpenLobby();
        stage.Tap("purchaseButton");
        stage.userProfile.SetGlobalUserID("Ben");
        stage.market.Pay("a0");
        EXPECT_EQ(store.GetInt("7_r1_Lobby_ObjectiveOffer_currentLevel"), after);
    }
}

TEST(OrchardGuardTest, RefusedPaymentAllowsOtherPurchasesAfterTheEventWasReloaded) {
    MemoryStore store;
    OrchardStage stage(store);
    stage.OpenLobby();
    stage.Tap("purchaseButton");
    stage.Leave();
    stage.Answer(Activated, Replaced(Orchard(), "1743000000", "1743000001"));
    stage.OpenMainMenu();
    stage.Win(2);
    stage.OpenLobby();
    // The refusal reaches an event object that did not begin the payment. It must still free the
    // sale, and the two wins made meanwhile then select a2.
    stage.market.Refuse("a0");
    stage.manager->ClosePopup(true);
    stage.Run(1);
    stage.Tap("purchaseButton");
    EXPECT_THAT(stage.market.bought, ElementsAre("a0", "a2"));
}

TEST(OrchardGuardTest, PaymentWhileTheRunIsShownOpensTheNextLadder) {
    // Has one step where the first ladder has three, and ends at 4 while the lobby is showing a
    // score of 5. Nothing from the old ladder's position may be carried over to it.
    const std::string shortLadder =
        fmt::format(R"({{"minScore": 0, "maxScore": 4, "steps": [{}]}})", Step(0, "b2", 100));
    MemoryStore store;
    OrchardStage stage(store, Orchard(FirstLadder + "," + shortLadder));
    stage.Win(4);
    stage.OpenLobby();
    stage.Tap("purchaseButton");
    stage.Leave();
    stage.Win(1);
    DevOptions::Run("Rambo", "Open State");
    // OpenLobby would wait until the run has been shown. Here the payment must come one second
    // into it, while the lobby still moves from 4 to 5 wins.
    ASSERT_TRUE(stage.RunUntil([&stage] { return bool(stage.Lobby()); }, 2));
    stage.Run(1);
    stage.market.Pay("a4");
    stage.TakeRewards();
    stage.Run(2);
    stage.Tap("purchaseButton");
    EXPECT_THAT(stage.market.bought, ElementsAre("a4", "b2"));
}

// When the new lobby opens, it closes everything above the menu, including the popup with the rewards. It does not yet
// know of the payment.
TEST(OrchardGuardTest, PaymentWhileTheLobbyOpensDoesNotLockTheScreen) {
    for (const bool isLast : {false, true}) {
        MemoryStore store;
        // With a single ladder, paying a0 finishes the event, so the lobby has to close instead of
        // offering the next package.
        OrchardStage stage(store, Orchard(isLast ? FirstLadder : FirstLadder + "," + LastLadder));
        stage.OpenLobby();
        stage.Tap("purchaseButton");
        stage.Leave();
        // The button is tapped directly, since OpenLobby would let eight seconds pass before the
        // payment.
        stage.Tap("orchardGuardButton");
        stage.market.Pay("a0");
        stage.Run(5);
        EXPECT_EQ(bool(stage.Lobby()), !isLast);
        // A locked screen would swallow this tap. With a ladder left it must begin a second
        // purchase, otherwise it closes what is open and the list stays at one.
        stage.Tap(isLast ? "closeButton" : "purchaseButton");
        EXPECT_EQ(stage.market.bought.size(), isLast ? 1 : 2);
    }
}

// The store hands over the paid package at the next tap. The player must not need another run of wins for that.
TEST(OrchardGuardTest, PackageInPaymentIsOfferedFirstAfterARestart) {
    MemoryStore store;
    {
        OrchardStage stage(store);
        stage.Win(2);
        stage.OpenLobby();
        stage.Tap("purchaseButton");
        ASSERT_THAT(stage.market.bought, ElementsAre("a2"));
    }
    OrchardStage stage(store);
    // The score is now 0, which alone would select a0. The package in payment goes first until the
    // market has answered.
    stage.Lose();
    stage.OpenLobby();
    stage.Tap("purchaseButton");
    stage.market.Refuse("a2");  // he had not paid
    stage.manager->ClosePopup(true);
    stage.Run(1);
    stage.Tap("purchaseButton");
    // The new stage has its own market, so the list starts empty and a2 appears in it again.
    EXPECT_THAT(stage.market.bought, ElementsAre("a2", "a0"));
}

TEST(OrchardGuardTest, PackageInPaymentStaysOnSaleAfterTheEventEnded) {
    MemoryStore store;
    {
        OrchardStage stage(store);
        stage.Win(2);
        stage.OpenLobby();
        stage.Tap("purchaseButton");
    }
    // Both copies are taken while a2 is still in payment, so the cases below start from the same
    // state and do not disturb each other.
    MemoryStore unanswered = store, replaced = store;
    replaced.SetString("7_r1_Lobby_ObjectiveOffer_packageInPayment", "no longer sold");
    // The saved sku is on no ladder, so there is nothing to wait for and the end is shown at once.
    EXPECT_TRUE(OrchardStage(replaced, Orchard(), Finished).manager->GetPopup<Popup_RamboFinish>());
    {
        OrchardStage stage(store, Orchard(), Finished);
        // The open payment holds the end back, and the lobby can still be entered to collect a2.
        EXPECT_FALSE(stage.manager->GetPopup<Popup_RamboFinish>());
        const int coins = stage.Coins();
        stage.OpenLobby();
        stage.Buy("a2");
        EXPECT_EQ(stage.Coins(), coins + 20);
    }
    EXPECT_TRUE(OrchardStage(store, Orchard(), Finished).manager->GetPopup<Popup_RamboFinish>());
    {
        MemoryStore unpaid = unanswered;
        OrchardStage stage(unpaid, Orchard(), Finished);
        stage.OpenLobby();
        stage.Tap("purchaseButton");
        stage.market.Refuse("a2");
        const auto package = stage.Lobby()->GetNode().Find<ObjectiveOfferPackagePresenter>();
        // After the refusal nothing is left to sell: the event has ended, and only the package in
        // payment had kept the button alive.
        EXPECT_FALSE(package->GetNode().Find<Button>()->IsInteractable());
    }
    // A terminated event does not wait, even though the payment in this store was never answered.
    EXPECT_TRUE(OrchardStage(unanswered, Orchard(), Terminated).manager->GetPopup<Popup_RamboFinish>());
}

TEST(OrchardGuardTest, PaymentDuringALevelStartsANewRun) {
    MemoryStore store;
    // Both ladders are the same and begin at 0, so only the index and the score can tell them
    // apart.
    OrchardStage stage(store, Orchard(FirstLadder + "," + FirstLadder));
    stage.Win(3);
    stage.OpenLobby();
    stage.Tap("purchaseButton");
    stage.Leave();
    stage.BeginLevel();
    stage.market.Pay("a2");
    // The level was begun before the payment, so only its end is sent. The win counts for the new
    // run, which gives 1, not the 4 of the old one.
    stage.Events().Propagate(LevelEndedEvent(LevelResult::Win));
    EXPECT_EQ(stage.Guard()->LadderIndex(), 1);
    EXPECT_EQ(stage.Wins(), 1);
}

TEST(OrchardGuardTest, TappedThievesDropCoinsUpToTheMaximum) {
    MemoryStore store;
    OrchardStage stage(store);
    stage.OpenLobby();
    stage.Run(10);
    EXPECT_FALSE(Scenes::FindNode("thief")) << "thieves come only from the second step on";
    stage.Leave();
    stage.Win(2);
    const int coins = stage.Coins();
    stage.OpenLobby();
    // Total coins after each thief: 3 for each of the first three, 1 for the fourth because of the
    // maximum of 10, and nothing for the fifth.
    for (const int all : {3, 6, 9, 10, 10}) {
        const auto isBesideTheButtons = [] {
            const Ptr<Node> thief = Scenes::FindNode("thief");
            // Accepts a thief between -300 and 100 on the x axis, where a tap on it does not land
            // on a button.
            return thief && std::abs(thief->Position().x + 100) < 200;
        };
        ASSERT_TRUE(stage.RunUntil(isBesideTheButtons, 20));
        Node& thief = *Scenes::FindNode("thief");
        // Thieves are found and tapped by name, so the others are removed to make sure that both
        // taps hit this one.
        for (const Ref<Mob>& other : thief.Parent()->FindAll<Mob>())
            if (&other->GetNode() != &thief) other->GetNode().Destroy();
        // The second tap must add nothing: a thief drops his coins once.
        for (int taps = 0; taps < 2; ++taps) stage.Tap("thief");
        EXPECT_EQ(stage.Coins(), coins + all);
        // With another name he is not found again, and the next round waits for a new thief.
        thief.SetName("chased away");
    }
}

TEST(OrchardGuardTest, DroppedCoinsAndTheirCountAreSavedTogether) {
    std::set<int> possible;
    for (int writes = 0; writes < 10; ++writes) {
        DyingStore dying(MemoryStore(), writes);
        {
            OrchardStage stage(dying);
            for (int thieves = 0; thieves < 3; ++thieves) stage.Guard()->TakeCoins();
        }
        const int gained = dying.disk.GetInt("CoinCount", 1000) - 1000;
        // The coins and the count that limits them must agree at each kill. If only the coins were
        // saved, the player could collect past the maximum; if only the count, he would lose
        // coins.
        EXPECT_EQ(gained, dying.disk.GetInt("7_r1_RamboLobby_ObjectiveOffer_currentCoins")) << writes;
        possible.insert(gained);
    }
    EXPECT_THAT(possible, ElementsAre(0, 3, 6, 9));
}

TEST(OrchardGuardTest, SellsNothingAfterItsTimeAndShowsItsEndOnce) {
    MemoryStore store;
    {
        OrchardStage stage(store);
        stage.OpenLobby();
        // The event lasts 600000 seconds, just under seven days, so thirty days put the clock well
        // past its end.
        stage.clock.Pass(std::chrono::days(30));
        stage.Run(1.5f);
        stage.Tap("purchaseButton");
        EXPECT_THAT(stage.market.bought, IsEmpty());
        // Refers into the open lobby, so it must not be used after Leave().
        const Button& buy = *stage.Lobby()->GetNode().Find<ObjectiveOfferPackagePresenter>()->GetNode().Find<Button>();
        // Going back 30 days returns to the time of the event, and going forward ends the sale
        // again. The button has to follow the clock both ways while the lobby stays open.
        for (const int days : {-30, 30}) {
            stage.clock.Pass(std::chrono::days(days));
            stage.Run(1.5f);
            EXPECT_EQ(buy.IsInteractable(), days < 0) << "sale goes on while the clock is right";
        }
        stage.Leave();
        EXPECT_FALSE(stage.manager->GetPopup<Popup_RamboFinish>())
            << "end is not shown before the server has ended the event";
        EXPECT_FALSE(Scenes::FindNode("orchardGuardButton"));
        stage.clock.Pass(-std::chrono::days(30));
        stage.OpenMainMenu();
        EXPECT_TRUE(Scenes::FindNode("orchardGuardButton")) << "button comes back when the phone's clock is set right";
    }
    // Both starts share the store, which remembers after the first one that the end was shown.
    for (const bool isFirst : {true, false}) {
        OrchardStage stage(store, Orchard(), Finished);
        EXPECT_EQ(bool(stage.manager->GetPopup<Popup_RamboFinish>()), isFirst);
        EXPECT_FALSE(Scenes::FindNode("orchardGuardButton"));
    }
    EXPECT_TRUE(OrchardStage(store).Guard()) << "event runs again after a wrong clock had ended it";
    MemoryStore stranger;
    OrchardStage stage(stranger, Orchard(), Finished);
    // This store never saw the event running, so there is no end to announce and the event is not
    // started.
    EXPECT_FALSE(stage.Guard());
}

TEST(OrchardGuardTest, EndIsNotAnnouncedWhileTheNextEventRuns) {
    MemoryStore store;
    {
        const OrchardStage begun(store);
    }
    std::string next = Orchard();
    // Makes the next repetition of the same event. Both replacements keep the length of the text,
    // so the positions found stay valid.
    next.replace(next.find("r1"), 2, "r2").replace(next.find("1742400000"), 10, "1742400001");
    OrchardStage stage(store, next);
    stage.Answer(Finished, Orchard());
    for (int visits = 0; visits < 2; ++visits) {
        stage.OpenMainMenu();
        EXPECT_FALSE(stage.manager->GetPopup<Popup_RamboFinish>());
    }
    // The old repetition is still reported to the server as claimed, once, although the player
    // sees nothing of its end.
    EXPECT_THAT(stage.server.heard, testing::ElementsAre("claimed 7_r1"));
}

TEST(OrchardGuardTest, PlayerKeepsHisLaddersAfterTheFirstPurchase) {
    MemoryStore store;
    for (int starts = 0; starts < 2; ++starts) {
        OrchardStage stage(store);
        // After the first purchase the player could no longer join anew. The second start must
        // keep him on the ladders he began with, where b2 follows a0 and leads on to index 2.
        EXPECT_EQ(stage.Guard()->Data().InternalCanJoin(), starts == 0);
        stage.OpenLobby();
        stage.Buy(starts == 0 ? "a0" : "b2");
        EXPECT_EQ(stage.Guard()->LadderIndex(), starts + 1);
    }
}

TEST(OrchardGuardTest, EventWithInvalidLaddersIsNotStarted) {
    // The cases are an empty list, a good ladder followed by one without steps, and a ladder whose
    // maxScore equals its minScore. One bad ladder is enough to reject the event.
    for (const auto& [ladders, error] :
         {std::pair<std::string, const char*>("", "'notConvertedLevels' is empty"),
          {FirstLadder + R"(, {"minScore": 0, "maxScore": 5})", "has no 'steps'"},
          {fmt::format(R"({{"minScore": 5, "maxScore": 5, "steps": [{}]}})", Step(5, "a0", 1)),
           "is not above its 'minScore'"}}) {
        MemoryStore store;
        // Must come before the stage, whose constructor already delivers the event and so raises
        // the error.
        ExpectError(error);
        OrchardStage stage(store, Orchard(ladders));
        EXPECT_FALSE(stage.Guard());
    }
}

TEST(OrchardGuardPictures, SavesPictures) {
    MemoryStore store;
    OrchardStage stage(store, AsServed("OrchardGuard"), Activated, Stage::Show::Pictures);
    const Json market = Json::parse(TestAssets().ReadText("market/OrchardGuard").value());
    // Turns a price into whole cents. The 0.5 rounds, since int() only cuts off: 4.35 * 100 is
    // slightly below 435 as a double and would become 434.
    for (const auto& [sku, price] : market["prices"].items())
        stage.market.prices.emplace(sku, Money(Decimal(int(price["amount"].get<double>() * 100 + 0.5), 2), "USD"));
    for (const char* language : {"en", "fa"}) {
        const auto save = [&](std::string_view name) {
            stage.SavePicture(fmt::format("orchard-guard-{}-{}", name, language));
        };
        stage.localization.SetCurrentLanguageCode(language);
        for (const char* popup : {"Popup_RamboIntro", "Popup_RamboInfo", "Popup_RamboFinish"}) {
            stage.manager->ClosePopup(true);
            stage.Step();
            // Opened straight from the template with an empty setup, so the pictures do not depend
            // on the state of the event.
            stage.manager->OpenPopup<GameState>(*Template::Find(std::string("liveops/orchardguard/") + popup),
                                                [](GameState&) {});
            stage.Run(1);
            save(popup);
            // Only a popup that has this node is checked. It stands left of the middle in English
            // and right of it in Persian.
            if (const Ptr<Node> rule = Scenes::FindNode("climb"))
                EXPECT_EQ(rule->Position().x < 0, language == std::string_view("en"))
                    << "first rule stands on the side where people begin to read";
        }
        stage.OpenMainMenu();
        save("menu");
        stage.OpenLobby();
        save("lobby");
        stage.Guard()->SetScore(4);
        // OpenLobby leaves an open lobby as it is, so the option is run first to show the new
        // score.
        DevOptions::Run("Rambo", "Open State");
        stage.OpenLobby();
        save("lobby-4");
        stage.RunUntil([] { return bool(Scenes::FindNode("thief")); }, 20);
        stage.Run(2);
        stage.Tap("thief");
        stage.Run(0.35f);
        save("thief");
        stage.Lose();
        DevOptions::Run("Rambo", "Open State");
        // Short waits instead of OpenLobby, to take the next two pictures while the lost run is
        // still being shown.
        stage.Run(3.1f);
        save("lost");
        stage.Run(0.7f);
        save("walk");
        for (int ladders = 0; ladders < 2; ++ladders) {
            DevOptions::Run("Rambo", "Purchase Current Package");
            stage.Run(1);
            if (ladders == 0) save("bought");
            stage.TakeRewards();
            stage.Run(2);
        }
        stage.Guard()->SetScore(10);
        stage.Leave();
        stage.OpenLobby();
        save("last");
        stage.Leave();
        // Both languages share one stage and store. Without this the second one would begin on the
        // ladder that the two purchases had reached.
        DevOptions::Run("Rambo", "Reset Level");
    }
}

}  // namespace
