/*
 * Plays one round of the orchard event inside the full game: from the menu to the event's lobby,
 * into a level, and back to the lobby with a higher score. The fixture prepares the store,
 * rebuilds the game from it and then hands the event to the live ops manager, so the event is
 * already running when the test looks for its button.
 */
#include "foundation/base/DeviceClock.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/orchardguard/lobby/State_RamboLobby.h"
#include "tests/support/shell/PlayedGame.h"

namespace Rambo {
namespace {

struct OrchardGuardInGameTest : PlayedGame {
    OrchardGuardInGameTest() {
        store.SetInt("LastUnlockedLevel", 7);
        // The key contains the event's id and repetition, "7" and "r1", and must change with the
        // data below, or the intro would count as unseen. The 7 in the line above is a level, not
        // this id.
        store.SetInt("7_r1_Intro_ObjectiveOffer_isIntroShown", 1);
        // Destroys the base fixture's game first. Assignment alone would build the second game
        // while the first is still alive.
        game.reset();
        game = std::make_unique<GameStage>(store, Stage::Show::Pictures);
        auto data = std::make_unique<RamboEventMetaData>();
        data->id = "7";
        data->eventRepetitionUuId = "r1";
        data->eventRootType = "Zoror3.LiveOps.ObjectiveOffer.Rambo.Game.RamboEventRoot";
        data->stage = EventLifeTimeStage::Activated;
        data->endTime = (UtcNow() + TimeSpan(std::chrono::hours(30))).UnixSeconds();
        // The first step keeps its defaults and the second is reached at score 1, so a single win
        // is enough.
        ObjectiveOfferStep first, second;
        second.score = 1;
        second.text = "1";
        second.reachForceShow = true;
        data->notConvertedLevels = {{.minScore = 0, .maxScore = 3, .steps = {first, second}}};
        BrisquelLiveOpsManager& liveOps = ServiceLocator::Find<BrisquelLiveOpsManager>();
        liveOps.Follow(std::move(data), {});
        liveOps.Settle();
    }
    // Both conditions must hold in the same check, so a lobby state that appears too early does
    // not count.
    bool ComesToTheLobby() {
        return game->RunUntil([this] { return LeavesTasks() && As<State_RamboLobby>(game->Screens().CurrentState()); },
                              10);
    }
};

// The player starts a level from the orchard's lobby, and comes back there with his win.
TEST_F(OrchardGuardInGameTest, LevelFromTheLobbyRaisesTheScore) {
    ASSERT_TRUE(ComesToTheMenu());
    game->Run(0.5f);
    game->Tap("orchardGuardButton");
    ASSERT_TRUE(ComesToTheLobby());
    game->Run(3);
    game->Tap("playButton");
    game->Run(0.5f);
    ASSERT_TRUE(IsOpen<Popup_LevelInfo>());
    StartLevel();
    ASSERT_TRUE(game->RunUntil([this] { return IsTurn(); }, 10));
    Move();
    ASSERT_TRUE(game->RunUntil([this] { return IsTurn(); }, 20));
    // A finished move leaves the score at 0, so the 1 below can come from the win alone.
    EXPECT_EQ(Running<RamboEventController>()->Score(), 0);
    ForceWin();
    game->Run(3);
    game->Tap("continueButton");
    ASSERT_TRUE(ComesToTheLobby());
    EXPECT_EQ(Running<RamboEventController>()->Score(), 1);
    game->Run(4);
    game->SavePicture("orchard-guard-in-game");
    game->Tap("closeButton");
    EXPECT_TRUE(ComesToTheMenu());
}

}  // namespace
}  // namespace Rambo
