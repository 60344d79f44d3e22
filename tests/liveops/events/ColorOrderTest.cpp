/*
 * Plays a live event in which a hidden order of coloured pins has to be found, on a staged game
 * over an in-memory store. ColorOrderStage hands the event data to the game and opens the main
 * menu; the tests then tap nodes of the lobby or call the controller's puzzle and shop directly,
 * and compare stored progress, coins, server messages and shown nodes. Prepare has to run before
 * the stage is built, because the progress is loaded during that construction. A further stage on
 * the same store acts as a restart of the game.
 */
#include <gmock/gmock.h>
#include <limits>

#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "liveops/core/LocalBrisquelLiveOpsServerCommunicationPort.h"
#include "liveops/events/colororder/MasterMindEventController.h"
#include "liveops/events/colororder/Popup_MasterMindShop.h"
#include "liveops/events/colororder/RowListItem.h"
#include "liveops/events/colororder/State_MasterMindLobby.h"
#include "liveops/events/common/minigame/MiniGameInvitation.h"
#include "tests/liveops/events/SeasonPassStage.h"
#include "tests/support/DyingStore.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/liveops/CalendarOf.h"
#include "ui/popups/Popup_FetchableWrapper.h"

namespace {

using namespace ColorOrder;
using enum EventLifeTimeStage;
using enum MasterMindSlotState;
using testing::ElementsAre;
using testing::IsEmpty;

// Two levels suffice to cover a change of level and the end: four pins for 70 coins and 3 pins,
// then two pins for 200 coins. Expected sums come from these values and from defaultPins. Several
// tests replace the first match of a fragment such as r1 or true in this text, so its spacing and
// the order of its fields matter.
const std::string ColorOrder = R"({
    "id": "9", "eventRepetitionUuId": "r1", "startTime": 1742400000, "endTime": 1743000000, "configVersion": 1,
    "clientEventType": "Zoror3.LiveOps.MasterMind.Data.MasterMindMetaData",
    "eventRootType": "Zoror3.LiveOps.MasterMind.Game.MasterMindEventRoot",
    "hasLastChance": true, "defaultPins": 12, "noPinOpenShop": 2,
    "pinRewards": {"normal": 1, "hard": 2, "veryHard": 3, "challenge": 5},
    "levels": [
        {"pins": 4, "reward": {"rewards": [{"reward": "CoinReward", "count": 70}, {"reward": "MasterMindPinReward", "count": 3}]}},
        {"pins": 2, "reward": {"rewards": [{"reward": "CoinReward", "count": 200}]}}],
    "shopPackages": [{"sku": "pins_10", "pins": 10, "iconIndex": 1}, {"sku": "pins_25", "pins": 25, "iconIndex": 2}]})";
// Joins id and eventRepetitionUuId of the data above. Progress is stored under this key, so a
// repetition with another id has progress of its own.
constexpr std::string_view OrderKey = "9_r1";

// Stores a level in progress whose answer is known.
void Prepare(KeyValueStore& store, int pins = 12) {
    // The answer is 2, 0, 3, 1 from slot 0 to slot 3. Tests derive their marks from it: a row of
    // 3, 0, 2, 1 is right in slots 1 and 3 only.
    store.SetString(OrderKey, R"({"pins": )" + std::to_string(pins) + R"(, "level": 0,
        "answer": [{"color": 2}, {"color": 0}, {"color": 3}, {"color": 1}], "history": [],
        "row": {"slots": [{"state": 0, "pin": null}, {"state": 0}, {"state": 0}, {"state": 0}]}})");
    // Marks the introduction as already shown; otherwise the invitation would open at the first
    // start.
    store.SetInt("MasterMindEventRoot9_r1_MiniGameIntro", 1);
}

// Collects win counts in the order they are announced. It must be created before the first level
// is solved, or that win is missed.
struct HeardWins : Living {
    void OnWin(const MiniGameWinEvent& win) { counts.push_back(win.winCount); }

    std::vector<int> counts;
    // Declared after counts, so the list exists before an event can arrive and outlives the
    // subscription.
    Hears<MiniGameWinEvent> won{*this, &HeardWins::OnWin};
};

