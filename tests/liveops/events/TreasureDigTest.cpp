/*
 * Plays a dig of two boards, described by the JSON below, in a simulated game and checks pickaxes,
 * prizes, stored data and the life of the event until the player leaves it. A DigStage prepares
 * store, boards and clock, lets the server answer and opens the main menu. Tests then tap nodes in
 * the lobby or call the dig of the controller directly. Both ways change the same stored data at
 * once, while the lobby shows results later, so checks of nodes often need time to pass first. A
 * restart is a new stage on the same store.
 */
#include <gmock/gmock.h>
#include <limits>

#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "liveops/core/LocalBrisquelLiveOpsServerCommunicationPort.h"
#include "liveops/events/treasuredig/GnomeTreasureEventController.h"
#include "liveops/events/treasuredig/State_GnomeTreasureLobby.h"
#include "runtime/interface/Control.h"
#include "tests/liveops/events/SeasonPassStage.h"
#include "tests/support/DyingStore.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/analytics/HeardFacts.h"
#include "tests/support/liveops/CalendarOf.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/rewards/Popup_RewardBubble.h"

namespace {

using namespace TreasureDig;
using enum EventLifeTimeStage;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

// The shortest way through both boards breaks two tiles on each and ends with 6 - 2 + 2 - 2 = 4
// pickaxes, because the first prize brings two back. Several tests search for exact pieces of this
// text and replace them, so a change of its spacing or numbers breaks them too.
const std::string Dig = R"({
    "id": "9", "eventRepetitionUuId": "r1", "startTime": 1742400000, "endTime": 1743000000, "configVersion": 1,
    "clientEventType": "Zoror3.LiveOps.GnomeTreasure.Data.GnomeTreasureEventMetaData",
    "eventRootType": "Zoror3.LiveOps.GnomeTreasure.Game.GnomeTreasureEventRoot",
    "hasLastChance": true, "startingPickaxeCount": 6,
    "attainablePickaxeByDifficultyData": {"normalLevelAttainablePickaxe": 1, "hardLevelAttainablePickaxe": 2},
    "stepsRewards": [
        {"rewards": {"rewardBundle": {"rewards": [
            {"reward": "CoinReward", "count": 70}, {"reward": "GnomeTreasurePickaxeReward", "count": 2}]}}},
        {"rewards": {"rewardBundle": {"rewards": [{"reward": "CoinReward", "count": 200}]}}}]})";
// Storage key of this dig: the last part of eventRootType, the id, an underscore and the
// eventRepetitionUuId. A dig with the repetition r2 therefore keeps its progress apart from this
// one.
constexpr std::string_view DigKey = "GnomeTreasureEventRoot9_r1";

// The first board has two gems that share tile 0, the second one a gem in the lower right corner whose place is not a
// whole number.
const std::string Boards =
    R"({"$type": "GnomeTreasureMainHandlerConfigurer", "gameVariantsDatas": [{"stepsBoardDatas": [
    {"gridSize": 2, "gems": [
        {"gemMolde": "sapphire-1x2", "gemOrigin": [0, 0], "gemSize": [1, 2]},
        {"gemMolde": "ruby-1x1", "gemOrigin": [0, 0], "gemSize": [1, 1]}]},
    {"gridSize": 3, "gems": [{"gemMolde": "emerald-2x1", "gemOrigin": [0.5, 1.5], "gemSize": [2, 1]}]}]}]})";

