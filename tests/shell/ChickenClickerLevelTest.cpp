/*
 * Plays farm levels while a ChickenClicker event is running and checks what a win streak earns,
 * what leaving a level would cost and what a new day resets. The fixture stores a streak of 3 and
 * hands the event to the live ops manager before a test body starts, so both tests begin from the
 * same streak. They then drive the screens by node name and compare the shown texts with the
 * tables and with the event's own counters.
 */
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/chickenclicker/ChickenClickerEventController.h"
#include "server/ITimeManager.h"
#include "server/client/URLRepositoryService.h"
#include "tests/support/shell/PlayedGame.h"
#include "ui/level/Popup_Win.h"

namespace {

using namespace ChickenClicker;

struct ChickenClickerLevelTest : PlayedGame {
    ChickenClickerLevelTest() {
        auto data = std::make_unique<ChickenClickerEventMetaData>();
        data->id = "9";
        data->eventRootType = "Zoror3.LiveOps.ChickenClicker.Game.ChickenClickerEventRoot";
        data->stage = EventLifeTimeStage::Activated;
        data->originTime = UtcNow().UnixSeconds() - 3600;
        data->endTime = data->originTime + 7 * 86400;
        // The row is picked by the streak that the next win would reach. With 3 wins stored it is
        // row 4, so the badge shows 11; with none left it is row 1, which holds 2.
        for (Table* table : {&data->eggsOverWinStreak, &data->wheatsOverWinStreak, &data->waitTimeOverEnergyTurn})
            table->rows = {1, 2, 4, 7, 11};
        data->levelOverWinStreak.rows = {0, 3};
        data->dailyCombo.days = {{}};
        data->dailyComboDefinition = {{0}, {{}}};
        data->earn.dailyRewards = {{5}};
        // Both keys are built from data, so they have to be written before std::move gives it away
        // to Follow.
        store.SetInt(KeyOf(*data, "intro") + "_isShowed", 1);
        store.SetInt(ChickenClickerMainProfiler(*data).key + "_winStreak", 3);
        BrisquelLiveOpsManager& liveOps = ServiceLocator::Find<BrisquelLiveOpsManager>();
        liveOps.Follow(std::move(data), {});
        liveOps.Settle();
    }
    ChickenClickerMainHandler& Main() { return Running<ChickenClickerEventController>()->Main(); }
};

TEST_F(ChickenClickerLevelTest, WinStreakPaysWheatAndLeavingWarnsOfItsLoss) {
    ASSERT_TRUE(Running<ChickenClickerEventController>());
    OpenLevelInfo();
    const Ptr<Node> badge = Scenes::FindNode("LevelInfoBadge");
    ASSERT_TRUE(badge);
    EXPECT_EQ(badge->FindNode("wheatsText")->Get<LocalText>()->GetText(), "11");
    game->SavePicture("farm-level-info");

    StartLevel();
    ASSERT_TRUE(game->RunUntil([this] { return IsTurn(); }, 5));
    Move();
    game->Run(1);
    // The run reads 0 once a move is made, though 3 wins are at stake. The win below brings it to
    // 3 + 1 = 4.
    EXPECT_EQ(Main().Run().Get(), 0);
    ASSERT_TRUE(game->RunUntil([this] { return IsTurn(); }, 10));
    game->Tap("leaveButton");
    game->Run(0.5f);
    game->Tap("cancelButton");
    game->Run(0.5f);
    const Ptr<Node> warning = Scenes::FindNode("stakeText");
    ASSERT_TRUE(warning);
    EXPECT_EQ(warning->Get<LocalText>()->GetText(), Localized("ChickenClicker/AtStake", 3));
    game->SavePicture("farm-run-at-stake");
    game->Tap("confirmButton");
    game->Run(0.5f);

    ForceWin();
    EXPECT_EQ(Main().Run().Get(), 4);
    EXPECT_EQ(Main().Stored().wheats.Get(), 11);
    game->Run(1.5f);
    game->SavePicture("farm-wheat-won");
    const auto shown =
        game->Screens().GetPopup<Popup_Win>()->TryFindBottomRewardPresentation(ChickenClickerWheatReward());
    ASSERT_TRUE(shown);
    EXPECT_EQ(shown->PresentingReward().count, 11);
}

// While the phone sleeps over midnight, the new day can only begin once a server has told the time.
TEST_F(ChickenClickerLevelTest, BadgeForgetsYesterdaysWinsAfterWaking) {
    URLs urls;
    urls.JWTServer = "https://example.org/";
    ServiceLocator::Find<URLRepositoryService>().SetCurrentUrls(urls);
    ServerTime().MarkTimeNotSyncedWithServer();
    game->clock.Pass(std::chrono::hours(24));
    // The game runs on with an unsynced clock first, so that the refresh below is what tells it of
    // the new day.
    game->Run(1.5f);
    ServerTime().RefreshTimeSyncWithServer(NowTimeUnix());
    OpenLevelInfo();
    EXPECT_EQ(Scenes::FindNode("wheatsText")->Get<LocalText>()->GetText(), "2");
}

}  // namespace