struct ColorOrderStage : SeasonPassStage {
    explicit ColorOrderStage(KeyValueStore& owned, EventLifeTimeStage stage = Activated, Show show = Show::Nothing,
                             const std::string& order = ColorOrder)
        : SeasonPassStage(owned, show) {
        for (const char* sku : {"pins_10", "pins_25"}) market.prices.emplace(sku, Money(Decimal(199, 2), "USD"));
        // The answer has to be there before the main menu opens, since tests look up the event as
        // soon as the stage is built.
        Answer(stage, order);
        OpenMainMenu();
    }
    // Searches anew at each call, so the result is null once the event is gone. While two
    // repetitions are alive, FindAll is needed to tell them apart.
    Ptr<MasterMindEventController> Event() { return liveOps.Find<MasterMindEventController>(); }
    // Returns a copy, which later moves do not change. The event must exist.
    MasterMindStorageData Stored() { return Event()->puzzle.Stored(); }
    int Coins() { return (*player)->profiler.CoinCount(); }
    void OpenLobby() {
        Tap("masterMindButton");
        // A failed ASSERT leaves only this helper; the calling test goes on.
        ASSERT_TRUE(RunUntil([this] { return bool(Event()->Lobby()); }, 3));
        Run(0.6f);
    }
    // Taps pins of these colours as soon as they lie in the tray.
    void Place(std::initializer_list<int> colors) {
        for (const int color : colors) {
            const std::string pin = "pin_" + std::to_string(color);
            // Colours used in a full row come back to the tray with a delay, so each pin is
            // awaited before the tap.
            ASSERT_TRUE(RunUntil([&pin] { return bool(Scenes::FindNode(pin)); }, 10)) << pin;
            Step();
            Tap(pin);
        }
    }
    void TapSlot(int slot) {
        // Slots share one name, while Tap finds its target by name. The chosen slot gets a name of
        // its own for the tap and its usual one afterwards, so that the next call cannot hit the
        // wrong slot.
        Node& place = Scenes::FindNode("rowTransform")->FindNode("slots")->ChildAt(slot);
        place.SetName("slotToTap");
        Tap("slotToTap");
        place.SetName("slot");
    }
    void TakePrizes() {
        ASSERT_TRUE(RunUntil([this] { return bool(manager->GetPopup<Popup_ClaimReward>()); }, 10));
        TakeRewards();
    }
};

// Reduces a row to its marks in slot order, so they can be compared without the colours.
std::vector<MasterMindSlotState> StatesOf(const MasterMindRowData& row) {
    std::vector<MasterMindSlotState> states;
    for (const MasterMindSlotData& slot : row.slots) states.push_back(slot.state);
    return states;
}

TEST(ColorOrderTest, SolvingTheHiddenOrderBringsRewards) {
    MemoryStore store;
    Prepare(store);
    ColorOrderStage stage(store);
    HeardWins wins;
    const int coins = stage.Coins();
    stage.OpenLobby();

    // Pins go to the first empty slot: 1 lands in slot 0 and 0 in slot 1. Each costs one, so 12 -
    // 2 = 10 are left.
    stage.Place({1, 0});
    EXPECT_EQ(stage.Stored().pins, 10);
    stage.TapSlot(0);
    EXPECT_EQ(stage.Stored().pins, 11) << "removed pin is given back";
    // The removed colour 1 returns to the end of the tray, behind the two that were never used.
    EXPECT_THAT(stage.Event()->puzzle.Tray(), ElementsAre(2, 3, 1));
    // Slot 1 still holds 0, so these pins fill slots 0, 2 and 3. The full row 3, 0, 2, 1 is
    // compared with 2, 0, 3, 1.
    stage.Place({3, 2, 1});
    ASSERT_EQ(stage.Stored().history.size(), 1u);
    EXPECT_THAT(StatesOf(stage.Stored().history.front()), ElementsAre(Wrong, Correct, Wrong, Correct));
    // Correct pins carry over to the new row, and their colours are missing from the tray.
    EXPECT_THAT(StatesOf(stage.Stored().row), ElementsAre(Empty, Correct, Empty, Correct));
    EXPECT_THAT(stage.Event()->puzzle.Tray(), ElementsAre(2, 3));
    EXPECT_EQ(stage.Event()->puzzle.RemovePin(1).answer, MiniGameMove::Answer::Ignored)
        << "correct pin cannot be removed";

    // Only the two open slots cost pins again: 8 are left before these taps and 6 after them, and
    // the reward raises that to 9.
    stage.Place({2, 3});
    EXPECT_EQ(stage.Coins(), coins + 70);
    EXPECT_EQ(stage.Stored().pins, 12 - 4 - 2 + 3) << "pins of the reward are added";
    EXPECT_EQ(stage.Stored().level, 1);
    EXPECT_EQ(stage.Stored().answer.size(), 2u);
    EXPECT_THAT(stage.Stored().history, IsEmpty());
    stage.Tap("closeButton");  // the lobby does not close before the rewards were shown
    stage.TakePrizes();

    // Prepare does not fix the answer of the second level, so it is read from the progress. The
    // loop walks the copy from Stored(), which stays alive and unchanged when the last pin
    // completes the level.
    for (const MasterMindPinData pin : stage.Stored().answer) stage.Place({pin.color});
    stage.TakePrizes();
    stage.Run(2);
    EXPECT_TRUE(stage.Event()->puzzle.IsFinished());
    EXPECT_TRUE(Scenes::FindNode("finished")->IsActive());
    EXPECT_EQ(stage.Coins(), coins + 270);
    EXPECT_THAT(wins.counts, ElementsAre(1, 2));
    stage.Tap("closeButton");
    stage.Run(1);
    EXPECT_TRUE(stage.Event()) << "solved event stays open until it ends";
    EXPECT_THAT(stage.server.heard, IsEmpty());
}