// A start of the game with the dig in the given stage of its life. Boards and clock must be in
// place before the answer of the server, because the event is checked while this constructor runs
// and is not started without usable boards. For the same reason a test that expects an error has
// to call ExpectError before it builds the stage.
struct DigStage : SeasonPassStage {
    explicit DigStage(KeyValueStore& owned, EventLifeTimeStage stage = Activated, const std::string& dig = Dig,
                      const std::string& boards = Boards, Show show = Show::Nothing)
        : SeasonPassStage(owned, show) {
        // Marks the introduction as seen, so that the invitation does not open together with the
        // menu. The key contains r1, so a test with another repetition has to mark that one
        // itself.
        owned.SetInt(std::string(DigKey) + "_MiniGameIntro", 1);
        // The provider fills the list of this stage. A later stage on the same store begins with
        // an empty list, which shows whether a fact is sent again after a restart.
        AnalyticsManager::RegisterAnalyticsProvider(std::make_unique<HeardFacts>(facts, "GnomeTreasure:"));
        AnalyticsManager::SetInitialized({shop, [] { return true; }});
        assets.texts["configurations/TestBoards"] = boards;
        boardsOfTest = Load<AuthoredConfiguration>("configurations/TestBoards");
        boardsOfTest->RegisterSelf(configurations);
        // One second after the endTime of Dig, so that phone and server agree that the event is
        // over.
        if (stage != Activated) clock.now = DateTime::FromUnixSeconds(1743000001);
        Answer(stage, dig);
        OpenMainMenu();
    }
    // Null if the event was refused or has been left. While two digs run, tests rely on getting
    // the older one here.
    Ptr<GnomeTreasureEventController> Event() { return liveOps.Find<GnomeTreasureEventController>(); }
    // Needs a running event, as the result of Event() is used without a check.
    GnomeTreasureStorageData Stored() { return Event()->dig.Stored(); }
    int Coins() { return (*player)->profiler.CoinCount(); }
    bool IsInLobby() { return bool(As<State_GnomeTreasureLobby>(manager->CurrentState())); }
    // ASSERT_TRUE leaves only this method and not the test that called it, so a lobby that fails
    // to open is followed by further failures in the test.
    void OpenLobby() {
        Tap("gnomeTreasureButton");
        ASSERT_TRUE(RunUntil([this] { return IsInLobby(); }, 3));
        Run(0.6f);
    }
    // Taps go through the nodes of the lobby, which must be open. Tests that need only the rules
    // call dig.Hit instead.
    void Break(std::initializer_list<int> tiles) {
        for (const int tile : tiles) Tap("tile_" + std::to_string(tile));
    }

    std::vector<std::string> facts;
    std::unique_ptr<AuthoredConfiguration> boardsOfTest;
};

// Collects the winCount of each win while it lives. The list is declared before the subscription,
// so it exists before the first event can arrive and is destroyed after the subscription.
struct HeardDigWins : Living {
    void OnWin(const MiniGameWinEvent& win) { counts.push_back(win.winCount); }

    std::vector<int> counts;
    Hears<MiniGameWinEvent> won{*this, &HeardDigWins::OnWin};
};

// Turns the player into one who has been in the lobby before. The first key belongs to this
// repetition of the dig, the second has neither id nor repetition and so holds for later digs as
// well. Without this call the button in the menu leads to the invitation first.
void KnowLobby(KeyValueStore& store) {
    store.SetInt(std::string(DigKey) + "GnomeTreasureLobby_Has_Opened_Lobby_Before", 1);
    store.SetInt("GnomeTreasureEventRootGnomeTreasureLobby_Is_Tutorial_Shown", 1);
}

// Tiles are numbered along the rows. On the 2x2 board the sapphire covers tiles 0 and 2 and the
// ruby tile 0, so breaking 2 completes no gem, and breaking 0 afterwards completes both.
TEST(TreasureDigTest, BoardPaysOnceAllItsGemsAreUncovered) {
    MemoryStore store;
    KnowLobby(store);
    DigStage stage(store);
    HeardDigWins wins;
    const int coins = stage.Coins();
    stage.OpenLobby();
    stage.Break({2});
    EXPECT_THAT(stage.Stored().RetrievedGemIds, IsEmpty());
    stage.Break({0});
    EXPECT_EQ(stage.Coins(), coins + 70) << "reward is paid before it is shown";
    EXPECT_EQ(stage.Stored().PickaxeCount, 6 - 2 + 2);
    EXPECT_EQ(stage.Stored().CurrentStepIndex, 1);
    // The stored data are already at the second board while the lobby still shows the first. A tap
    // on tile 1 must not be passed on now, or it would break tile 1 of a board that the player
    // cannot see yet.
    stage.Run(0.1f);
    stage.Break({1});
    EXPECT_EQ(stage.Stored().PickaxeCount, 6) << "tap on a finished board costs no pickaxe";
    stage.Run(7);
    EXPECT_EQ(Scenes::FindNode("pickaxeCountText")->Get<TextAdapter>()->GetText(), "6");

    // These two tiles uncover the emerald: its origin [0.5, 1.5] ends up in column 0 of the last
    // row, and it is two tiles wide. The final prize waits in a popup until it is taken, and both
    // prizes together make 70 + 200 = 270 coins.
    stage.Break({6, 7});
    ASSERT_TRUE(stage.RunUntil([&stage] { return bool(stage.manager->GetPopup<Popup_ClaimReward>()); }, 5));
    stage.TakeRewards();
    stage.Run(2);
    EXPECT_TRUE(stage.Event()->dig.IsFinished());
    EXPECT_EQ(stage.Coins(), coins + 270);
    EXPECT_THAT(wins.counts, ElementsAre(1, 2));
    // There is no JoinEvent here, because this player did not enter through the invitation.
    EXPECT_THAT(stage.facts, ElementsAre("GnomeTreasure:EventActivation", "GnomeTreasure:StepAdvanced",
                                         "GnomeTreasure:StepAdvanced"));
    stage.Tap("finishButton");
    stage.Run(1);
    EXPECT_TRUE(stage.Event()) << "finished dig can be visited until the event ends";
    EXPECT_THAT(stage.server.heard, IsEmpty());
}

