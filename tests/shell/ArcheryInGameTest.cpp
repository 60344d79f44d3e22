/*
 * Plays an archery contest through the whole game, from its story to the badges that a level wins
 * or puts at stake. The fixture drops any game it already holds, adds the contest to a server of
 * its own and writes that server's address into the store. Start then builds the game from this
 * store, so stored values have to be set before Start is called. One test wins a level after the
 * intro, the other loses levels before and after the contest's end.
 */
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/contest/ContestEventController.h"
#include "liveops/events/contest/ContestPopups.h"
#include "map/story/Popup_DialogueBox.h"
#include "tests/support/server/Contests.h"
#include "tests/support/server/GameServer.h"
#include "tests/support/shell/PlayedGame.h"
#include "ui/level/Popup_GameOver.h"
#include "ui/level/Popup_Win.h"

namespace {

using namespace Contest;

// The whole game, and a server with an archery contest.
struct ArcheryInGameTest : PlayedGame {
    ArcheryInGameTest() {
        game.reset();
        gameserver::AddArchery(server);
        store.SetString("GAME_SERVER_URLS", server.AddressList());
    }
    void Start() {
        game = std::make_unique<GameStage>(store, Stage::Show::Pictures, Delegate<>(server, &GameServer::Poll));
    }
    ContestEventController& Archery() {
        return *ServiceLocator::Find<BrisquelLiveOpsManager>().Find<ContestEventController>();
    }
    std::string Says(std::string_view name) {
        return game->Screens().CurrentPopup()->GetNode().FindNode(name)->Get<Text>()->GetText();
    }

    GameServer server;
};

TEST_F(ArcheryInGameTest, FirstWinAfterTheStoryBringsABadge) {
    Start();
    int lines = 0;
    // Runs as the condition of RunUntil, so each check clicks one dialogue on until the contest's
    // intro is open.
    const auto listen = [this, &lines] {
        if (const auto box = game->Screens().GetPopup<Popup_DialogueBox>()) {
            if (++lines == 1) game->SavePicture("archery-story");
            box->OnButtonClick();
        }
        return IsOpen<Popup_ContestIntro>();
    };
    ASSERT_TRUE(game->RunUntil(listen, 60));
    EXPECT_GT(lines, 0);
    game->Run(0.5f);
    const int coins = Profile().CoinCount();
    game->Tap("startButton");
    EXPECT_EQ(Profile().CoinCount(), coins + 50);
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_LevelInfo>(); }, 20));
    game->Run(0.5f);

    StartLevel();
    ASSERT_TRUE(game->RunUntil([this] { return IsTurn(); }, 10));
    Move();
    ASSERT_TRUE(game->RunUntil([this] { return IsTurn(); }, 10));
    game->Tap("leaveButton");
    game->Run(0.5f);
    game->Tap("cancelButton");
    game->Run(0.5f);
    // Leaving after a move brings up the one badge at stake. The level must go on after the next
    // tap, because it is won below.
    EXPECT_EQ(Says("countText"), "x1");
    game->SavePicture("archery-at-stake-leaving");
    game->Tap("confirmButton");
    game->Run(0.5f);

    ForceWin();
    game->Run(3);
    game->SavePicture("archery-won");
    EXPECT_TRUE(game->Screens().GetPopup<Popup_Win>()->GetNode().FindNode("archeryBadges"));
    EXPECT_EQ(Archery().Badges(), 1);
    game->Tap("continueButton");
    ASSERT_TRUE(ComesToTheMenu(10));
    EXPECT_TRUE(game->RunUntil([this] { return Archery().IsRanked(); }, 10));
}

// Badges of a level that ends after the contest do not count, so there is no warning that they will be lost.
TEST_F(ArcheryInGameTest, WarnsOfLostBadgesOnlyWhileTheContestRuns) {
    // Marks the intro as seen, so that no story stands between the start and the level.
    store.SetInt("Archery_Archery_r-Archery_Is_Intro_Shown", 1);
    Start();
    Archery().Debug_AddBadges(12);
    ASSERT_TRUE(game->RunUntil([this] { return Archery().IsRanked(); }, 10));
    for (const bool isOver : {false, true}) {
        StartLevel();
        ASSERT_TRUE(game->RunUntil([this] { return IsTurn(); }, 10));
        // A move comes first, so that the level is under way when it is lost.
        Move();
        ASSERT_TRUE(game->RunUntil([this] { return IsTurn(); }, 10));
        if (isOver) Archery().Debug_End(EventLifeTimeStage::Finished);
        DevOptions::Run("Gameplay", "Force Lose");
        ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_GameOver>(); }, 30));
        game->Run(0.5f);
        game->Tap("exitButton");
        game->Run(0.5f);
        // While the contest runs, the first tap on exit leaves the popup open with the warning and
        // a second tap is needed. Once it is over, the first tap closes it.
        EXPECT_EQ(IsOpen<Popup_GameOver>(), !isOver);
        if (isOver) break;
        game->SavePicture("archery-at-stake-lost");
        game->Tap("exitButton");
    }
    EXPECT_TRUE(game->RunUntil([this] { return IsOpen<Popup_ContestFinish>(); }, 20));
    EXPECT_EQ(Archery().Badges(), 12);
}

}  // namespace