// "Endless" is written as the largest possible number.
TEST(ColorOrderTest, EndlessPinsStayEndless) {
    constexpr int Most = std::numeric_limits<int>::max();
    MemoryStore store;
    Prepare(store, Most);
    ColorOrderStage stage(store);
    // The three calls would change the number by -1, +3 and +1. Plain addition to the largest int
    // would overflow.
    stage.Event()->puzzle.PlacePin(1);
    stage.Event()->puzzle.GivePins(3);
    stage.Event()->puzzle.RemovePin(0);
    EXPECT_EQ(stage.Stored().pins, Most);
}

// The table must show the rows as they were tried, even when the lobby is opened again. A quick tap must reach what the
// player sees.
TEST(ColorOrderTest, LobbyShowsAllTriedRows) {
    MemoryStore store;
    Prepare(store, 40);
    ColorOrderStage stage(store);
    const auto numbers = [](std::string_view list) {
        std::string shown;
        for (const Ref<RowListItem>& row : Scenes::FindNode(list)->FindAll<RowListItem>())
            shown += row->GetNode().FindNode("number")->Get<TextAdapter>()->GetText() + " ";
        return shown;
    };
    // Reads the row from the nodes on the screen, so that it can be compared with the stored one.
    // Four slots match the length of level 0.
    const auto shownRow = [] {
        const Ptr<RowListItem> row = Scenes::FindNode("rowTransform")->Get<RowListItem>();
        MasterMindRowData shown;
        for (std::size_t slot = 0; slot < 4; ++slot) shown.slots.push_back(row->Slot(slot).Shown());
        return shown;
    };
    // Two rows are tried before the lobby exists: 0, 1, 2, 3 and 1, 3, 0, 2. Neither has a colour
    // in its right slot, so nothing carries over and eight pins are spent.
    for (const int color : {0, 1, 2, 3, 1, 3, 0, 2}) stage.Event()->puzzle.PlacePin(color);
    stage.OpenLobby();
    EXPECT_EQ(numbers("historyList"), "1 2 ");
    stage.Place({0, 1, 2});
    stage.TapSlot(1);
    stage.Place({3, 1});  // the row is now 0, 3, 2 and 1, and the last colour is right
    // The row is full and already counts as tried, although its marks may still be appearing. The
    // tap must therefore return no pin: three rows of four leave 28 of 40.
    stage.TapSlot(0);
    EXPECT_EQ(stage.Stored().history.size(), 3u);
    EXPECT_EQ(stage.Stored().pins, 40 - 12) << "pins of a full row cannot be removed";
    // Colour 0 was used in the last row, so its return to the tray tells that the next row can be
    // played.
    ASSERT_TRUE(stage.RunUntil([] { return bool(Scenes::FindNode("pin_0")); }, 10));
    EXPECT_EQ(numbers("historyList"), "1 2 3 ");
    EXPECT_EQ(numbers("rowTransform"), "4 ");
    EXPECT_EQ(numbers("rowPreviewList"), "5 6 7 ");
    EXPECT_THAT(StatesOf(shownRow()), ElementsAre(Empty, Empty, Empty, Correct));
    EXPECT_EQ(shownRow().slots, stage.Stored().row.slots);
}

TEST(ColorOrderTest, OldRowsStayWhileARowGetsItsMarks) {
    MemoryStore store;
    Prepare(store, 40);
    ColorOrderStage stage(store);
    // No colour of 0, 1, 2, 3 is right in its slot, so each round makes a complete new row. Five
    // of them give the history enough length to scroll and cost 20 of the 40 pins.
    for (int row = 0; row < 5; ++row)
        for (const int color : {0, 1, 2, 3}) stage.Event()->puzzle.PlacePin(color);
    stage.OpenLobby();
    // Drags the list of tried rows and returns its scroll position afterwards; zero means that the
    // list did not give way.
    const auto pull = [&stage] {
        stage.Touch("historyList");
        stage.Drag(Input::Position(), {0, -60});
        return Scenes::FindNode("historyList")->Get<ScrollView>()->Position().y;
    };
    EXPECT_GT(pull(), 0);
    stage.Place({0, 1, 2, 3});
    stage.Run(0.5f);
    // The sixth row is getting its marks now, so the list must hold still until the pins are back.
    EXPECT_EQ(pull(), 0);
    ASSERT_TRUE(stage.RunUntil([] { return bool(Scenes::FindNode("pin_0")); }, 10));
    EXPECT_GT(pull(), 0);
}

