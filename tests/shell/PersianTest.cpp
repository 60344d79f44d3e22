/*
 * Walks through the menu, level info, leave question and win screens in Persian and saves a
 * picture of each. Beyond reaching the screens it checks nothing about their look. The language is
 * stored before the game is rebuilt, so that the game starts with it.
 */
#include "tests/support/shell/PlayedGame.h"
#include "ui/level/Popup_Win.h"

namespace {

struct PersianTest : PlayedGame {
    PersianTest() {
        game.reset();
        store.SetString("CurrentLanguage", "fa");
        game = std::make_unique<GameStage>(store, Stage::Show::Pictures);
    }
};

TEST_F(PersianTest, SavesPictures) {
    LevelConfig& level = ServiceLocator::Find<LevelManager>().GetLevelConfig(0)->levelConfig;
    // Lowered before the level starts, so that the win comes within the time limit below.
    level.goals[0].goalAmount = 3;
    game->Run(0.5f);
    game->SavePicture("persian-0-menu");
    OpenLevelInfo();
    game->SavePicture("persian-1-level-info");
    StartLevel();
    game->Tap("leaveButton");
    game->Run(0.5f);
    game->SavePicture("persian-2-leave");
    // Confirming means staying, so the level goes on and can be won.
    game->Tap("confirmButton");
    ASSERT_TRUE(PlayUntilOpen<Popup_WinCeleberation>(30));
    game->Run(0.5f);
    game->SavePicture("persian-3-all-done");
    game->Tap("skipArea");
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_Win>(); }, 20));
    game->Run(1);
    game->SavePicture("persian-4-win");
}

}  // namespace
