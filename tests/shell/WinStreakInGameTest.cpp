#include <gmock/gmock.h>

#include "board/model/kinds/Explosives.h"
#include "board/model/kinds/Rainbow.h"
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "economy/view/piggybank/Popup_PiggyBankReward.h"
#include "foundation/base/DeviceClock.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/core/EventMetaDataReader.h"
#include "liveops/events/winstreak/WinStreakEventController.h"
#include "liveops/events/winstreak/WinStreakPopup.h"
#include "tests/support/shell/PlayedGame.h"
#include "ui/level/Popup_Win.h"

namespace {

using WinStreak::WinStreakEventController;

// A player who follows the hound.
struct WinStreakInGameTest : PlayedGame {
    WinStreakInGameTest() {
        store.SetInt("LastUnlockedLevel", 7);
        Start();
    }
    void Start() {
        game.reset();
        game = std::make_unique<GameStage>(store, Stage::Show::Pictures);
        auto data = std::make_unique<WinStreak::WinStreakEventMetaData>();
        data->id = "9";
        data->eventRepetitionUuId = "r1";
        data->eventRootType = "Zoror3.LiveOps.WinStreak.Game.WinStreakEventRoot";
        data->winStreakFactoryType = "TreasureHoundFactory";
        data->stage = EventLifeTimeStage::Activated;
        data->endTime = (UtcNow() + TimeSpan(std::chrono::hours(30))).UnixSeconds();
        ServiceLocator::Find<BrisquelLiveOpsManager>().Follow(std::move(data), {});
    }
    const WinStreakEventController& Streak() { return *Running<WinStreakEventController>(); }
    template <class Kind>
    int CountOnBoard() {
        int count = 0;
        for (const auto& [x, y, square] : Level()->Controller().GetGameBoard().GetCellStackBoard().LeftToRightTopDown())
            if (square->HasTileStack() && !square->CurrentTileStack()->IsDepleted())
                count += bool(As<Kind>(square->CurrentTileStack()->Top()));
        return count;
    }
    // Up to a warning, if there is one.
    void TryToLeave() {
        game->Tap("leaveButton");
        game->Run(0.5f);
        game->Tap("cancelButton");
        game->Run(0.5f);
    }
    void Win() {
        DevOptions::Run("Gameplay", "Force Win");
        ASSERT_TRUE(game->RunUntil(
            [this] {
                if (const auto piggyBank = game->Screens().GetPopup<Popup_PiggyBankReward>()) piggyBank->Back();
                return IsOpen<Popup_Win>();
            },
            60));
    }
};

TEST_F(WinStreakInGameTest, ARunOfWinsHelpsWithTheNextLevel) {
    StartLevel();
    TryToLeave();
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<WinStreak::WinStreakPopup>(); }, 20)) << "It introduces itself";
    game->Run(1);
    game->SavePicture("ws-intro");
    game->Tap("confirmButton");
    game->Run(1);
    ASSERT_TRUE(IsOpen<Popup_LevelInfo>());
    game->SavePicture("ws-info");
    StartLevel();
    ASSERT_TRUE(game->RunUntil([this] { return IsTurn(); }, 10));
    EXPECT_EQ(CountOnBoard<Rocket>(), 0);
    Move();
    Win();
    EXPECT_EQ(Streak().WinsCount(), 1);
    for (int i = 0; i < 4; ++i) {
        game->Run(0.6f);
        game->SavePicture("ws-win" + std::to_string(i));
    }
    game->Tap("continueButton");
    StartLevel();
    for (int i = 0; i < 14; ++i) {
        game->SavePicture("ws-gift" + std::to_string(10+i));
        game->Run(0.25f);
    }
    ASSERT_TRUE(game->RunUntil([this] { return IsTurn(); }, 10));
    EXPECT_EQ(CountOnBoard<Rocket>(), 1);
    Move();
    TryToLeave();
    game->SavePicture("ws-warn");
}

}  // namespace