// Otherwise it would tell that the row is right before the marks do.
TEST(ColorOrderTest, ListOfLevelsWaitsForTheMarksOfASolvedRow) {
    MemoryStore store;
    Prepare(store);
    ColorOrderStage stage(store);
    stage.OpenLobby();
    // This is the exact answer, so the puzzle moves on to level 1 with the last tap, while the
    // lobby still has the marks and prizes to show.
    stage.Place({2, 0, 3, 1});
    // Opens the list, reads the mark of the first level at child 1 and closes the popup again, so
    // that it can be called more than once.
    const auto isFirstLevelDone = [&stage] {
        stage.Tap("levelsButton");
        stage.Run(0.5f);
        const bool isDone = Scenes::FindNode("levels")->ChildAt(1).FindNode("completed")->IsActive();
        stage.manager->CurrentPopup()->Back();
        return isDone;
    };
    EXPECT_FALSE(isFirstLevelDone());
    stage.TakePrizes();
    stage.Run(3);
    EXPECT_TRUE(isFirstLevelDone());
}

// Wherever the game is killed, a row either has its marks or lacks its last pin, and each solved order pays once.
TEST(ColorOrderTest, EachPinIsStoredInOneWriteWithItsEffects) {
    MemoryStore owned;
    Prepare(owned);
    const int coins = owned.GetInt("CoinCount", 1000);
    std::set<std::pair<int, std::size_t>> seen;
    // Each round lets the game get one write further before it is killed.
    for (int writes = 0; writes < 16; ++writes) {
        DyingStore dying(owned, writes);
        {
            ColorOrderStage stage(dying);
            // The first four pins make the row 2, 1, 3, 0, which is right in slots 0 and 2. The
            // last two fill slots 1 and 3 with 0 and 1 and solve the level, six pins in all.
            for (const int color : {2, 1, 3, 0, 0, 1}) stage.Event()->puzzle.PlacePin(color);
        }
        // Starts again from what had reached the disk when the game was killed.
        ColorOrderStage stage(dying.disk);
        const MasterMindStorageData now = stage.Stored();
        // Correct pins that carried over are not in state Placed, so they are not counted twice.
        // After five pins there are one tried row and one placed pin, 4 + 1 = 5, which leaves 7 of
        // 12.
        const int placed = now.row.Count(Placed) + 4 * static_cast<int>(now.history.size());
        EXPECT_EQ(now.pins, now.level == 1 ? 12 - 6 + 3 : 12 - placed) << "game killed at write " << writes;
        EXPECT_EQ(stage.Coins(), coins + 70 * now.level) << "game killed at write " << writes;
        // A row without an empty slot would have been stored before its marks.
        EXPECT_GT(now.row.Count(Empty), 0);
        seen.emplace(now.level, now.history.size());
    }
    // The kills must have hit all three phases: the first row, the second row and the solved
    // level. Without this check, too few writes could let the loop pass without reaching the
    // reward.
    EXPECT_THAT(seen, ElementsAre(std::pair(0, 0u), std::pair(0, 1u), std::pair(1, 0u)));
}

TEST(ColorOrderTest, ShopOpensAfterSeveralTapsWithoutPins) {
    MemoryStore store;
    Prepare(store, 1);
    ColorOrderStage stage(store);
    stage.OpenLobby();
    const auto isShopOpen = [&stage] { return bool(stage.manager->GetPopup<Popup_MasterMindShop>()); };
    // The pin of colour 0 is the last one, and both taps on 1 find none left. With noPinOpenShop
    // at 2 the shop still stays closed; the third such tap opens it.
    stage.Place({0, 1, 1});
    stage.Run(0.5f);
    EXPECT_FALSE(isShopOpen());
    stage.Place({1});
    ASSERT_TRUE(stage.RunUntil(isShopOpen, 2));
    stage.Run(1);
    // The buttons of the packages share a name, so the first one is renamed to be tapped without
    // doubt.
    Scenes::FindNode("packageContainer")->FindNode("purchaseButton")->SetName("firstPackage");
    stage.Tap("firstPackage");
    EXPECT_THAT(stage.market.bought, ElementsAre("pins_10"));

    stage.Event()->puzzle.RemovePin(0);  // the player goes on playing before the store has answered
    stage.market.Pay("pins_10");
    // No pins were left, one came back from the row and ten were bought. The purchase has to add
    // to the present number, not to the one at the time of the tap.
    EXPECT_EQ(stage.Stored().pins, 11);
    stage.Run(0.5f);
    EXPECT_FALSE(isShopOpen());
    EXPECT_EQ(Scenes::FindNode("pinsText")->Get<TextAdapter>()->GetText(), "11");
}