// The prizes fly for some seconds before the next board comes.
TEST(TreasureDigTest, FinishedBoardStaysUntilItsPrizesAreShown) {
    MemoryStore store;
    KnowLobby(store);
    DigStage stage(store);
    stage.OpenLobby();
    stage.Break({2, 0});
    // Tap finds a node by its name, so the button gets one that is unique.
    Scenes::FindNode("rewardsRow")->Find<Button>()->GetNode().SetName("chest");
    stage.Tap("chest");
    EXPECT_TRUE(stage.manager->GetPopup<Popup_RewardBubble>());
    stage.Run(2.5f);
    EXPECT_FALSE(stage.manager->GetPopup<Popup_RewardBubble>()) << "bubble closes when the board changes";
    // Sets the number while the results of the first board may still be on their way. The label
    // must end at 7 and not go back to a count that was taken before.
    DevOptions::Run("Gnome Treasure", "Set Pickaxe", {"7"});
    stage.Run(5);
    EXPECT_EQ(Scenes::FindNode("pickaxeCountText")->Get<TextAdapter>()->GetText(), "7");
}

// Wherever the game is killed, a broken tile has cost exactly its pickaxe, and each step pays once.
TEST(TreasureDigTest, HitAndItsResultsAreSavedTogether) {
    MemoryStore owned;
    const int coins = owned.GetInt("CoinCount", 1000);
    // Pairs of step and number of broken tiles that a kill can leave: (0, 0), (0, 1), (1, 0), (1,
    // 1) and (2, 0). A pair such as (0, 2) would be a finished board without its prize.
    std::set<std::pair<int, std::size_t>> seen;
    for (int writes = 0; writes < 16; ++writes) {
        // Only the first writes reach dying.disk, and what the game stores later is lost. The
        // range of the loop must be long enough to reach the finished dig, which the number of
        // seen pairs proves at the end.
        DyingStore dying(owned, writes);
        {
            DigStage stage(dying);
            for (const int tile : {2, 0, 6, 7}) stage.Event()->dig.Hit(tile);
        }
        // The second start sees only what reached the disk. Repairs made at the start are thus
        // part of what is checked.
        DigStage stage(dying.disk);
        const GnomeTreasureStorageData now = stage.Stored();
        const int broken = static_cast<int>(now.BrokenTileIndices.size());
        // The list holds the pickaxes at the beginning of each step: 6, then 6 - 2 + 2 = 6, then 6
        // - 2 = 4. A kill after tile 6 leaves step 1 with one broken tile, so 6 - 1 = 5 are
        // expected.
        EXPECT_EQ(now.PickaxeCount, std::vector({6, 6, 4}).at(now.CurrentStepIndex) - broken)
            << "game killed at write " << writes;
        EXPECT_EQ(stage.Coins(), coins + std::vector({0, 70, 270}).at(now.CurrentStepIndex))
            << "game killed at write " << writes;
        seen.emplace(now.CurrentStepIndex, now.BrokenTileIndices.size());
    }
    EXPECT_THAT(seen, SizeIs(5));
}

