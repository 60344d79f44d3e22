/*
 * Runs the game against a test server that offers three leagues at once. The tests dismiss the
 * invitation, start and join leagues directly through their controllers, and then use the game as
 * a player does. One follows the points of a won level from the board to the win popup, the
 * controllers and the server; the other goes from a league's lobby to the next level.
 */
#include <gmock/gmock.h>

#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/league/ObjectiveLeagueEventController.h"
#include "liveops/events/league/Popup_ObjectiveLeagueIntro.h"
#include "liveops/events/league/State_ObjectiveLeagueLobby.h"
#include "runtime/interface/Text.h"
#include "tests/support/server/Contests.h"
#include "tests/support/server/GameServer.h"
#include "tests/support/shell/PlayedGame.h"
#include "ui/level/Popup_Win.h"
#include "ui/tutorial/Popup_Tutorial.h"

namespace {

using ObjectiveLeague::ObjectiveLeagueEventController;

// The whole game and its server, which runs all leagues at once.
struct LeaguesTest : PlayedGame {
    // The base fixture has already started a game, so that one is ended first. The new one is
    // built only after the leagues exist and the server's address is in the store, and it gets the
    // server's Poll as a delegate.
    LeaguesTest() {
        game.reset();
        for (const char* league : {"DevodOvoziv", "VivivuviZove", "DizudaRiro"}) AddLeague(server, league);
        store.SetString("GAME_SERVER_URLS", server.AddressList());
        game = std::make_unique<GameStage>(store, Stage::Show::Pictures, Delegate<>(server, &GameServer::Poll));
    }
    std::vector<Ptr<ObjectiveLeagueEventController>> Leagues() {
        return ServiceLocator::Find<BrisquelLiveOpsManager>().FindAll<ObjectiveLeagueEventController>();
    }

    void AnswerInvitation() {
        using ObjectiveLeague::Popup_ObjectiveLeagueIntro;
        ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_ObjectiveLeagueIntro>(); }, 5))
            << "league opens its invitation";
        game->Run(1);
        game->SavePicture("leagues-intro");
        game->Screens().GetPopup<Popup_ObjectiveLeagueIntro>()->Back();
    }

    GameServer server;
};

TEST_F(LeaguesTest, WonLevelBringsPointsToEachLeague) {
    ASSERT_EQ(Leagues().size(), 3u);
    AnswerInvitation();
    // Each league begins with 20 points, which makes the later sum easy to tell apart from the
    // level's own points. A popup is open after these calls and has to be closed before the next
    // league or the level gets its turn.
    for (const auto& league : Leagues()) {
        league->StartEvent();
        league->ChangeScore(20);
        league->Join({});
        game->Screens().CurrentPopup()->Close();
    }
    StartLevel();
    // Moves whenever it is the player's turn and ends the wait once the counter reads "+1", so the
    // point must show while the level is still being played.
    const auto playOn = [this] {
        if (IsTurn()) Move();
        const Ptr<Node> points = Scenes::FindNode("countText");
        return points && points->Get<Text>()->GetText() == "+1";
    };
    EXPECT_TRUE(game->RunUntil(playOn, 60)) << "level shows a point as soon as it is earned";
    game->Run(0.3f);
    game->SavePicture("leagues-points");
    ASSERT_TRUE(PlayUntilOpen<Popup_Win>(120));
    game->Run(3);
    game->SavePicture("leagues-win");
    int withPoints = 0;
    std::vector<int> shown, credited;
    for (const Ref<BaseRewardPresentation>& row :
         game->Screens().GetPopup<Popup_Win>()->GetNode().FindAll<BaseRewardPresentation>())
        if (row->GetNode().Name() == "WinReward") shown.push_back(row->PresentingReward().count);
    for (const auto& league : Leagues()) {
        ASSERT_TRUE(league->Credited()) << league->Stored().name;
        credited.push_back(*league->Credited());
        // A single league may be credited nothing, so the leagues with points are only counted
        // here, and the test asks for at least one of them after the loop.
        withPoints += *league->Credited() > 0;
        EXPECT_EQ(league->Score(), 20 + *league->Credited());
        // The controller knows the score before the server does, so the server's record is checked
        // again and again for up to 10 seconds. A league credited with 3 points has to reach 23 on
        // both sides.
        const auto isCounted = [&] {
            const auto& participants = server.FindEvent(league->Data().eventRepetitionUuId)->participants;
            return participants.begin()->second.score == league->Score();
        };
        EXPECT_TRUE(game->RunUntil(isCounted, 10)) << league->Stored().name;
    }
    EXPECT_GT(withPoints, 0);
    // The order of the rows does not matter, but their number does: credits of 3, 0 and 5 match
    // rows of 5, 3 and 0, while a missing row for the 0 fails.
    EXPECT_THAT(shown, testing::UnorderedElementsAreArray(credited));
}

TEST_F(LeaguesTest, PlayButtonInTheLobbyOpensTheNextLevel) {
    AnswerInvitation();
    ObjectiveLeagueEventController& league = *Leagues().front();
    league.StartEvent();
    league.ChangeScore(20);
    league.Join({});
    game->Screens().CurrentPopup()->Close();
    league.Menu().OpenEventPopup();
    const auto isInLobby = [this] {
        return bool(As<ObjectiveLeague::State_ObjectiveLeagueLobby>(game->Screens().CurrentState()));
    };
    ASSERT_TRUE(game->RunUntil(isInLobby, 10));
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_Tutorial>(); }, 5));
    game->Run(1);
    game->SavePicture("leagues-tutorial");
    game->Tap("touchCancelSceneNode");
    game->Run(1);
    game->Tap("playButton");
    EXPECT_TRUE(game->RunUntil([this] { return IsOpen<Popup_LevelInfo>(); }, 5));
    EXPECT_TRUE(isInLobby()) << "player can go back to the lobby without playing";
}

}  // namespace