// The next run of the event may have begun already. Each run has its own pins.
TEST(ColorOrderTest, LeftoverPinsCanBeUsedAfterTheEnd) {
    MemoryStore store;
    Prepare(store, 4);
    // Four pins are left, so the finished event has to survive repeated starts without being
    // claimed.
    for (int starts = 0; starts < 2; ++starts) {
        ColorOrderStage stage(store, Finished);
        ASSERT_TRUE(stage.Event()) << "event still runs at start " << starts;
        EXPECT_THAT(stage.server.heard, IsEmpty());
    }
    ColorOrderStage stage(store, Finished);
    std::string next = ColorOrder;
    // The first r1 is the repetition id, so this becomes the data of another run with its own key.
    next.replace(next.find("r1"), 2, "r2");
    stage.Answer(Activated, next);
    stage.OpenMainMenu();
    ASSERT_EQ(stage.liveOps.FindAll<MasterMindEventController>().size(), 2u);

    // The older run comes first in the list. The reference must not be used after the next
    // OpenMainMenu, which removes this controller.
    MasterMindEventController& old = *stage.liveOps.FindAll<MasterMindEventController>().front();
    // Solves the first level with the last four pins: 4 - 4 + 3 = 3.
    for (const int color : {2, 0, 3, 1}) old.puzzle.PlacePin(color);
    EXPECT_EQ(old.puzzle.Stored().pins, 3) << "pins of the reward are added after the end";
    // Colours 0 and 1 are tried in both orders. If 0, 1 is right, the last level is solved with
    // one pin left. If not, the third pin goes into the next row and none remains for the last
    // slot. Either way nothing more can be played in this run.
    for (const int color : {0, 1}) old.puzzle.PlacePin(color);
    for (const int color : old.puzzle.Stored().level == 1 ? std::vector{1, 0} : std::vector<int>())
        old.puzzle.PlacePin(color);
    stage.OpenMainMenu();
    ASSERT_EQ(stage.liveOps.FindAll<MasterMindEventController>().size(), 1u);
    // The run that remains is r2, which still has all of its default pins.
    EXPECT_EQ(stage.Stored().pins, 12);
    EXPECT_THAT(stage.server.heard, ElementsAre("claimed 9_r1"));
}

TEST(ColorOrderTest, EventStaysWhileAPurchaseOfPinsIsPending) {
    MemoryStore store;
    Prepare(store, 1);
    ColorOrderStage stage(store, Finished);
    stage.OpenLobby();
    stage.Event()->shop.OpenPopup();
    stage.Run(1);
    Scenes::FindNode("packageContainer")->FindNode("purchaseButton")->SetName("firstPackage");
    stage.Tap("firstPackage");
    // Uses up the last pin, so that only the open purchase gives the finished event a reason to
    // stay.
    stage.Event()->puzzle.PlacePin(0);
    std::string newer = ColorOrder;
    // Raises configVersion to 2. The event then gets newer data while the purchase is open, and
    // the payment must still reach both the progress and the lobby.
    newer.replace(newer.find("Version\": 1"), 11, "Version\": 2");
    stage.Answer(Finished, newer);
    stage.OpenMainMenu();
    ASSERT_TRUE(stage.Event());
    stage.OpenLobby();
    stage.market.Pay("pins_10");
    EXPECT_EQ(Scenes::FindNode("pinsText")->Get<TextAdapter>()->GetText(), "10");
    stage.OpenMainMenu();
    // The purchase is settled by now, and the ten bought pins keep the event.
    ASSERT_TRUE(stage.Event());
    EXPECT_EQ(stage.Stored().pins, 10);
}

TEST(ColorOrderTest, InterruptedPurchaseCanBeFinishedAfterTheEnd) {
    MemoryStore store;
    Prepare(store, 0);
    const auto buy = [](ColorOrderStage& stage) {
        stage.Event()->shop.Buy(stage.shop.PackagesIn<MasterMindShopPackage>("MasterMind_9_r1").front());
    };
    {
        // This stage ends before the market has answered, like a game closed in the middle of a
        // purchase.
        ColorOrderStage stage(store);
        buy(stage);
    }
    for (const bool isPaid : {true, false}) {
        // Both outcomes start from a copy, so the paid pins of the first round cannot keep the
        // event alive in the second.
        MemoryStore unanswered = store;
        ColorOrderStage stage(unanswered, Finished);
        // No pins are stored, so it is the unfinished purchase that keeps the event here.
        ASSERT_TRUE(stage.Event());
        buy(stage);
        isPaid ? stage.market.Pay("pins_10") : stage.market.Refuse("pins_10");
        stage.OpenMainMenu();
        EXPECT_EQ(bool(stage.Event()), isPaid);
    }
}

// A player who has never played the event on this phone also gets his first pins.
TEST(ColorOrderTest, PendingPurchaseGoesToTheRestoredPlayer) {
    MemoryStore store;
    store.SetString("globalUserId", "Anna");
    {
        ColorOrderStage stage(store);
        stage.Event()->shop.Buy(stage.shop.PackagesIn<MasterMindShopPackage>("MasterMind_9_r1").front());
        // The player changes between the purchase and its payment. The pins go to the one who is
        // present when the payment arrives: Ben has 12 + 10 = 22, and Anna keeps her first 12.
        stage.userProfile.SetGlobalUserID("Ben");
        stage.market.Pay("pins_10");
    }
    for (const auto& [player, pins] : {std::pair("Ben", 22), {"Anna", 12}}) {
        store.SetString("globalUserId", player);
        EXPECT_EQ(ColorOrderStage(store).Stored().pins, pins) << player;
    }
}

