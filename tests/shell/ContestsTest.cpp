/*
 * Runs the game against a test server that holds two contests, one for archery and one for teams.
 * The stage polls the server through a delegate, and the store carries the server's address, so a
 * restarted game finds the same server again. The tests follow the badges of a won level to the
 * server's score, start the game while the server does not tell the time, and let a contest end
 * while the game is in the background.
 */
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/contest/ContestEventController.h"
#include "liveops/events/contest/ContestPopups.h"
#include "liveops/events/contest/State_ContestLobby.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/server/Contests.h"
#include "tests/support/server/GameServer.h"
#include "tests/support/shell/PlayedGame.h"
#include "ui/RemainedTimePresenter.h"
#include "ui/level/Popup_Win.h"

namespace {

using Contest::ContestEventController;

// The whole game and its server, which runs both contests. The player is in a team.
struct ContestsTest : PlayedGame {
    ContestsTest() {
        // The user id comes from the profile of the game that is already running, so the player
        // must join before that game is destroyed.
        server.Join(server.Player(ServiceLocator::Find<IUserProfile>().GlobalUserId()),
                    server.AddTeam("Rose Garden", {"Anna"}));
        game.reset();
        gameserver::AddArchery(server);
        gameserver::AddTeamBoxes(server);
        // The address and the intro marks must be in the store before the new stage is built over
        // it.
        store.SetString("GAME_SERVER_URLS", server.AddressList());
        for (const char* known : {"Archery_Archery_r-Archery", "TeamBox_TeamBox_r-TeamBox"})
            store.SetInt(std::string(known) + "_Is_Intro_Shown", 1);
        game = std::make_unique<GameStage>(store, Stage::Show::Pictures, Delegate<>(server, &GameServer::Poll));
    }
    std::vector<Ptr<ContestEventController>> Contests() {
        return ServiceLocator::Find<BrisquelLiveOpsManager>().FindAll<ContestEventController>();
    }

    GameServer server;
};

TEST_F(ContestsTest, WonLevelBringsBadgesToBothContests) {
    ASSERT_EQ(Contests().size(), 2u);
    StartLevel();
    ASSERT_TRUE(PlayUntilOpen<Popup_Win>(120));
    const auto areShown = [] { return Scenes::FindNode("archeryBadges") && Scenes::FindNode("teamBoxBadges"); };
    EXPECT_TRUE(game->RunUntil(areShown, 5)) << "win popup shows the badges of both contests";
    game->Run(3);
    game->SavePicture("contests-win");
    for (const auto& contest : Contests()) {
        EXPECT_EQ(contest->Credited(), 1);
        // The badges are credited in the game at once, but the server hears of them through a
        // request. So its score is waited for, while the credited count is compared directly.
        const auto isCounted = [&] {
            const auto& participants = server.FindEvent(contest->Data().eventRepetitionUuId)->participants;
            return participants.begin()->second.score == 1;
        };
        EXPECT_TRUE(game->RunUntil(isCounted, 10)) << contest->Stored().key;
    }
}

// The phone's clock is a year ahead, and the server did not tell the time while the game started.
TEST_F(ContestsTest, ContestsAppearOnceTheServerTimeIsKnown) {
    // One error is expected for each of the two requests that are answered with status 500 below.
    ExpectError("ResponseCode: 500");
    ExpectError("ResponseCode: 500");
    Contests().front()->Debug_AddBadges(1);  // so this one is there at once
    game.reset();
    // The failing answers are set up after the old stage is gone, so it cannot use them up, and
    // before the new one sends its first requests.
    for (const char* request : {"POST /game/info", "POST /game/time"}) server.Next(request, {.status = 500});
    game = std::make_unique<GameStage>(store, Stage::Show::Nothing, Delegate<>(server, &GameServer::Poll),
                                       Calendar::Empty, std::chrono::days(365));
    const auto countsDown = [](std::string_view button) {
        // The button may not exist yet, so it is checked before its timer is asked for. A button
        // without a started timer does not count as shown.
        const Ptr<Node> shown = Scenes::FindNode(button);
        return shown && shown->Find<RemainedTimePresenter>()->IsTimerStarted();
    };
    EXPECT_TRUE(game->RunUntil([&] { return countsDown("archeryButton") && countsDown("teamBoxButton"); }, 5));
}

TEST_F(ContestsTest, ResultOpensWhenTheContestEndsInTheBackground) {
    for (const auto& contest : Contests()) contest->Debug_AddBadges(1);
    ASSERT_TRUE(ComesToTheMenu());
    game->Run(0.5f);
    game->Tap("archeryButton");
    const auto isInLobby = [this] { return bool(As<Contest::State_ContestLobby>(game->Screens().CurrentState())); };
    ASSERT_TRUE(game->RunUntil(isInLobby, 10));
    game->Run(1);
    game->GetRuntime().SetFocused(false);
    // The server moves on by 14 days and the device clock is then set to the same moment, so the
    // two agree. Focus returns only afterwards, so the game comes back to a contest that has
    // already ended.
    server.MoveTime(14 * 24 * 3600);
    game->clock.now = DateTime::FromUnixSeconds(server.time);
    game->GetRuntime().SetFocused(true);
    EXPECT_TRUE(game->RunUntil([this] { return IsOpen<Contest::Popup_ContestFinish>(); }, 10));
}

}  // namespace
