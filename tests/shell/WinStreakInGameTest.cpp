/*
 * Checks how a streak of won levels is counted, shown, rewarded and lost. The wins live in the
 * store under a key made of the event's id and repetition, so they outlast a game that is torn
 * down and built anew. Tests write that number directly, start a level, and then count the rockets
 * on the board or read the icon on the level info's hook. A level begins with locked input while
 * the pieces of the streak are brought, so a test either waits for the lock to open or looks at
 * the pieces before that.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "analytics/LevelEvents.h"
#include "board/engine/Records.h"
#include "board/model/kinds/Explosives.h"
#include "foundation/base/DeviceClock.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/winstreak/WinStreakEventController.h"
#include "liveops/events/winstreak/WinStreakHook.h"
#include "liveops/events/winstreak/WinStreakPopup.h"
#include "tests/support/shell/PlayedGame.h"

namespace {

using namespace WinStreak;
using testing::ElementsAre;

// The 9 and the r1 must match the id and the repetition that Start and Follow give the event, or
// the tests would set a number that the event does not read.
constexpr const char* StoredWins = "Win_Streak_9_r1_Wins_Count";

// Records the analytics events of levels during the event.
struct StreakReports : IAnalyticsProvider {
    explicit StreakReports(std::vector<std::string>& notes) : notes(notes) {}
    void SendAnalytics(const AnalyticsDataBase& event) override {
        if (const auto load = As<AnalyticsData_WinStreak_Load>(event)) {
            EXPECT_EQ(load->DefaultActivityName(), "WinStreak_Load");
            notes.push_back(fmt::format("{} {}", load->winStreakType, load->winStreakStep));
        }
        // Level entries of other categories are dropped, so that a test can compare the whole list
        // of notes.
        const auto entry = As<AnalyticsData_Specific_LevelEntry>(event);
        if (entry && entry->specificCategoryName == "WinStreak") notes.push_back(entry->entryType);
    }
    std::vector<std::string>& notes;
};

// A player in the event with the treasure hound.
struct WinStreakInGameTest : PlayedGame {
    WinStreakInGameTest() {
        // Written before Start, so that the new game finds the level already unlocked in its
        // store.
        store.SetInt("LastUnlockedLevel", 7);
        Start();
    }
    // Also stands for killing the game: whatever was not in the store is lost, and the event has
    // to be followed again.
    void Start() {
        game.reset();
        game = std::make_unique<GameStage>(store, Stage::Show::Pictures);
        Follow("9");
    }
    // Events made here differ only in their id. They share one factory type, and so one look.
    static void Follow(const char* id) {
        auto data = std::make_unique<WinStreakEventMetaData>();
        data->id = id;
        data->eventRepetitionUuId = "r1";
        data->eventRootType = "Zoror3.LiveOps.WinStreak.Game.WinStreakEventRoot";
        data->winStreakFactoryType = "TreasureHoundFactory";
        data->stage = EventLifeTimeStage::Activated;
        data->endTime = (UtcNow() + TimeSpan(std::chrono::hours(30))).UnixSeconds();
        BrisquelLiveOpsManager& liveOps = ServiceLocator::Find<BrisquelLiveOpsManager>();
        liveOps.Follow(std::move(data), {});
        liveOps.Settle();
    }
    void BeginLevel() {
        StartLevel();
        // IsTurn is not enough, because the input stays locked until the hound has brought its
        // pieces.
        ASSERT_TRUE(game->RunUntil([this] { return IsTurn() && !IsLocked(); }, 10));
    }
    bool IsLocked() {
        return Level()->Controller().SessionCenteredBlackBoard().GetComponent<InputControlData>()->IsLocked();
    }
    int Rockets() {
        int count = 0;
        // Looks only at the top of each stack that is not depleted, so a rocket beneath another
        // tile does not count.
        for (const auto& [x, y, square] : Level()->Controller().GetGameBoard().GetCellStackBoard().LeftToRightTopDown())
            if (square->HasTileStack() && !square->CurrentTileStack()->IsDepleted())
                count += bool(As<Rocket>(square->CurrentTileStack()->Top()));
        return count;
    }
    // Leaves the level up to the warning, if there is one.
    void TryToLeave() {
        game->Tap("leaveButton");
        game->Run(0.5f);
        // In these questions cancelButton means leaving and confirmButton means staying.
        game->Tap("cancelButton");
        game->Run(0.5f);
    }
    void Win() {
        ForceWin();
        game->Run(0.3f);
    }
    static std::string IconOnHook() { return Scenes::FindNode("stepIconImage")->Get<Image>()->SpritePath(); }
};

TEST_F(WinStreakInGameTest, NextLevelStartsWithThePiecesOfTheStreak) {
    std::vector<std::string> reports;
    AnalyticsManager::RegisterAnalyticsProvider(std::make_unique<StreakReports>(reports));
    StartLevel();
    TryToLeave();
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<WinStreakPopup>(); }, 10))
        << "event introduces itself after a level";
    game->Run(0.5f);
    game->Tap("confirmButton");
    game->Run(1);
    ASSERT_TRUE(IsOpen<Popup_LevelInfo>()) << "introduction leads to the next level's info";
    EXPECT_EQ(IconOnHook(), "events/treasure-hound-prize-3");
    BeginLevel();
    EXPECT_EQ(Rockets(), 0);
    Move();
    Win();
    // The hook shows the old step right after the win, and changes while the next 3 seconds run.
    EXPECT_EQ(IconOnHook(), "events/treasure-hound-prize-3");
    game->Run(3);
    EXPECT_EQ(IconOnHook(), "events/treasure-hound-prize-3-open") << "icon changes to that of the new step";
    game->Tap("continueButton");

    OpenLevelInfo();
    EXPECT_EQ(IconOnHook(), "events/treasure-hound-prize-3-open");
    game->Tap("WinStreakHook");
    game->Run(0.5f);
    ASSERT_TRUE(IsOpen<WinStreakPopup>());
    game->Tap("confirmButton");
    game->Run(0.5f);
    // StartLevel instead of BeginLevel, which would return only after the lock that is checked
    // next has opened.
    StartLevel();
    EXPECT_TRUE(IsLocked()) << "board is locked until the hound has brought the pieces";
    const Ptr<SoundSource> gift = Scenes::FindNode("giftSound")->Get<SoundSource>();
    EXPECT_TRUE(game->RunUntil([gift] { return gift->Time() > 0; }, 3));
    EXPECT_GT(Scenes::FindNode("tilesPack")->Scale().x, 0) << "pieces appear together with their sound";
    ASSERT_TRUE(game->RunUntil([this] { return !IsLocked(); }, 10));
    EXPECT_EQ(Rockets(), 1);
    // The number is one less than the wins: -1 with none, 0 after the first. Of the three levels
    // started here, only the one with a move adds a "Load".
    EXPECT_THAT(reports,
                ElementsAre("Treasure-Hound -1", "Abort", "Treasure-Hound -1", "Load", "Win", "Treasure-Hound 0"));
}

TEST_F(WinStreakInGameTest, StreakIsLostWhenTheGameIsKilledDuringALevel) {
    store.SetInt(StoredWins, 2);
    BeginLevel();
    TryToLeave();
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<WinStreakPopup>(); }, 10))
        << "leaving before the first move shows no warning";
    EXPECT_EQ(store.GetInt(StoredWins), 2) << "leaving before the first move keeps the streak";

    game->Run(0.5f);
    game->Tap("closeButton");
    BeginLevel();
    EXPECT_EQ(Rockets(), 1);
    // The move puts the streak at stake. The game then ends without leaving the level, and the
    // next one must still treat the streak as lost.
    Move();
    game->Run(0.5f);
    Start();
    BeginLevel();
    EXPECT_EQ(Rockets(), 0);
}

TEST_F(WinStreakInGameTest, TwoEventsWithTheSameLookRunSideBySide) {
    // This key names the look and not the event, so one entry covers the introductions of both.
    store.SetInt("Win_Streak_Treasure_Hound_Is_Win_Streak_Intro_Shown", 1);
    store.SetInt(StoredWins, 2);
    store.SetInt("Win_Streak_10_r1_Wins_Count", 2);
    Follow("10");
    OpenLevelInfo();
    EXPECT_THAT(game->Screens().GetPopup<Popup_LevelInfo>()->GetNode().FindAll<WinStreakHook>(), testing::SizeIs(2));
    game->SavePicture("win-streak-two");
    BeginLevel();
    // Two wins bring one rocket, as the previous test shows, so two events with two wins each
    // bring 1 + 1.
    EXPECT_EQ(Rockets(), 2);
}

TEST_F(WinStreakInGameTest, LeavingALevelWarnsOfLosingTheStreak) {
    store.SetInt("Win_Streak_Treasure_Hound_Is_Win_Streak_Intro_Shown", 1);
    store.SetInt(StoredWins, 3);
    BeginLevel();
    // Without a move there would be no warning, since leaving would cost nothing.
    Move();
    ASSERT_TRUE(game->RunUntil([this] { return IsTurn(); }, 10));
    TryToLeave();
    EXPECT_EQ(Scenes::FindNode("atStake")->FindNode("icon")->Get<Image>()->SpritePath(),
              "events/treasure-hound-prize-2-open");
    game->SavePicture("win-streak-at-stake");
    game->Tap("confirmButton");
    game->Run(0.5f);
    Win();
    EXPECT_EQ(store.GetInt(StoredWins), 4) << "streak grows when the player stays and wins";
    game->Tap("continueButton");

    BeginLevel();
    Move();
    ASSERT_TRUE(game->RunUntil([this] { return IsTurn(); }, 10));
    TryToLeave();
    // The second tap on cancelButton answers the warning itself and gives up the streak, so the 4
    // wins fall to 0 and the hook shows its first icon again.
    game->Tap("cancelButton");
    OpenLevelInfo();
    EXPECT_EQ(store.GetInt(StoredWins), 0);
    EXPECT_EQ(IconOnHook(), "events/treasure-hound-prize-3");
}

// A player who has won often gets double rainbows in place of the usual ones.
TEST_F(WinStreakInGameTest, DoubleRainbowHasItsPictureOnTheWayToTheBoard) {
    store.SetInt("Win_Streak_Treasure_Hound_Is_Win_Streak_Intro_Shown", 1);
    store.SetInt("Is_DoubleRainbow_Active", 1);
    store.SetInt(StoredWins, 5);
    StartLevel();
    // The pack may not exist yet in the first frames, so the pointer is tested before the node.
    const auto hasAppeared = [] {
        const Ptr<Node> pack = Scenes::FindNode("tilesPack");
        return pack && pack->IsActive();
    };
    ASSERT_TRUE(game->RunUntil(hasAppeared, 5));
    std::vector<std::string> pictures;
    // Unused places in the pack are inactive and are skipped. The others are compared in the order
    // of the children.
    for (Node& picture : Scenes::FindNode("tilesPack")->Children())
        if (picture.IsActive()) pictures.push_back(picture.Get<Image>()->SpritePath());
    EXPECT_THAT(pictures, ElementsAre("board/double-rainbow", "board/rocket", "board/dynamite"));
}

}  // namespace