TEST(ColorOrderTest, PinsAreNotSoldIfTheyCannotBeUsed) {
    for (const bool hasLastChance : {true, false}) {
        MemoryStore store;
        Prepare(store);
        std::string order = ColorOrder;
        // The first true in the text belongs to hasLastChance.
        if (!hasLastChance) order.replace(order.find("true"), 4, "false");
        ColorOrderStage stage(store, Activated, Stage::Show::Nothing, order);
        stage.OpenLobby();
        stage.Tap("shopButton");
        stage.Run(1);
        // One second after endTime. The shop was opened before the end, so the time has to be
        // checked again at the tap on the package.
        stage.clock.now = DateTime::FromUnixSeconds(1743000001);
        Scenes::FindNode("packageContainer")->FindNode("purchaseButton")->SetName("firstPackage");
        stage.Tap("firstPackage");
        EXPECT_EQ(stage.market.bought.size(), std::size_t(hasLastChance))
            << "pins are sold after the end only with a last chance";
    }
    MemoryStore store;
    Prepare(store);
    // Replaces the progress from Prepare but keeps its mark for the introduction. Levels count
    // from 0, so 2 lies just past the last one.
    store.SetString(OrderKey, R"({"level": 2})");
    ColorOrderStage stage(store);
    stage.OpenLobby();
    stage.Tap("shopButton");
    stage.Run(1);
    EXPECT_FALSE(stage.manager->GetPopup<Popup_MasterMindShop>()) << "shop does not open after all levels are solved";
}

TEST(ColorOrderTest, TerminatedEventDoesNotRun) {
    MemoryStore store;
    Prepare(store);
    // Unlike a finished event, a terminated one is dropped even though 12 pins are left.
    ColorOrderStage stage(store, Terminated);
    EXPECT_FALSE(stage.Event());
}

TEST(ColorOrderTest, InvitationOpensOnceAndLeadsToTheLobby) {
    MemoryStore store;
    {
        // Without Prepare the introduction still counts as unseen. This late start must not mark
        // it as shown, or the first round below would find no invitation.
        ColorOrderStage late(store, Finished);
        ASSERT_TRUE(late.Event());
        EXPECT_FALSE(late.manager->GetPopup<Popup_MiniGameInvitation>()) << "invitation does not open after the end";
    }
    for (const bool isFirst : {true, false}) {
        ColorOrderStage stage(store);
        ASSERT_EQ(bool(stage.manager->GetPopup<Popup_MiniGameInvitation>()), isFirst);
        EXPECT_EQ(stage.Stored().pins, 12);
        if (!isFirst) continue;
        stage.Tap("confirmButton");
        EXPECT_TRUE(stage.RunUntil([&stage] { return bool(stage.Event()->Lobby()); }, 3));
    }
}

TEST(ColorOrderTest, EventIsNotClaimedWhileItsDataIsInvalid) {
    MemoryStore store;
    std::string unsound = ColorOrder;
    // Renames the field, so the list of levels is missing. The error must be announced before the
    // stage is built, because the data is read during construction.
    unsound.replace(unsound.find("\"levels\""), 8, "\"steps\"");
    ExpectError("field 'levels'");
    ColorOrderStage stage(store, Finished, Stage::Show::Nothing, unsound);
    EXPECT_THAT(stage.server.heard, IsEmpty());
}

// The built-in version of the event must be playable, and its rewards must work.
TEST(ColorOrderTest, LocalCalendarIncludesTheEvent) {
    MemoryStore store;
    SeasonPassStage stage(store);
    CalendarOf assets({"ColorOrder"});
    ServiceLocator::Replace<AssetReader>(assets);
    (*stage.player)->profiler.SetLastUnlockedLevel(20);
    LocalBrisquelLiveOpsServerCommunicationPort calendar;
    EventLifeTimeManager events{calendar, stage.liveOps, *stage.assetManager, {.keys = "EventsLifeTime"}};
    // A week passes in each round: the event has not begun in the first, runs in the second and is
    // over in the third. A finished controller may still exist because of leftover pins, so IsOver
    // is asked too.
    for (const bool isItsTurn : {false, true, false}) {
        events.Initialize({});
        stage.OpenMainMenu();
        const Ptr<MasterMindEventController> event = stage.liveOps.Find<MasterMindEventController>();
        EXPECT_EQ(event && !event->Data().IsOver(), isItsTurn);
        if (isItsTurn)
            for (const MasterMindLevel& level : event->Data().levels) EXPECT_FALSE(level.reward.GetRewards().empty());
        stage.clock.Pass(std::chrono::weeks(1));
    }
}