TEST(TreasureDigTest, RevealAllNeedsAPickaxeForEachTile) {
    MemoryStore store;
    KnowLobby(store);
    DigStage stage(store);
    // Six pickaxes would be enough for the four tiles of the first board. The move is still
    // ignored, because the tiles of both boards are counted.
    EXPECT_EQ(stage.Event()->dig.RevealAll().answer, MiniGameMove::Answer::Ignored);
    stage.Event()->dig.AddPickaxes(7);  // now one for each of the 4 + 9 tiles
    stage.OpenLobby();
    stage.Tap("revealAllButton");
    EXPECT_EQ(stage.Stored().CurrentStepIndex, 1);
    // Revealing a board requires pickaxes but uses none: all 6 + 7 = 13 remain, and the prize adds
    // 2.
    EXPECT_EQ(stage.Stored().PickaxeCount, 13 + 2);
    stage.Run(7);
    stage.Break({0});
    // The hit has left 15 - 1 = 14 pickaxes, more than both boards have tiles, so the broken tile
    // is the only reason for the refusal.
    EXPECT_EQ(stage.Event()->dig.RevealAll().answer, MiniGameMove::Answer::Ignored)
        << "board with a broken tile cannot be revealed at once";
    EXPECT_FALSE(Scenes::FindNode("revealAll")->IsActive());
}

// The event's data may only name files of the dig. Anything else shows the usual chest.
TEST(TreasureDigTest, EventDataChooseThePictureOfAChest) {
    // The cases are a file of the dig that exists, a missing one in the right folder and a path in
    // the folder of another event. The last two must fall back to the same picture instead of
    // failing.
    for (const auto& [look, sprite] : {std::pair("liveops/treasuredig/MainRewardBundle", "treasure-dig-prize-main"),
                                       std::pair("liveops/treasuredig/NoSuchBundle", "treasure-dig-prize"),
                                       std::pair("liveops/colororder/PinListItem", "treasure-dig-prize")}) {
        MemoryStore store;
        KnowLobby(store);
        std::string dig = Dig;
        // The first match lies in the first step, so the chest in the row gets the picture and not
        // the final reward.
        dig.insert(dig.find("\"rewardBundle\""),
                   R"("rewardBundleAsset": {"m_AssetGUID": ")" + std::string(look) + R"("}, )");
        DigStage stage(store, Activated, dig);
        stage.OpenLobby();
        stage.Run(1);
        const Node& row = *Scenes::FindNode("rewardsRow");
        EXPECT_EQ(row.FindNode("unclaimedImage")->Get<Image>()->SpritePath(), "events/" + std::string(sprite)) << look;
        EXPECT_FALSE(row.FindNode("claimedImage")->IsActive());
    }
}

// A tap on a chest shows what is inside. The last reward is visible without a tap.
TEST(TreasureDigTest, ChestsCanBeTappedUnlikeTheFinalReward) {
    MemoryStore store;
    KnowLobby(store);
    DigStage stage(store);
    stage.OpenLobby();
    EXPECT_TRUE(Scenes::FindNode("rewardsRow")->Find<Button>()->IsEnabled());
    EXPECT_FALSE(Scenes::FindNode("finalRewardItem")->Get<Button>()->IsEnabled());
}

TEST(TreasureDigTest, TapWithoutPickaxesOnlyShowsAMessage) {
    MemoryStore store;
    KnowLobby(store);
    DigStage stage(store);
    // A negative number takes pickaxes away, here 6 - 6 = 0.
    stage.Event()->dig.AddPickaxes(-6);
    stage.OpenLobby();
    stage.Break({1});
    EXPECT_TRUE(Scenes::FindNode("noPickaxeLeft")->IsActive());
    stage.Run(3);
    EXPECT_FALSE(Scenes::FindNode("noPickaxeLeft")->IsActive());
    EXPECT_THAT(stage.Stored().BrokenTileIndices, IsEmpty());
    // The tiles of the first board are 0 to 3, so these two lie just outside on either side.
    for (const int tile : {-1, 4}) EXPECT_EQ(stage.Event()->dig.Hit(tile).answer, MiniGameMove::Answer::Ignored);
}

