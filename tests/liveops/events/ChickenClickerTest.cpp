/*
 * Checks the rules of the farm event mostly through its handlers: production of eggs, energy, win
 * streaks, unlocking, the daily combo, daily gifts, links and purchases. Most tests set a state,
 * move the clock and let the main handler evaluate the time that has passed, as eggs and energy
 * follow from stored times. Others kill the store between writes, switch the player during a
 * purchase, or play a whole week with the local data. Tests of the event's data change one piece
 * of a valid text at a time. The last group runs a controller with a test server, where time
 * counts only once it has been synchronised.
 */
#include <gmock/gmock.h>

#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "economy/shop/ShopPackages.h"
#include "server/client/URLRepositoryService.h"
#include "tests/liveops/events/FarmStage.h"
#include "tests/support/DyingStore.h"
#include "tests/support/client/OnlineStage.h"
#include "ui/notifications/NotificationService.h"

namespace {

using namespace ChickenClicker;
using namespace std::chrono_literals;
using enum EventLifeTimeStage;
using testing::AnyOf;
using testing::Each;
using testing::ElementsAre;
using testing::SizeIs;

struct ChickenClickerTest : testing::Test {
    // The order of these members matters: the stage works on the store, and main refers into the
    // stage.
    MemoryStore store;
    FarmStage stage{store};
    // Valid only while the event runs. Once the stage has dropped the controller, main must not be
    // used.
    ChickenClickerMainHandler& main = stage.Main();
};

TEST_F(ChickenClickerTest, FarmsProduceEggsWhileTheLobbyIsClosed) {
    stage.Own(10);
    EXPECT_TRUE(stage.Buy("nest").isBought);
    // The nest costs all 10 eggs and lays one per second. A gap of 5 s goes straight to the eggs,
    // but one of 6 s waits and is added at the next evaluation: 5 + 6 + 1 = 12. A gap of 3 h
    // counts as 2 h, or 7200 eggs. When the clock goes back, nothing is produced or lost.
    const struct {
        TimeSpan passed;
        bool isLobbyOpen;
        std::int64_t shown;
        double waiting, eggs;
    } cases[] = {
        {5s, false, 0, 0, 5},       {6s, false, 0, 6, 5},       {1s, true, 0, 0, 12},
        {3h, true, 7200, 7200, 12}, {1s, true, 0, 0, 7213},     {-1h, true, 0, 0, 7213},
        {10s, false, 0, 10, 7213},  {-5min, false, 0, 0, 7223}, {0s, true, 0, 0, 7223},
    };
    for (const auto& [passed, isLobbyOpen, shown, waiting, eggs] : cases) {
        std::int64_t heard = 0;
        // Lives for one pass, like the variable that its handler writes to. Without a listener the
        // waiting eggs are stored but not announced.
        Connection lobby;
        if (isLobbyOpen)
            lobby = main.OnPassiveEggs.Connect(stage.shop, [&heard](std::int64_t unseen) { heard = unseen; });
        stage.clock.Pass(passed);
        main.Evaluate();
        EXPECT_EQ(heard, shown) << passed.count();
        EXPECT_DOUBLE_EQ(main.Stored().passiveEggs.Get(), waiting) << passed.count();
        EXPECT_DOUBLE_EQ(main.Stored().eggs.Get(), eggs) << passed.count();
    }
    // These 20 s are longer than a short gap, so the eggs wait until they are taken. The second
    // call must find nothing: 7223 + 20 = 7243.
    stage.clock.Pass(20s);
    main.Evaluate();
    for (int taps = 0; taps < 2; ++taps) main.TakePassiveEggs();
    EXPECT_EQ(main.Eggs(), 7243);
}

TEST_F(ChickenClickerTest, TimeWheatAndMidnightRefillTheEnergy) {
    Provided<NotificationService> notifications;
    // Taps until a tap brings nothing, and returns how many counted. Afterwards the energy is used
    // up.
    const auto tapAll = [this] {
        int taps = 0;
        while (main.Tap() > 0) ++taps;
        return taps;
    };
    EXPECT_EQ(tapAll(), 3);
    EXPECT_EQ(main.Eggs(), 3);
    EXPECT_EQ(main.GetRefillTime(), 600) << "first refill of a day takes the second time of the table";
    ASSERT_THAT(stage.device.notifications, SizeIs(1));
    EXPECT_EQ(stage.device.notifications.begin()->second.delay, 600s);
    EXPECT_FALSE(main.Refill()) << "energy is not refilled without wheat";

    stage.Own(0, 100);
    const int price = main.GetRefillPrice();
    EXPECT_GT(price, 0);
    EXPECT_TRUE(main.Refill());
    EXPECT_FALSE(main.Refill()) << "energy is not refilled while some is left";
    EXPECT_EQ(main.Stored().wheats.Get(), 100 - price);
    EXPECT_THAT(stage.device.notifications, SizeIs(0));
    EXPECT_THAT(stage.facts, ElementsAre("ChickenClicker:Refill:1"));

    EXPECT_EQ(tapAll(), 3);
    // The wait grows with each refill of the same day, from 600 s to 1200 s.
    EXPECT_EQ(main.GetRefillTime(), 1200);
    // One second short of the refill there is no energy, and with that second there is all of it.
    stage.clock.Pass(1199s);
    main.Evaluate();
    EXPECT_EQ(tapAll(), 0);
    stage.clock.Pass(1s);
    main.Evaluate();
    EXPECT_EQ(tapAll(), 3);

    // Puts the clock 90 s before the next midnight, so the day's refill comes sooner than the one
    // by waiting time.
    stage.clock.now = DateTime::FromUnixSeconds(Midnight) + 24h - 90s;
    main.Evaluate();
    EXPECT_EQ(tapAll(), 3);
    EXPECT_EQ(main.GetDisplayRefillTime(), 90) << "energy is back at midnight if that comes first";
    // Unlike the steps above, no call of Evaluate follows: the running game has to notice the new
    // day by itself.
    stage.Pass(90s);
    EXPECT_EQ(tapAll(), 3) << "energy is back at midnight in a game left open";
    // The new day starts again with the shortest wait.
    EXPECT_EQ(main.GetRefillTime(), 600);
}

TEST_F(ChickenClickerTest, EnergyNotificationKeepsItsTimeWhenRescheduled) {
    {
        // Destroyed at the end of this block, as when the game is closed. The next service has to
        // recover the notification without this object.
        Provided<NotificationService> beforeRestart;
        while (main.Tap() > 0) continue;
    }
    Provided<NotificationService> notifications;
    stage.clock.Pass(100s);
    notifications->ReScheduleWaitingNotifications();
    ASSERT_THAT(stage.device.notifications, SizeIs(1));
    // The energy was due 600 s after the last tap, and 100 s have passed. Scheduling the full 600
    // s again would bring the notification too late.
    EXPECT_EQ(stage.device.notifications.begin()->second.delay, 500s);
}

TEST_F(ChickenClickerTest, EnergyNotificationIsNotScheduledBeyondTheEndOfPlay) {
    Provided<NotificationService> notifications;
    // The refill takes 600 s. With 11 minutes of play left it comes in time to be announced, with
    // 9 minutes it does not.
    for (const auto& [untilTheEnd, calls] : {std::pair(11min, 1u), {9min, 0u}}) {
        // Play stops 24 hours before the event does, which is why a day is taken off the end time.
        stage.clock.now = DateTime::FromUnixSeconds(stage.Farm().Data().endTime) - 24h - untilTheEnd;
        main.Evaluate();
        stage.device.notifications.clear();
        // Back to the first refill of the day, and energy for a single tap, so that the next tap
        // empties it and starts the wait of 600 s.
        main.Stored().energyTurn.Set(0);
        main.Stored().energy.Set(1);
        EXPECT_GT(main.Tap(), 0);
        EXPECT_THAT(stage.device.notifications, SizeIs(calls));
    }
}

TEST_F(ChickenClickerTest, WinStreakRaisesTheWheatPerWonLevel) {
    // The first win brings 2 wheat and the next ones 4 each, as the last amount of the table holds
    // for longer runs. Together that is 10.
    for (const auto& [run, wheats] : {std::pair(1, 2), {2, 4}, {3, 4}}) {
        EXPECT_EQ(main.GetNextWheats(), wheats);
        stage.Play(LevelResult::Win);
        EXPECT_EQ(main.Run().Get(), run);
        EXPECT_EQ(main.WonWheats(), wheats);
    }
    EXPECT_EQ(main.Stored().wheats.Get(), 10);
    EXPECT_EQ(main.GetLevel(), 1);
    EXPECT_EQ(main.EggsPerTap(), 4);

    // From here on the levels belong to another feature, so wins must change neither the wheat nor
    // the run.
    stage.place.place = PlayersPlace::Place::Elsewhere;
    stage.Events().Propagate(LevelStartedEvent({}));
    stage.Events().Propagate(LevelEndedEvent(LevelResult::Win));  // by hammers alone, without a move
    EXPECT_EQ(main.WonWheats(), 0) << "wheat of an earlier win is not shown again";
    stage.Play(LevelResult::Win);
    EXPECT_EQ(main.WonWheats(), 0) << "level of another feature brings no wheat";
    EXPECT_EQ(main.Run().Get(), 3);

    stage.place.place = PlayersPlace::Place::Level;
    // A lost level ends the run, and its length of 3 is reported at that moment.
    stage.Play(LevelResult::Lose);
    EXPECT_EQ(main.Run().Get(), 0);
    EXPECT_THAT(stage.facts, ElementsAre("ChickenClicker:WinStreak:3"));

    main.Stored().winStreak.Set(5);
    // The run has to end even if the level is left before its proper start.
    stage.Events().Propagate(LevelStartResourceConsumingEvent());
    stage.Events().Propagate(LevelAbortedEvent());
    EXPECT_EQ(main.Run().Get(), 0);
    EXPECT_THAT(stage.facts, SizeIs(1)) << "aborted level sends no analytics event";
}

TEST_F(ChickenClickerTest, WinsAfterMidnightCountForTheNewDay) {
    main.Stored().winStreak.Set(5);
    stage.Events().Propagate(LevelStartResourceConsumingEvent());
    // Passes midnight in the middle of a level, and nothing evaluates the time before the win
    // arrives. The win itself has to notice the new day.
    stage.clock.Pass(13h);
    stage.Events().Propagate(LevelEndedEvent(LevelResult::Win));
    EXPECT_EQ(main.Run().Get(), 1) << "yesterday's win streak does not continue";
    EXPECT_EQ(main.WonWheats(), 2);
    // Yesterday's run is reported with its full length before the new one begins.
    EXPECT_THAT(stage.facts, ElementsAre("ChickenClicker:WinStreak:5"));
    // Now the change of day is evaluated in the usual way, and it must not clear the win that
    // already belongs to the new day.
    stage.Pass(1s);
    main.Evaluate();
    stage.Play(LevelResult::Win);
    EXPECT_EQ(main.Run().Get(), 2) << "wins since midnight are kept when the day changes";

    EXPECT_TRUE(stage.Farm().Shop().ShouldOpen());
    stage.Farm().Shop().SetOpened();
    EXPECT_FALSE(stage.Farm().Shop().ShouldOpen());
}

TEST_F(ChickenClickerTest, FarmsUnlockByTheirConditions) {
    const ChickenClickerMinePanelHandler& mine = stage.Farm().MinePanel();
    stage.Own(1000);
    EXPECT_FALSE(stage.Buy("coop").isBought) << "coop is locked until the nest has level 2";
    EXPECT_FALSE(mine.EvaluateCategory(FarmCategory::Cat2).Check);
    EXPECT_TRUE(mine.EvaluateCategory(FarmCategory::Cat1).Check);
    EXPECT_EQ(mine.EvaluateUnlockCondition(stage.Of("coop").unlockCondition).Farm.Get(), &stage.Of("nest"));
    // The levels cost 10, 20 and 20 eggs, which leaves 950 of 1000. The nest is then above level 2
    // and the coop opens.
    for (int bought = 0; bought < 3; ++bought) EXPECT_TRUE(stage.Buy("nest").isBought);
    EXPECT_EQ(main.Eggs(), 950) << "last price holds for all further levels";
    EXPECT_TRUE(stage.Buy("coop").isBought);
    EXPECT_EQ(main.Profit(), 7236);

    // The field asks for three friends, so with one the condition reports the two that are still
    // missing.
    FriendsCount(stage.Farm().Data()).Set(1);
    EXPECT_EQ(mine.EvaluateUnlockCondition(stage.Of("field").unlockCondition).Count, 2)
        << "field is locked until two more friends join";
    EXPECT_FALSE(stage.Buy("field").isBought);
    FriendsCount(stage.Farm().Data()).Set(3);
    EXPECT_TRUE(stage.Buy("field").isBought);

    EXPECT_FALSE(mine.EvaluateUnlockCondition(stage.Of("silo").unlockCondition).Check);
    (*stage.player)->profiler.TrackPurchase(Money(1, "USD"));
    EXPECT_TRUE(mine.EvaluateUnlockCondition(stage.Of("silo").unlockCondition).Check);
    // The silo is unlocked by now, so only the eggs are short. A refused purchase must leave them
    // as they were.
    stage.Own(4);
    EXPECT_FALSE(stage.Buy("silo").isBought);
    EXPECT_EQ(main.Eggs(), 4);
}

TEST_F(ChickenClickerTest, DailyComboUnlocksItsCards) {
    ChickenClickerDailyComboHandler& cards = stage.Farm().DailyCombo();
    const ChickenClickerMinePanelHandler& mine = stage.Farm().MinePanel();
    stage.Own(1000, 3);
    // The value is the number of farms found earlier on this day. It is empty if the purchase did
    // not find a farm of the daily combo.
    EXPECT_EQ(stage.Buy("nest").foundBefore, 0);
    EXPECT_EQ(stage.Buy("nest").foundBefore, std::nullopt) << "nest is found only once";
    EXPECT_EQ(stage.Buy("coop").foundBefore, std::nullopt) << "coop is not part of the daily combo";
    EXPECT_FALSE(stage.TakeCard("coop")) << "cards are locked while a farm is missing";
    EXPECT_EQ(stage.Buy("silo").foundBefore, 1);
    // One event for each farm that was found. The second level of the nest and the coop add none.
    EXPECT_THAT(stage.facts, ElementsAre("ChickenClicker:DailyCombo:0:0", "ChickenClicker:DailyCombo:0:1"));

    EXPECT_THAT(cards.GetRemainingCards(), SizeIs(3)) << "unknown farm makes no card";
    EXPECT_TRUE(stage.TakeCard("coop")) << "first card is free";
    // One level was bought and the other comes from the card.
    EXPECT_EQ(mine.LevelOf(stage.Of("coop")), 2) << "card of a visible farm raises its level";
    EXPECT_TRUE(cards.ShouldNotify(stage.Of("coop")));
    EXPECT_FALSE(stage.TakeCard("truck")) << "second card cannot be taken before it is paid";
    // Paying and taking are separate steps. The second call sees that the card is paid for and
    // takes nothing more, so 3 wheat less the price of 2 leave 1.
    EXPECT_TRUE(cards.UnlockCard());
    EXPECT_TRUE(cards.UnlockCard()) << "card is not paid twice";
    EXPECT_EQ(main.Stored().wheats.Get(), 1);
    EXPECT_TRUE(mine.IsHidden(stage.Of("truck")));
    // The truck starts out hidden. Its first card only brings it into view, and the card of the
    // next day gives it level 1.
    EXPECT_TRUE(stage.TakeCard("truck"));
    EXPECT_FALSE(mine.IsHidden(stage.Of("truck")));
    EXPECT_EQ(mine.LevelOf(stage.Of("truck")), 0) << "card of a hidden farm reveals it without a level";
    EXPECT_FALSE(stage.TakeCard("truck"));
    EXPECT_TRUE(stage.TakeCard("nest")) << "card with a price of 0 is free";
    EXPECT_TRUE(cards.IsClaimed());

    // Midnight locks the cards and forgets the farms found so far, while levels and revealed farms
    // remain.
    stage.Pass(24h);
    EXPECT_FALSE(cards.IsClaimed());
    EXPECT_FALSE(stage.TakeCard("truck")) << "cards are locked again on a new day";
    EXPECT_EQ(stage.Buy("nest").foundBefore, 0);
    EXPECT_TRUE(stage.TakeCard("truck")) << "first card is free again on a new day";
    EXPECT_EQ(mine.LevelOf(stage.Of("truck")), 1);
    stage.Pass(24h);
    EXPECT_THAT(cards.GetRemainingCards(), SizeIs(3)) << "lists of farms and cards start over after the last day";
}

TEST_F(ChickenClickerTest, DailyComboCannotBeFoundBeforeTheFirstDay) {
    stage.Own(1000);
    // One hour before the first day of the event, when there is no list of farms to search yet.
    stage.clock.now = DateTime::FromUnixSeconds(Midnight) - 1h;
    EXPECT_TRUE(stage.Buy("nest").isBought);
    EXPECT_EQ(stage.Buy("nest").foundBefore, std::nullopt);
    EXPECT_THAT(stage.facts, SizeIs(0));
}

TEST_F(ChickenClickerTest, DailyGiftsGrowUnlessADayIsMissed) {
    ChickenClickerEarnPanelHandler& earn = stage.Farm().EarnPanel();
    // Each visit gives the days since the last one, the expected gift and whether it is taken. The
    // three gifts repeat after the third. Leaving the gift of the fifth visit, or staying away for
    // two days, goes back to the first.
    const struct {
        int days, gift;
        bool isClaimed;
    } visits[] = {{0, 0, true}, {1, 1, true}, {1, 2, true}, {1, 0, true}, {1, 1, false}, {1, 0, true}, {2, 0, true}};
    for (const auto& [days, gift, isClaimed] : visits) {
        stage.Pass(24h * days);
        EXPECT_EQ(earn.GetCurrentDay(), gift);
        EXPECT_TRUE(earn.ShouldOpenDailyRewards());
        earn.SetDailyRewardsOpened();
        EXPECT_FALSE(earn.ShouldOpenDailyRewards());
        // For a visit that takes no gift, the left side is false and the claim is not even called,
        // so the gift stays untaken.
        EXPECT_EQ(isClaimed && earn.ClaimDailyReward(), isClaimed);
        EXPECT_EQ(isClaimed && earn.ClaimDailyReward(), false) << "gift is not given twice";
    }
    // The six gifts that were taken, in order; the one left on the fifth visit is missing from the
    // sum.
    EXPECT_EQ(main.Eggs(), 5 + 10 + 20 + 5 + 5 + 5);
}

TEST_F(ChickenClickerTest, LinksBringEggsAfterTheirWaitingTime) {
    ChickenClickerEarnPanelHandler& earn = stage.Farm().EarnPanel();
    const std::vector<ChickenClickerEarnTask>& tasks = stage.Farm().Data().earn.tasks;
    // Eggs are refused until the link has been opened once, as the wait starts with that.
    EXPECT_FALSE(earn.ClaimTask(tasks[0]));
    EXPECT_TRUE(earn.UseTask(tasks[0]));
    // The link needs 30 s in all. The second visit after 29 s must keep the first start time, or
    // one more second would not be enough.
    stage.clock.Pass(29s);
    EXPECT_FALSE(earn.ClaimTask(tasks[0]));
    EXPECT_TRUE(earn.UseTask(tasks[0])) << "second visit to a link does not restart the wait";
    stage.clock.Pass(1s);
    EXPECT_TRUE(earn.ClaimTask(tasks[0]));
    EXPECT_FALSE(earn.ClaimTask(tasks[0]));
    EXPECT_EQ(main.Eggs(), 7);
    // The refused link must not reach the device, so the opened links below hold just the two
    // visits to the first one.
    EXPECT_FALSE(earn.UseTask(tasks[1])) << "link to a file of the device does not open";
    EXPECT_THAT(stage.device.openedLinks, ElementsAre("https://example.org/", "https://example.org/"));
    EXPECT_THAT(stage.facts, ElementsAre("ChickenClicker:TaskClaim:news"));
}

TEST_F(ChickenClickerTest, WaitingTimesRestartAfterAWrongClockIsCorrected) {
    // The clock runs five hours ahead while the energy is spent and the link is opened.
    stage.Pass(5h);
    for (int taps = 0; taps < 3; ++taps) main.Tap();
    ChickenClickerEarnPanelHandler& earn = stage.Farm().EarnPanel();
    const ChickenClickerEarnTask& task = stage.Farm().Data().earn.tasks[0];
    EXPECT_TRUE(earn.UseTask(task));
    // Both start times now lie five hours in the future. Taken literally, the waits would last
    // five hours longer, so they begin again with their full 30 s and 600 s.
    stage.clock.Pass(-5h);
    main.Evaluate();
    EXPECT_EQ(earn.GetTaskLeftTime(task), 30);
    EXPECT_EQ(main.GetRefillTime(), 600);
    // Exactly the 600 s that the energy needs, and more than enough for the link.
    stage.clock.Pass(10min);
    main.Evaluate();
    EXPECT_TRUE(earn.ClaimTask(task));
    EXPECT_EQ(main.Tap(), 1);
}

TEST_F(ChickenClickerTest, PurchasedWheatIsAddedToTheCurrentAmount) {
    stage.Own(0, 5);
    int shown = 0;
    stage.Farm().Shop().Buy(stage.Farm().Shop().Packages().at(0), {stage.shop, [&shown] { ++shown; }});
    // Leaves 1 wheat before the payment arrives. The 10 bought must be added to that: an amount
    // worked out when the purchase began would give 15 instead of 11.
    EXPECT_TRUE(main.ReduceWheat(4, [] {})) << "wheat can be spent while a purchase is pending";
    stage.market.Pay("wheat");
    EXPECT_EQ(main.Stored().wheats.Get(), 11);
    EXPECT_EQ(shown, 1);
    EXPECT_EQ(stage.Farm().Purchase().EarnedEggs(), 500) << "purchase for 50 rials brings 500 eggs";
    // The second call finds nothing left to take, so the eggs are paid out once.
    for (int taps = 0; taps < 2; ++taps) stage.Farm().Purchase().TakeEarnedEggs();
    EXPECT_EQ(main.Eggs(), 500);
    const auto elsewhere = std::make_shared<ShopCoinPackage>();
    elsewhere->sku = "coins";
    // The same number in another currency brings no eggs, so the amount alone must not decide.
    elsewhere->price = Money(50, "USD");
    stage.shop.Purchase(elsewhere, {}, {});
    stage.market.Pay("coins");
    EXPECT_EQ(stage.Farm().Purchase().EarnedEggs(), 0);
}

TEST(RestoredFarmTest, PendingWheatPurchaseGoesToTheRestoredPlayer) {
    MemoryStore store;
    store.SetString("globalUserId", "Anna");
    {
        FarmStage stage(store);
        stage.Own(0, 1);
        stage.Farm().Shop().Buy(stage.Farm().Shop().Packages().front(), {});
        // The player changes between the order and the payment. What was bought has to go to
        // whoever is playing when the payment arrives.
        stage.userProfile.SetGlobalUserID("Ben");
        stage.market.Pay("wheat");
    }
    for (const auto& [player, wheats] : {std::pair("Ben", 10), {"Anna", 1}}) {
        // A new stage takes its player from this entry. It lives only for the comparison, so two
        // stages never work on the store at once.
        store.SetString("globalUserId", player);
        EXPECT_EQ(FarmStage(store).Main().Stored().wheats.Get(), wheats) << player;
    }
}

TEST(RestoredFarmTest, EggsForAPendingPurchaseGoToTheRestoredPlayer) {
    MemoryStore store;
    store.SetString("globalUserId", "Anna");
    {
        FarmStage stage(store);
        const auto elsewhere = std::make_shared<ShopCoinPackage>();
        elsewhere->sku = "coins";
        // 50 rials bring 500 eggs, which must end up with Ben and not with Anna, who ordered.
        elsewhere->price = Money(50, "IRR");
        stage.shop.Purchase(elsewhere, {}, {});
        stage.userProfile.SetGlobalUserID("Ben");
        stage.market.Pay("coins");
    }
    for (const auto& [player, eggs] : {std::pair("Ben", 500), {"Anna", 0}}) {
        store.SetString("globalUserId", player);
        EXPECT_EQ(FarmStage(store).Farm().Purchase().EarnedEggs(), eggs) << player;
    }
}

// Whenever the game is killed, an action is stored completely or not at all.
TEST_F(ChickenClickerTest, EachActionIsStoredInOneWrite) {
    ChickenClickerEventController& farm = stage.Farm();
    stage.Own(1000, 100);
    stage.Buy("silo");
    // The order matters, as each act is carried out for good after its trials. Buying the nest
    // completes the daily combo, so the card can be taken, and after that the next card can be
    // unlocked.
    const std::pair<const char*, std::function<void()>> acts[] = {
        {"a tap", [&] { main.Tap(); }},
        {"buying a farm", [&] { stage.Buy("nest"); }},
        {"taking a card", [&] { stage.TakeCard("nest"); }},
        {"unlocking the next card", [&] { farm.DailyCombo().UnlockCard(); }},
        {"taking a daily gift", [&] { farm.EarnPanel().ClaimDailyReward(); }},
        {"eggs for a link", [&] { farm.EarnPanel().ClaimTask(farm.Data().earn.tasks[0]); }},
        {"eggs for a prize code", [&] { farm.PrizeCodes().Use("CLUCK"); }},
        {"eggs of the farms", [&] { main.Evaluate(); }},
        {"taking the eggs of the farms", [&] { main.TakePassiveEggs(); }},
        {"energy", [&] { main.Refill(); }},
        {"buying wheat",
         [&] {
             farm.Shop().Buy(farm.Shop().Packages().at(0), {});
             stage.market.Pay("wheat");
         }},
        {"taking the eggs for a purchase", [&] { farm.Purchase().TakeEarnedEggs(); }},
    };
    // The link has to be opened before its eggs can be claimed. The minute that follows covers its
    // wait of 30 s and gives the farms time to produce.
    farm.EarnPanel().UseTask(farm.Data().earn.tasks[0]);
    stage.clock.Pass(1min);
    for (const auto& [name, act] : acts) {
        // Energy is refilled only when none is left, so it is emptied right before this act.
        if (name == std::string("energy")) main.Stored().energy.Set(0);
        const std::string before = stage.Figures();
        std::vector<std::string> found;
        // Repeats the act with a phone that dies after 0 to 4 writes. The real store stays
        // untouched, so each trial starts from the same state.
        for (int writes = 0; writes < 5; ++writes) {
            DyingStore dying(store, writes);
            ServiceLocator::Replace<KeyValueStore>(dying);
            act();
            // Reads the figures from what reached the disk, as a restarted game would.
            ServiceLocator::Replace<KeyValueStore>(dying.disk);
            found.push_back(stage.Figures());
            // Put back before the dying store goes out of scope, as the locator would otherwise
            // refer to a destroyed object.
            ServiceLocator::Replace<KeyValueStore>(store);
        }
        // Now with the real store, to learn the complete result and to prepare the next act.
        act();
        const std::string after = stage.Figures();
        EXPECT_NE(before, after) << name;
        // Without a write nothing may have changed, and four writes must be enough for the whole
        // act. In between, only these two states are allowed, so nothing can be half done.
        EXPECT_EQ(found.front(), before) << name;
        EXPECT_EQ(found.back(), after) << name;
        EXPECT_THAT(found, Each(AnyOf(before, after))) << name;
    }
}

TEST_F(ChickenClickerTest, PlayEndsBeforeTheEvent) {
    // The stage begins five and a half days before the end of play. After 5 days and 13 hours play
    // has been over for one hour, and the time shown counts the 23 hours left until the event
    // itself ends.
    EXPECT_EQ(main.GetDisplayRemainedTime(), 24h * 5 + 12h);
    stage.Pass(24h * 5 + 13h);
    EXPECT_TRUE(main.IsFinished());
    EXPECT_EQ(main.GetDisplayRemainedTime(), 23h);
    stage.Play(LevelResult::Win);
    EXPECT_EQ(main.Stored().wheats.Get(), 0);
    // The server reports the event as finished. The main menu then claims it and drops the
    // controller, after which main must not be touched.
    stage.Answer(Finished, FarmData);
    stage.OpenMainMenu();
    EXPECT_FALSE(stage.liveOps.Find<ChickenClickerEventController>());
    EXPECT_THAT(stage.server.heard, ElementsAre("claimed 9_r1"));
}

TEST_F(ChickenClickerTest, WinsBringWheatWhileDeviceClockIsAhead) {
    const auto settings = Load<AuthoredConfiguration>("configurations/URLRepository");
    settings->RegisterSelf(stage.configurations);
    Provided<URLRepositoryService> addresses;
    URLs urls = addresses->CurrentUrls();
    // With a server address, the device's clock is not enough to say that play has ended.
    urls.JWTServer = "https://example.org/";
    addresses->SetCurrentUrls(urls);
    // Past the end of play by the device's clock, which no server has confirmed yet, so the win
    // still counts.
    stage.Pass(24h * 5 + 13h);
    stage.Play(LevelResult::Win);
    EXPECT_EQ(main.Stored().wheats.Get(), 2);
    // The server confirms the same time, so play is really over and the wheat stays at 2.
    stage.time.RefreshTimeSyncWithServer(stage.time.GetCurrentServerUnixTime());
    stage.Play(LevelResult::Win);
    EXPECT_EQ(main.Stored().wheats.Get(), 2) << "win after the end of play brings no wheat";
}

TEST_F(ChickenClickerTest, DevOptionsSetEggsWheatWinStreakAndDay) {
    // A value that is not a number must change nothing, so the eggs stay at 12.5 after the second
    // command.
    for (const auto& [command, value] : std::initializer_list<std::pair<const char*, const char*>>{
             {"Add Eggs", "12.5"}, {"Add Eggs", "many"}, {"Add Wheats", "3"}, {"Set WinStreak", "7"}})
        DevOptions::Run("Chicken Clicker", command, {value});
    EXPECT_EQ(main.Stored().eggs.Get(), 12.5);
    EXPECT_EQ(main.Stored().wheats.Get(), 3);
    EXPECT_EQ(main.GetLevel(), 2);
    DevOptions::Run("Chicken Clicker", "Add 24h");
    // No time needs to pass; the stage only gets the chance to notice the new day that the command
    // brought, which ends the win streak.
    stage.Pass(0s);
    EXPECT_EQ(main.Run().Get(), 0);
}

// The farm that players without a server get must work without friends and money: a player who comes four times a day
// gets all of its farms and cards.
TEST(LocalChickenFarmTest, FourVisitsADayUnlockAllFarmsInAWeek) {
    MemoryStore store;
    FarmStage stage(store);
    std::string week = *stage.assets.ReadText("liveops/local/ChickenClicker");
    // The searched text is 13 characters long. Skipping 12 of them leaves its opening brace as the
    // first character of the data.
    week = week.substr(week.find("\"metaData\": {") + 12);
    ChickenClickerEventMetaData data;
    // The last closing brace belongs to the object around the data and is cut off.
    FromJson(week.substr(0, week.rfind('}')), data);
    data.id = "week";
    data.originTime = NowTimeUnix() - 1;
    data.endTime = data.originTime + 7 * 24 * 3600;
    ChickenClickerEventController farm(data);
    ChickenClickerMinePanelHandler& mine = farm.MinePanel();
    // Eggs to pay for each egg of additional profit, so the smallest value is the best purchase: a
    // price of 20 for a gain of 2 gives 10. A gain of 0 counts as 1 to avoid a division by zero.
    const auto payback = [&mine](const ChickenClickerFarm& one) {
        const auto gain = static_cast<double>(std::max<std::int64_t>(mine.ProfitGainOf(one), 1));
        const bool isMet = mine.EvaluateUnlockCondition(one.unlockCondition).Check;
        // For a hidden farm the condition works the other way round: while it is met, the farm is
        // hidden and cannot be bought.
        const bool isForSale = one.unlockCondition.type == UnlockConditionType::Hidden ? !isMet : isMet;
        // Farms that cannot be bought get a huge value and come last. If one is chosen after all,
        // its purchase fails and ends the buying.
        return isForSale || mine.LevelOf(one) > 0 ? static_cast<double>(mine.PriceOf(one)) / gain : 1e9;
    };
    for (int day = 0; day < 7; ++day) {
        int cards = 0;
        // The four pauses add up to 24 hours, so each pass of the outer loop is one day.
        for (const TimeSpan pause : {4h, 4h, 4h, 12h}) {
            farm.Main().Evaluate();
            farm.Main().TakePassiveEggs();
            farm.EarnPanel().ClaimDailyReward();
            for (int wins = 0; wins < 3; ++wins) stage.Play(LevelResult::Win);
            while (farm.Main().Tap() > 0) continue;
            // The farms of the day come before better bargains, as the cards stay locked until all
            // of them are found.
            for (const auto& item : mine.GetDailyComboItems())
                if (!item.isFound) mine.PurchaseFarm(item.farm);
            while (mine.PurchaseFarm(std::ranges::min(data.farms, {}, payback)).isBought) continue;
            // A card is taken only if it could be unlocked, and only a card that was really taken
            // is counted.
            for (const auto& card : farm.DailyCombo().GetRemainingCards())
                cards += farm.DailyCombo().UnlockCard() && farm.DailyCombo().TakeCard(*card);
            stage.Pass(pause);
        }
        EXPECT_EQ(cards, data.dailyCombo.reward) << "cards taken on day " << day;
    }
    for (const ChickenClickerFarm& one : data.farms) EXPECT_GT(mine.LevelOf(one), 3) << one.key;
}

// Says what is wrong with an event's data. Empty if it can be played.
std::string ObjectionTo(const std::string& text) {
    ChickenClickerEventMetaData data;
    // The text must be readable in any case, so that an objection comes from the check of its
    // content and not from a mistake in the JSON.
    EXPECT_EQ(FromJson(text, data).Text(), "");
    try {
        data.Check();
        return "";
    } catch (const std::invalid_argument& objection) {
        return objection.what();
    }
}

TEST(ChickenClickerDataTest, CheckRejectsInvalidData) {
    TestServices services;
    EXPECT_EQ(ObjectionTo(FarmData), "");
    // Each pair replaces one piece of the valid data. Renaming a key makes its list go missing,
    // while the others name an unknown farm, repeat a key, or give a condition or table an
    // unusable value.
    const std::pair<std::string, std::string> faults[] = {
        {R"("eggsOverWinStreak")", R"("eggs")"},
        {R"("rows": [100])", R"("rows": [])"},
        {R"("days")", R"("weeks")"},
        {R"("dailyComboDayRewardsPrice")", R"("price")"},
        {R"("dailyComboDayRewardFarms")", R"("cards")"},
        {R"("dailyRewards")", R"("gifts")"},
        {R"("nest", "silo")", R"("nest", "nobody")"},
        {R"("nest;2")", R"("nobody;2")"},
        {R"("nest;2")", R"("nest")"},
        {R"("args": "3")", R"("args": "three")"},
        {R"("key": "coop")", R"("key": "nest")"},
        {R"([0, 3600, 7200])", R"([0])"},
    };
    for (const auto& [what, with] : faults) {
        std::string text = FarmData;
        // Throws if the piece is no longer part of the data, so an outdated pair cannot go
        // unnoticed.
        text.replace(text.find(what), what.size(), with);
        EXPECT_NE(ObjectionTo(text), "") << with;
    }
}

TEST(ChickenClickerDataTest, FarmWithAnUnknownUnlockConditionIsUnlocked) {
    MemoryStore store;
    // Replaces the nine characters of the silo's condition type. No purchase has been tracked, so
    // the silo would be locked under its usual condition.
    FarmStage stage(store, Stage::Show::Nothing,
                    std::string(FarmData).replace(FarmData.find(R"("type": 4)"), 9, R"("type": 9)"));
    EXPECT_TRUE(stage.Farm().MinePanel().EvaluateFarm(stage.Of("silo")).Check);
}

TEST(ChickenClickerDataTest, FarmOfAnUnknownCategoryDoesNotSpoilTheOthers) {
    TestServices services;
    const std::string_view silo = R"("key": "silo",)";
    // Adds the unknown category in front of the silo's key, and the data must still pass the
    // check.
    EXPECT_EQ(ObjectionTo(std::string(FarmData).insert(FarmData.find(silo), R"("category": 9, )")), "");
}

// The farm of a player who is connected to the game server.
struct OnlineFarmTest : testing::Test {
    OnlineFarmTest() {
        FromJson(FarmData, data);
        event.participants[&player] = {};
        game.Configure("configurations/ChickenClicker");
        // Noon of the first day by the device's clock, which no server has confirmed yet.
        game.services.clock.now = DateTime::FromUnixSeconds(Midnight) + 12h;
        // Created only here, because the controller needs the data, the configuration and the
        // clock prepared above.
        farm.emplace(data);
    }