TEST(ColorOrderTest, InconsistentProgressIsRepaired) {
    // Here stored is the progress found at the start, while pins and level are the values expected
    // after the repair.
    struct Case {
        std::string_view what;
        std::string stored;
        int pins;
        int level;
    };
    const std::string answer = R"("answer": [{"color": 0}, {"color": 1}, {"color": 2}, {"color": 3}], )";
    // Two slots with pins that were placed but not yet marked. Both fit the answer above.
    const std::string full = R"({"state": 1, "pin": {"color": 0}}, {"state": 1, "pin": {"color": 1}}, )";
    // In the first case the row no longer fits the level, so its placed pin is given back: 2 + 1 =
    // 3. In the third and fourth the pins match the whole answer, so loading completes the level
    // and adds its reward: 2 + 3 = 5.
    for (
        const Case& each : std::vector<Case>{
            {"level is longer in newer data",
             R"({"pins": 2, "answer": [{"color": 0}, {"color": 1}], "row": {"slots": [{"state": 1, "pin": {"color": 1}}, {}]}})",
             3, 0},
            {"next level has no answer yet", R"({"pins": 2, "level": 1, "answer": [], "row": {"slots": []}})", 2, 1},
            {"full row lacks its marks",
             R"({"pins": 2, )" + answer + R"("row": {"slots": [)" + full +
                 R"({"state": 2, "pin": {"color": 2}}, {"state": 1, "pin": {"color": 3}}]}})",
             5, 1},
            {"correct pin of a new row lacks its mark",
             R"({"pins": 2, )" + answer + R"("row": {"slots": [)" + full +
                 R"({"state": 1, "pin": {"color": 2}}, {"state": 0, "pin": {"color": 3}}]}})",
             5, 1},
            {"all levels are solved", R"({"pins": 2, "level": 2})", 2, 2}}) {
        MemoryStore store;
        store.SetString(OrderKey, each.stored);
        ColorOrderStage stage(store);
        ASSERT_TRUE(stage.Event()) << each.what;
        EXPECT_EQ(stage.Stored().pins, each.pins) << each.what;
        EXPECT_EQ(stage.Stored().level, each.level) << each.what;
        // The tray offers as many colours as the level has slots: four, two, and none after the
        // end.
        EXPECT_EQ(stage.Event()->puzzle.Tray().size(), std::vector({4, 2, 0}).at(each.level)) << each.what;
    }
}

TEST(ColorOrderTest, PackageWithNegativePinsTakesNoneAway) {
    MemoryStore store;
    ColorOrderStage stage(store);
    // Applied directly, without the shop or the market; soldBy leads the package to the event.
    MasterMindShopPackage package;
    package.pins = -5;
    package.soldBy = OrderKey;
    package.Apply();
    EXPECT_EQ(stage.Stored().pins, 12);
}

TEST(ColorOrderTest, InvalidDataIsRejectedAndUnreadableProgressRestarts) {
    {
        MemoryStore store;
        ExpectError("levels with 1 to 7 pins");
        std::string unsound = ColorOrder;
        // Eight is one more than the longest row allowed, so the whole event is refused.
        unsound.replace(unsound.find("\"pins\": 4"), 9, "\"pins\": 8");
        SeasonPassStage stage(store);
        stage.Answer(Activated, unsound);
        stage.OpenMainMenu();
        EXPECT_FALSE(stage.liveOps.Find<MasterMindEventController>());
    }
    MemoryStore store;
    // The text breaks off in the middle, so no part of it can be kept and the event begins with
    // default pins and a new answer.
    store.SetString(OrderKey, "{\"pins\": ");
    ExpectError("Storage parsing error. Key: " + std::string(OrderKey) + "\n");
    ColorOrderStage stage(store);
    ASSERT_TRUE(stage.Event());
    EXPECT_EQ(stage.Stored().pins, 12);
    EXPECT_EQ(stage.Stored().answer.size(), 4u);
}

TEST(ColorOrderTest, DevOptionsGivePinsAndSolveLevels) {
    MemoryStore store;
    Prepare(store, 0);
    ColorOrderStage stage(store);
    stage.OpenLobby();
    DevOptions::Run("Master Mind", "Give 10 Pins");
    // Both pins are in wrong slots, 3 and 2 where 2 and 0 belong. The option must give them back
    // before it places the answer, so the level costs four pins in all: 10 - 4 + 3 = 9.
    stage.Place({3, 2});
    DevOptions::Run("Master Mind", "Play current level");
    EXPECT_EQ(stage.Stored().level, 1);
    EXPECT_EQ(stage.Stored().pins, 10 - 4 + 3);
    DevOptions::Run("Master Mind", "Set Level", {"0"});
    EXPECT_EQ(stage.Stored().answer.size(), 4u);
    // Only levels 0 and 1 exist; a number past them counts as all solved.
    DevOptions::Run("Master Mind", "Set Level", {"7"});
    EXPECT_TRUE(stage.Event()->puzzle.IsFinished());
    EXPECT_THAT(stage.Event()->puzzle.Tray(), IsEmpty());
}