// KnowLobby is left out, so the first start has to pass the invitation. The second start uses the
// same store and must go straight to the lobby.
TEST(TreasureDigTest, InvitationAndTutorialAreShownOnce) {
    MemoryStore store;
    {
        DigStage stage(store);
        stage.Tap("gnomeTreasureButton");
        stage.Run(0.5f);
        ASSERT_TRUE(stage.manager->GetPopup<Popup_MiniGameInvitation>());
        stage.Tap("confirmButton");
        ASSERT_TRUE(stage.RunUntil([&stage] { return stage.IsInLobby(); }, 3));
        stage.Run(3);
        EXPECT_THAT(stage.facts, ElementsAre("GnomeTreasure:EventActivation", "GnomeTreasure:JoinEvent:"));
        EXPECT_FALSE(Scenes::FindNode("hint")->IsActive());
    }
    DigStage stage(store);
    stage.OpenLobby();
    // OpenLobby has already let 0.6 seconds pass. The hint is still hidden after 4.6 seconds and
    // must have come after 6.6; the first visit was too short for it.
    stage.Run(4);
    EXPECT_FALSE(Scenes::FindNode("hint")->IsActive());
    stage.Run(2);
    EXPECT_TRUE(Scenes::FindNode("hint")->IsActive());
    EXPECT_THAT(stage.facts, IsEmpty());
    stage.Break({1});
    EXPECT_FALSE(Scenes::FindNode("hint")->IsActive());
}

// The next dig may run at the same time, with its own pickaxes. The menu's other tasks wait for neither of them.
TEST(TreasureDigTest, RemainingPickaxesCanBeUsedAfterTheEnd) {
    MemoryStore store;
    KnowLobby(store);
    {
        // Stores the dig with its 6 pickaxes while it is active, as there must be something left
        // to use after the end.
        DigStage stage(store);
    }
    // Quitting the game without an answer to the offer must not use it up, nor may the server hear
    // of a claim yet.
    for (int starts = 0; starts < 2; ++starts) {
        DigStage stage(store, Finished);
        ASSERT_TRUE(stage.manager->GetPopup<Popup_MiniGameInvitation>())
            << "last chance is offered at each start, here " << starts;
        EXPECT_THAT(stage.server.heard, IsEmpty());
    }
    store.SetInt("GnomeTreasureEventRoot9_r2_MiniGameIntro", 1);
    DigStage stage(store, Finished);
    std::string next = Dig;
    // The clock stands at 1743000001, after the end of r1 and before the new end of r2, so both
    // digs are present at the same time.
    next.replace(next.find("r1"), 2, "r2");
    next.replace(next.find("1743000000"), 10, "1744000000");
    stage.Answer(Activated, next);
    stage.OpenMainMenu();
    ASSERT_THAT(stage.liveOps.FindAll<GnomeTreasureEventController>(), SizeIs(2));
    stage.Tap("confirmButton");
    ASSERT_TRUE(stage.RunUntil([&stage] { return stage.IsInLobby(); }, 3));
    stage.Run(1);
    stage.Tap("closeButton");
    EXPECT_TRUE(stage.IsInLobby()) << "lobby warns before the player leaves for good";
    stage.Tap("stayButton");
    stage.Break({2});
    EXPECT_EQ(stage.Stored().PickaxeCount, 5);

    // The warning was given before, so this tap really leaves. The next visit to the menu then
    // drops r1 and reports it to the server, and Event() finds r2 with its untouched 6 pickaxes.
    stage.Tap("closeButton");
    stage.Run(1);
    stage.OpenMainMenu();
    EXPECT_FALSE(stage.IsInLobby());
    ASSERT_THAT(stage.liveOps.FindAll<GnomeTreasureEventController>(), SizeIs(1));
    EXPECT_EQ(stage.Event()->Data().eventRepetitionUuId, "r2");
    EXPECT_EQ(stage.Stored().PickaxeCount, 6);
    EXPECT_THAT(stage.server.heard, ElementsAre("claimed 9_r1"));
}