    OnlineStage game;
    TestMarket market;
    Provided<BrisquelShopCenter> shop{market};
    Provided<MainMenuButtonBoard> buttons;
    Provided<MainMenuTaskChainService> tasks;
    gameserver::Event& event = game.server.AddEvent({.id = "9", .repetition = "r1"});
    gameserver::Player& player = game.server.Player(ServiceLocator::Find<IUserProfile>().GlobalUserId());
    ChickenClickerEventMetaData data;
    // Declared last and therefore destroyed first, while the services it works with still exist.
    std::optional<ChickenClickerEventController> farm;
};

TEST_F(OnlineFarmTest, TapsCountOnlyAfterServerTimeIsKnown) {
    ChickenClickerMainHandler& main = farm->Main();
    EXPECT_FALSE(IsTimeSure());
    // Evaluating does not help as long as the time is uncertain, so the tap is refused even though
    // the device has a clock.
    main.Evaluate();
    EXPECT_EQ(main.Tap(), 0);
    game.lines->time->RefreshTimeSyncWithServer(Midnight + 60);
    main.Evaluate();
    EXPECT_EQ(main.Tap(), 1);
    std::optional<bool> isKnown;
    // The time is uncertain again, so the question below has to go to the server. The test only
    // demands that an answer arrives.
    game.lines->time->MarkTimeNotSyncedWithServer();
    main.MakeSureOfTime({game.server, [&isKnown](bool answer) { isKnown = answer; }});
    game.RunUntil([&isKnown] { return isKnown.has_value(); });
}

TEST_F(OnlineFarmTest, RunOfWinsOutlastsADeviceClockThatIsSet) {
    ChickenClickerMainHandler& main = farm->Main();
    game.lines->time->RefreshTimeSyncWithServer(Midnight + 60);
    main.Evaluate();
    main.Stored().winStreak.Set(3);
    // The device jumps two days ahead, while the server's next time is just one second later. The
    // streak must not be lost to days that never passed.
    game.services.clock.Pass(48h);
    main.Evaluate();
    game.lines->time->RefreshTimeSyncWithServer(Midnight + 61);
    main.Evaluate();
    EXPECT_EQ(main.Stored().winStreak.Get(), 3);
}

TEST_F(OnlineFarmTest, SendsEggsAndFarmLevelsToTheServer) {
    farm->Main().Stored().eggs.Set(12.5);
    // Stored directly for this farm, without buying it, so the eggs stay at 12.5.
    ChickenClickerFarmProfiler(data, "nest").level.Set(2);
    farm->ServerData().SendData();
    gameserver::Event::Participant& part = event.participants.at(&player);
    game.RunUntil([&part] { return !part.data.empty(); });
    // Farms without a level are sent as well, including the hidden truck, in the order of the
    // data.
    EXPECT_EQ(part.data, R"({"eggs":12.5,"farms":{"nest":2,"coop":0,"truck":0,"field":0,"silo":0}})");
}

TEST_F(OnlineFarmTest, MockServerSellsTickets) {
    farm->Debug_MockServer().SetMockBehaviour(true);
    farm->Debug_MockServer().AddFriend();
    WebClient client;
    int friends = 0;
    std::size_t before = 0;
    std::size_t after = 0;
    // Repeats a request until it succeeds. The type of the answer is deduced from the
    // std::function, which is why callers wrap their lambdas in one.
    const auto ask = [&]<class Answer>(HttpRequest<> request, std::function<void(const Answer&)> take) {
        bool isAnswered = false;
        while (!isAnswered) {  // some requests fail on purpose
            // Set by success and failure alike, so the wait ends either way. Only a success also
            // ends the repetition.
            bool isOver = false;
            client
                .CreateRequest<Answer>(request,
                                       {game.server,
                                        [&](const Answer& answer) {
                                            take(answer);
                                            isAnswered = isOver = true;
                                        }},
                                       {game.server, [&isOver](const auto&) { isOver = true; }})
                .RunInBackground()
                .Send();
            game.RunUntil([&isOver] { return isOver; });
        }
    };
    using Tickets = GetTicketsResponseBody;
    ask(HttpRequest<>("player_event/r1/referrals/"), std::function([&](const GetFriendsResponseBody& answer) {
            friends = static_cast<int>(answer.friends.size());
        }));
    ask(HttpRequest<>("player_event/r1/ticket/list/"),
        std::function([&](const Tickets& answer) { before = answer.tickets.size(); }));
    // Buys a ticket for prize 4. Failed tries must not leave a ticket behind, as the list may grow
    // by only one.
    ask(HttpRequest("player_event/ticket/purchase/", "POST", PurchaseTicketRequestBody{"r1", 4}),
        std::function([](const PurchaseTicketResponseBody& answer) { EXPECT_EQ(answer.ticket.Key, 4); }));
    ask(HttpRequest<>("player_event/r1/ticket/list/"),
        std::function([&](const Tickets& answer) { after = answer.tickets.size(); }));
    EXPECT_EQ(friends, 1);
    EXPECT_EQ(after, before + 1);
    // The requests were answered by the mock server and did not reach the test server.
    EXPECT_TRUE(game.server.Asked("GET /token/player_event/r1/ticket/list/").empty());
}

}  // namespace