// The table stays open when a level with longer rows begins.
TEST(ColorOrderTest, NumbersStayBeforeRowsThatGetLonger) {
    // The second language is written from right to left, so the number must change sides with the
    // slots.
    for (const char* language : {"en", "fa"}) {
        MemoryStore store;
        Prepare(store);
        ColorOrderStage stage(store);
        stage.localization.SetCurrentLanguageCode(language);
        stage.OpenMainMenu();
        DevOptions::Run("Master Mind", "Set Level", {"1"});
        stage.OpenLobby();
        // Rows grow from two slots to four while the lobby is open, and the numbers have to move
        // along.
        DevOptions::Run("Master Mind", "Set Level", {"0"});
        stage.Step(2);
        for (const Ref<RowListItem>& row : Scenes::Root().FindAll<RowListItem>()) {
            const float number = row->GetNode().FindNode("number")->WorldPosition().x;
            EXPECT_EQ(number > row->Slot(0).GetNode().WorldPosition().x, ReadingOrder::IsFromTheRight()) << language;
        }
    }
}

TEST(ColorOrderTest, SavesPictures) {
    MemoryStore store;
    Prepare(store, 90);
    std::string order = ColorOrder;
    // Each level is inserted just before the one with two pins, so the lengths become 4, 6, 7, 5,
    // 4, 3, 2.
    for (const char* pins : {"6", "7", "5", "4", "3"})
        order.insert(order.find("{\"pins\": 2"), "{\"pins\": " + std::string(pins) + R"(, "reward": {"rewards": [
            {"reward": "CoinReward", "count": 500}, {"reward": "TntRainbowBoosterReward", "count": 2},
            {"reward": "InfiniteLifeReward", "count": 3600}, {"reward": "HammerPowerUpReward", "count": 1}]}}, )");
    ColorOrderStage stage(store, Activated, Stage::Show::Pictures, order);
    stage.SavePictures("color-order-intro", [&stage] {
        OpenPopupAsync<Popup_MiniGameInvitation>(
            "liveops/colororder/Popup_MasterMindIntro",
            {*stage.manager, [&stage](Popup_MiniGameInvitation& popup) { popup.Setup(stage.Event()->Data(), {}); }});
    });
    stage.SavePictures("color-order-shop", [&stage] { stage.Event()->shop.OpenPopup(); });
    // Closes a lobby that is still open and builds it again from the main menu, so it can be
    // called repeatedly and after a change of language.
    const auto openLobby = [&stage] {
        if (const auto open = stage.Event()->Lobby()) open->Back();
        stage.OpenMainMenu();
        stage.OpenLobby();
    };
    stage.SavePictures("color-order-info", [&] {
        openLobby();
        stage.Event()->Lobby()->OnInfoClick();
    });
    stage.SavePictures("color-order-levels", [&] {
        openLobby();
        stage.Event()->Lobby()->OnLevelsClick();
    });
    // Advances in small steps, so that animations run as in play, and adds the language to the
    // name to keep the pictures of both apart.
    const auto save = [&stage](const std::string& what, float seconds) {
        for (float passed = 0; passed < seconds; passed += 0.1f) stage.GetRuntime().Step(0.1f);
        stage.SavePicture("color-order-" + what + "-" + stage.localization.CurrentLanguageCode());
    };
    for (const char* language : {"en", "fa"}) {
        stage.localization.SetCurrentLanguageCode(language);
        openLobby();
        save("table", 0.6f);
        for (const int color : {0, 1, 2}) stage.Place({color});
        // Only 0.1 passes after the third tap, so the pin is caught on its way.
        save("flight", 0.1f);
        stage.Place({3});
        save("marks", 1.8f);
        save("next", 1.8f);
        for (int row = 0; row < 3; ++row) {
            // A copy is needed, because each placed pin changes the tray.
            const std::vector<int> tray = stage.Event()->puzzle.Tray();
            for (const int color : tray) stage.Place({color});
            save("row", 4.5f);
        }
        DevOptions::Run("Master Mind", "Play current level");
        save("found", 3.8f);
        ASSERT_TRUE(stage.RunUntil([] { return Scenes::FindNode("transition")->FindNode("left")->IsActive(); }, 15));
        save("curtain", 0.3f);
        save("new-level", 2);
        // Level 2 has the longest row, seven pins. The 7 set afterwards equals the number of
        // levels and shows the finished table.
        DevOptions::Run("Master Mind", "Set Level", {"2"});
        save("long", 1);
        DevOptions::Run("Master Mind", "Set Level", {"7"});
        save("finished", 0.3f);
        // Back to the first level, so that the second language also begins with a playable table.
        DevOptions::Run("Master Mind", "Set Level", {"0"});
    }
}

}  // namespace