// This must also work without a restart of the game, and after an earlier visit to the lobby.
TEST(TreasureDigTest, EndOffersALastChanceIfPickaxesAreLeft) {
    MemoryStore store;
    KnowLobby(store);
    DigStage stage(store);
    stage.OpenLobby();
    stage.Tap("closeButton");
    stage.Run(1);
    EXPECT_FALSE(stage.manager->GetPopup<Popup_MiniGameInvitation>());
    stage.clock.now = DateTime::FromUnixSeconds(1743000001);
    stage.Answer(Finished, Dig);
    stage.OpenMainMenu();
    EXPECT_TRUE(stage.manager->GetPopup<Popup_MiniGameInvitation>());
}

TEST(TreasureDigTest, PhoneClockAheadDoesNotCostTheLastChance) {
    MemoryStore store;
    KnowLobby(store);
    {
        DigStage stage(store);
        // Only the phone says that the event is over, the server has not. The first TryLeave
        // warns, the second one lets the player go, and the event disappears from this run of the
        // game.
        stage.clock.now = DateTime::FromUnixSeconds(1743000001);
        EXPECT_FALSE(stage.Event()->TryLeave());
        EXPECT_TRUE(stage.Event()->TryLeave());
        stage.OpenMainMenu();
        EXPECT_FALSE(stage.Event());
    }
    // With the clock right again the dig comes back, so leaving too early must not be stored as
    // final.
    EXPECT_TRUE(DigStage(store).Event());
    DigStage stage(store, Finished);
    ASSERT_TRUE(stage.Event());
    EXPECT_FALSE(stage.Event()->TryLeave()) << "lobby warns again before the player leaves for good";
}

TEST(TreasureDigTest, RepairsDamagedStoredData) {
    // Stored JSON with the step and the pickaxes expected after the start. The text in what names
    // the case in failure messages.
    struct Case {
        std::string_view what;
        std::string stored;
        int step;
        int pickaxes;
    };
    // In the finished board tiles 2 and 0 are broken but the prize is missing, so the start moves
    // on to step 1 and gives 3 + 2 = 5 pickaxes. A dig without IsVariantSelected counts as not
    // begun and gets its starting pickaxes on top, 3 + 6 = 9. The other cases keep step and
    // pickaxes, and only what does not fit the boards may change.
    for (const Case& each : std::vector<Case>{
             {"finished board", R"({"IsVariantSelected": true, "PickaxeCount": 3, "BrokenTileIndices": [2, 0]})", 1, 5},
             {"boards that no longer exist",
              R"({"IsVariantSelected": true, "SelectedVariantIndex": 4, "CurrentStepIndex": 1, "PickaxeCount": 3})", 1,
              3},
             {"tiles outside of the board",
              R"({"IsVariantSelected": true, "PickaxeCount": 3, "BrokenTileIndices": [-1, 0, 99]})", 0, 3},
             {"gems of other boards",
              R"({"IsVariantSelected": true, "PickaxeCount": 3, "BrokenTileIndices": [0], "RetrievedGemIds": [0, 7]})",
              0, 3},
             {"finished dig", R"({"IsVariantSelected": true, "CurrentStepIndex": 2, "PickaxeCount": 3})", 2, 3},
             {"dig that has not begun", R"({"PickaxeCount": 3})", 0, 9}}) {
        MemoryStore store;
        store.SetString(DigKey, each.stored);
        DigStage stage(store);
        ASSERT_TRUE(stage.Event()) << each.what;
        EXPECT_EQ(stage.Stored().CurrentStepIndex, each.step) << each.what;
        EXPECT_EQ(stage.Stored().PickaxeCount, each.pickaxes) << each.what;
        // A gem id may be dropped, but one that stays must be uncovered by the tiles that are
        // still stored as broken. With only tile 0 broken, the sapphire is not.
        for (const int gemId : stage.Stored().RetrievedGemIds)
            EXPECT_TRUE(stage.Event()->dig.GetGrid().IsGemUncovered(gemId)) << each.what;
    }
}

TEST(TreasureDigTest, EventWithInvalidBoardsIsNotStarted) {
    const std::string type = R"({"$type": "GnomeTreasureMainHandlerConfigurer", "gameVariantsDatas": )";
    // No variant at all, a variant without boards and a board without gems.
    for (const std::string& boards : {type + "[]}", type + R"([{"stepsBoardDatas": []}]})",
                                      type + R"([{"stepsBoardDatas": [{"gridSize": 3}]}]})"}) {
        MemoryStore store;
        ExpectError("'gameVariantsDatas'");
        DigStage stage(store, Activated, Dig, boards);
        EXPECT_FALSE(stage.Event()) << boards;
    }
    MemoryStore store;
    std::string unpaid = Dig;
    // Renaming the field makes it look absent: the event then has 0 rewards for two boards and
    // must be refused as well.
    unpaid.replace(unpaid.find("stepsRewards"), 12, "otherRewards");
    ExpectError("'stepsRewards' has 0 rewards");
    DigStage stage(store, Activated, unpaid);
    EXPECT_FALSE(stage.Event());
}

// A negative number would be stored, and no later answer of the server could repair it.
TEST(TreasureDigTest, NegativeStartingPickaxesCountAsNone) {
    MemoryStore store;
    std::string indebted = Dig;
    indebted.replace(indebted.find("\"startingPickaxeCount\": 6"), 25, "\"startingPickaxeCount\": -6");
    DigStage stage(store, Activated, indebted);
    EXPECT_EQ(stage.Stored().PickaxeCount, 0);
}

// "Endless" is written as the largest possible number.
TEST(TreasureDigTest, EndlessPickaxesStayEndless) {
    constexpr int Most = std::numeric_limits<int>::max();
    MemoryStore store;
    std::string endless = Dig;
    endless.replace(endless.find("\"startingPickaxeCount\": 6"), 25,
                    "\"startingPickaxeCount\": " + std::to_string(Most));
    DigStage stage(store, Activated, endless);
    // Most + 3 does not fit into an int, and signed overflow is undefined in C++. The sum has to
    // stop at the largest value.
    stage.Event()->dig.AddPickaxes(3);
    EXPECT_EQ(stage.Stored().PickaxeCount, Most);
}

// The built-in version of the event must be playable, and its rewards must work.
TEST(TreasureDigTest, LocalDigComesOnceInFourWeeksAndCanBeFinished) {
    MemoryStore store;
    SeasonPassStage stage(store);
    CalendarOf assets({"TreasureDig"});
    ServiceLocator::Replace<AssetReader>(assets);
    const auto boards = Load<AuthoredConfiguration>("configurations/GnomeTreasure");
    boards->RegisterSelf(stage.configurations);
    (*stage.player)->profiler.SetLastUnlockedLevel(20);
    LocalBrisquelLiveOpsServerCommunicationPort calendar;
    EventLifeTimeManager events{calendar, stage.liveOps, *stage.assetManager, {.keys = "EventsLifeTime"}};
    int weeks = 0;
    for (int week = 0; week < 4; ++week) {
        // Each pass asks the local calendar again and then moves the clock by a week. An event of
        // an earlier week may still be found after its end, so IsOver keeps it from being counted
        // twice.
        events.Initialize({});
        stage.OpenMainMenu();
        const Ptr<GnomeTreasureEventController> event = stage.liveOps.Find<GnomeTreasureEventController>();
        if (event && !event->Data().IsOver()) {
            ++weeks;
            for (const GnomeTreasureStepData& step : event->Data().stepsRewards)
                EXPECT_FALSE(step.GetRewards().empty());
            // RevealAll ignores the move without enough pickaxes. The loop below ends at the first
            // call that wins nothing, which may only happen after the last board.
            event->dig.AddPickaxes(1000);
            while (event->dig.RevealAll().win) continue;
            EXPECT_TRUE(event->dig.IsFinished());
        }
        stage.clock.Pass(std::chrono::weeks(1));
    }
    EXPECT_EQ(weeks, 1);
}

TEST(TreasureDigTest, DevOptionsSetPickaxesAndBoards) {
    MemoryStore store;
    KnowLobby(store);
    DigStage stage(store);
    stage.OpenLobby();
    DevOptions::Run("Gnome Treasure", "Set Pickaxe", {"30"});
    DevOptions::Run("Gnome Treasure", "Set Step", {"1"});
    EXPECT_EQ(stage.Event()->dig.GetGrid().GetTotalCells(), 9);
    DevOptions::Run("Gnome Treasure", "Select Variant", {"0"});
    EXPECT_EQ(stage.Stored().CurrentStepIndex, 0);
    // There are boards 0 and 1, so step 2 stands for the finished dig.
    DevOptions::Run("Gnome Treasure", "Set Step", {"2"});
    EXPECT_TRUE(Scenes::FindNode("finishedPanel")->IsActive());
    // A reset adds the starting pickaxes to those that are left: 30 + 6 = 36.
    DevOptions::Run("Gnome Treasure", "Reset");
    EXPECT_FALSE(stage.Event()->dig.IsFinished());
    EXPECT_EQ(stage.Stored().PickaxeCount, 36);
}

TEST(TreasureDigTest, SavesPictures) {
    MemoryStore store;
    KnowLobby(store);
    const TestAssets shipped;
    const std::string boards = *shipped.ReadText("configurations/GnomeTreasure");
    std::string dig = Dig;
    // Puts four more prizes in front of the two of Dig. The shipped boards have six steps, and
    // each step needs its reward.
    for (int step = 0; step < 4; ++step)
        dig.insert(
            dig.find("{\"rewards\": {\"rewardBundle\""),
            R"({"rewards": {"rewardBundle": {"rewards": [{"reward": "CoinReward", "count": 600}, )"
            R"({"reward": "TntRainbowBoosterReward", "count": 2}, {"reward": "InfiniteLifeReward", "count": 3600}]}}}, )");
    DigStage stage(store, Activated, dig, boards, Stage::Show::Pictures);
    const auto invite = [&stage](std::string_view look) {
        OpenPopupAsync<Popup_MiniGameInvitation>(look, {*stage.manager, [&stage](Popup_MiniGameInvitation& popup) {
                                                            popup.Setup(stage.Event()->Data(), {});
                                                        }});
    };
    stage.SavePictures("treasure-dig-intro", [&] { invite("liveops/treasuredig/Popup_GnomeTreasureIntro"); });
    stage.SavePictures("treasure-dig-last-chance", [&] { invite("liveops/treasuredig/Popup_LastChance"); });
    // Leaves an open lobby first, since OpenLobby starts from the button in the main menu. This
    // also builds the lobby anew after a change of language.
    const auto openLobby = [&stage] {
        if (const auto open = stage.Event()->Lobby()) open->Back();
        stage.OpenMainMenu();
        stage.OpenLobby();
    };
    stage.SavePictures("treasure-dig-info", [&] {
        openLobby();
        stage.Event()->Lobby()->OnInfoClick();
    });
    for (const char* language : {"en", "fa"}) {
        stage.localization.SetCurrentLanguageCode(language);
        openLobby();
        const auto save = [&](const std::string& what, float seconds) {
            // Time passes in steps of 0.15 seconds until the wanted time is reached or passed: 0.3
            // takes two steps, 0.5 takes four and so 0.6 seconds.
            for (float passed = 0; passed < seconds; passed += 0.15f) stage.GetRuntime().Step(0.15f);
            stage.SavePicture("treasure-dig-" + what + "-" + language);
        };
        DevOptions::Run("Gnome Treasure", "Set Pickaxe", {"30"});
        for (const char* step : {"0", "5"}) {
            DevOptions::Run("Gnome Treasure", "Set Step", {step});
            // Hit changes the data and Play shows its result in the lobby, as a tap would do. The
            // number of tiles comes from this copy of the grid, so the loop keeps its range
            // whatever the hits change.
            const GnomeTreasureGridHandler grid = stage.Event()->dig.GetGrid();
            for (int tile = 0; tile < grid.GetTotalCells(); tile += 3)
                stage.Event()->Lobby()->Play(stage.Event()->dig.Hit(tile));
            save("hit", 0.3f);
            save(std::string("board-") + step, 3);
        }
        DevOptions::Run("Gnome Treasure", "Set Step", {"3"});
        DevOptions::Run("Gnome Treasure", "Set Pickaxe", {"500"});
        save("reveal-all", 0.5f);
        DevOptions::Run("Gnome Treasure", "Set Step", {"6"});
        save("finished", 0.5f);
        Scenes::FindNode("lobbyLastChancePopup")->SetActive(true);
        save("leave", 0.5f);
        // Hidden again, or it would cover the lobby in the pictures that follow.
        Scenes::FindNode("lobbyLastChancePopup")->SetActive(false);
    }
}

}  // namespace
