/*
 * Checks the team box contest from its intro to the taken prizes, against a server with five rival
 * teams and a player in the third. TeamBoxStage adds the tutorial to the common contest stage;
 * badges are earned, the lobby opened and time ended through the helpers of that base. Once time
 * has run out, the lobby shows that results are being counted until AskForEvents brings the final
 * ones. Tests therefore call EndTime before AskForEvents. Badges count for the player and also for
 * his team, so one score decides two places.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "clan/screens/Popup_LeaveTeam.h"
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "kit/Log.h"
#include "liveops/events/contest/ContestPopups.h"
#include "tests/liveops/events/ContestStage.h"
#include "tests/support/server/Contests.h"
#include "ui/tutorial/Popup_Tutorial.h"

namespace {

using namespace Contest;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

// The start of a request for a board, used both to make the next such request fail and to count
// how often a board was asked for.
const std::string PlayersBoard = "GET /token/team_event/r-TeamBox/leaderboard/player/";
const std::string TeamsBoard = "GET /token/team_event/r-TeamBox/leaderboard/team/";

// Adds five teams. The player's team is the third.
gameserver::Event& AddTeams(OnlineEvents& game) {
    gameserver::Event& event = gameserver::AddTeamBoxes(game.server);
    const struct {
        const char *team, *player;
        int score;
    } rivals[] = {{"Night Owls", "Emil", 50},
                  {"Bakers' Dozen", "Tara", 41},
                  {"Rose Garden", "Anna", 9},
                  {"Slow Snails", "Omid", 3},
                  {"Late Risers", "Lea", 0}};
    // The scores are chosen so that 31 badges make the player third on both boards. He stands
    // behind 50 and 41, and his team has 9 + 31 = 40, just below 41. Other scores or another order
    // of teams would change the prizes the tests expect.
    for (const auto& [team, player, score] : rivals) {
        game.server.AddTeam(team, {player});
        event.participants[&game.server.Player(player)] = {.joinTime = event.start, .score = score};
    }
    game.server.Join(game.Me(), game.server.teams.at(2));
    return event;
}

struct TeamBoxStage : ContestStage {
    explicit TeamBoxStage(std::string_view language = "en", Stage::Show show = Stage::Show::Nothing)
        : ContestStage("teamBoxButton", AddTeams, language, show) {
        // The manager gets a node of its own here, before any lobby is opened.
        game.manager->GetNode().AddChild("tutorials").AddScript<TutorialManager>();
    }
    // The tutorial explains the boards. A touch anywhere ends it. Returns whether there was one.
    bool EndTutorial() {
        // Gives the tutorial a second to appear, and half a second more to close. The time passes
        // even if there is none.
        game.Run(1);
        const bool isThere = game.IsOpen<Popup_Tutorial>();
        if (isThere) game.manager->GetPopup<Popup_Tutorial>()->OnTouchCancel();
        game.Run(0.5f);
        return isThere;
    }
};

// The player knows the tutorial from an earlier event. It comes again once in this one.
TEST(TeamBoxLobbyTest, IntroLeadsToTheLobbyWithBothBoards) {
    TeamBoxStage teams;
    OnlineEvents& game = teams.game;
    const PersistentInt tutorial(TutorialManager::TutorialShowedString(171));
    tutorial.Set(1);
    ASSERT_TRUE(game.IsOpen<Popup_ContestIntro>());
    // Just the next request for this board fails. The first start therefore ends in a message, and
    // the second gets through.
    game.server.Next(PlayersBoard, {.status = 503});
    game.stage.Tap("startButton");
    game.RunUntil([&game] { return game.IsOpen<Popup_ConfirmBox>(); });
    game.stage.Tap("cancelButton");
    game.Run(0.5f);
    ASSERT_TRUE(game.IsOpen<Popup_ContestIntro>()) << "intro stays until the lobby opens";
    game.stage.Tap("startButton");
    game.RunUntil([] { return bool(TeamBoxStage::Lobby()); });
    EXPECT_TRUE(teams.EndTutorial());
    EXPECT_TRUE(teams.IsSeen("playersBoard"));
    game.stage.Tap("teamsTab");
    // The message depends on the player's own badges: his team already has the 9 of Anna and would
    // have a place on the board.
    EXPECT_TRUE(teams.IsSeen("noBadgesMessage"));
    EXPECT_FALSE(teams.IsSeen("teamsBoard") || teams.IsSeen("playersBoard"));
    game.stage.Tap("closeButton");
    game.Run(0.5f);

    teams.Earn(5);
    // The same failure, now on the way from the menu. Here the lobby opens once the message is
    // taken, without another tap on the button.
    game.server.Next(PlayersBoard, {.status = 503});
    game.stage.Tap("teamBoxButton");
    game.RunUntil([&game] { return game.IsOpen<Popup_ConfirmBox>(); });
    EXPECT_EQ(game.TakeMessage(), Localized("Message/Network/InternetIsNotConnect"));
    game.RunUntil([] { return bool(TeamBoxStage::Lobby()); });
    EXPECT_FALSE(teams.EndTutorial());
    game.server.requests.clear();
    // The teams' tab is tapped twice in a row, and the second tap loads the board again, which
    // makes the two requests counted below. After each tap exactly one board is visible.
    for (const char* tab : {"teamsTab", "teamsTab", "playersTab"}) {
        game.stage.Tap(tab);
        game.Run(0.5f);
        EXPECT_EQ(teams.IsSeen("teamsBoard"), std::string_view(tab) == "teamsTab");
        EXPECT_NE(teams.IsSeen("teamsBoard"), teams.IsSeen("playersBoard"));
        EXPECT_FALSE(teams.IsSeen("noBadgesMessage"));
    }
    EXPECT_THAT(game.server.Asked(TeamsBoard), SizeIs(2))
        << "board of the teams is loaded once each time its tab is opened";
}

// The player leaves the lobby open, with the teams' board, from the last minute of the event on.
TEST(TeamBoxLobbyTest, OpenLobbyOffersBothPrizesAfterTheEnd) {
    TeamBoxStage teams;
    OnlineEvents& game = teams.game;
    teams.Earn(31);
    teams.OpenLobby();
    teams.EndTutorial();
    game.stage.Tap("teamsTab");
    game.Run(0.5f);
    teams.EndTime();
    // Forgets the requests made so far, to show that the lobby asks the server for nothing while
    // the results are being counted.
    game.server.requests.clear();
    game.Run(0.2f);
    EXPECT_TRUE(teams.IsSeen("calculating"));
    EXPECT_FALSE(teams.IsSeen("teamsBoard"));
    for (const char* button : {"playButton", "playersTab", "teamsTab"}) EXPECT_FALSE(teams.IsUsable(button)) << button;
    EXPECT_THAT(game.server.requests, IsEmpty());

    game.AskForEvents();
    game.RunUntil([&game] { return game.IsOpen<Popup_ContestFinish>(); });
    game.Run(0.5f);
    game.stage.Tap("confirmButton");
    game.RunUntil([&teams] { return teams.IsUsable("playButton"); });
    EXPECT_TRUE(teams.IsSeen("teamsBoard"));
    EXPECT_EQ(game.Says("playText"), Localized("TeamBox/UI/Finish"));

    const int coins = game.player->profiler.CoinCount();
    const int rainbows = game.player->boosters.GetBoosterCount(Booster::Rainbow);
    // Two clicks with no time in between must pay once: 300 coins and one booster, not twice as
    // much.
    for (int taps = 0; taps < 2; ++taps) teams.Lobby()->OnPlayClick();
    EXPECT_EQ(game.player->profiler.CoinCount(), coins + 300) << "third player gets 300 coins";
    EXPECT_EQ(game.player->boosters.GetBoosterCount(Booster::Rainbow), rainbows + 1) << "third team gets a booster";
    teams.TakePrizes();
    EXPECT_FALSE(teams.Lobby() || teams.IsThere() || teams.IsSeen("teamBoxButton"));
    // The prizes are given before the server knows of it, so the test waits until the participant
    // is closed there too.
    game.RunUntil([&] { return teams.event.participants.at(&game.Me()).isClosed; });
}

// The player has won nothing, but had the lobby open.
TEST(TeamBoxLobbyTest, FinalTeamBoardIsShownToAPlayerWithoutBadges) {
    TeamBoxStage teams;
    OnlineEvents& game = teams.game;
    game.OpenMainMenu();
    teams.OpenLobby();
    teams.EndTutorial();
    game.stage.Tap("teamsTab");
    game.Run(0.5f);
    EXPECT_TRUE(teams.IsSeen("noBadgesMessage"));
    teams.EndTime();
    game.AskForEvents();
    // Without badges no finish popup has to be confirmed first; the button becomes usable in the
    // open lobby.
    game.RunUntil([&teams] { return teams.IsUsable("playButton"); });
    EXPECT_TRUE(teams.IsSeen("teamsBoard"));
    EXPECT_FALSE(teams.IsSeen("noBadgesMessage"));
}

TEST(TeamBoxLobbyTest, LobbyOffersThePrizeWhenItOpensAsCountingEnds) {
    TeamBoxStage teams;
    OnlineEvents& game = teams.game;
    teams.Earn(31);
    teams.EndTime();
    // The lobby is still on its way when the final results arrive. It has to pick them up although
    // it was asked for while counting.
    game.stage.Tap("teamBoxButton");
    game.AskForEvents();
    EXPECT_FALSE(teams.Lobby());
    game.RunUntil([] { return bool(TeamBoxStage::Lobby()); });
    game.Run(0.1f);
    game.RunUntil([&teams] { return teams.IsUsable("playButton"); });
    EXPECT_FALSE(teams.EndTutorial()) << "nobody needs to learn how to play what is over";
}

// The same happens while the prizes wait for the player.
TEST(TeamBoxLobbyTest, LeavingTheTeamForfeitsTheEventAfterAWarning) {
    for (const bool isOver : {false, true}) {
        TeamBoxStage teams;
        OnlineEvents& game = teams.game;
        teams.Earn(31);
        // Runs once in each round, before or after the player leaves the team, depending on
        // isOver.
        const auto end = [&] {
            teams.EndTime();
            game.AskForEvents();
        };
        if (isOver) end();
        game.Open<Clan::Popup_LeaveTeam>();
        EXPECT_EQ(game.Says("messageText"), Localized("TeamBox/Message/ClanLeaveTeam", "Team boxes"));
        // The popup just shows the warning; this event is what tells the game that the team has
        // changed.
        ServiceLocator::Find<EventManager>().Propagate(Clan::OnTeamChangedEvent());
        game.OpenMainMenu();
        EXPECT_FALSE(teams.IsThere() || teams.IsSeen("teamBoxButton"));
        // With the contest forfeited there is nothing left to lose, so the popup falls back to its
        // usual text.
        game.Open<Clan::Popup_LeaveTeam>();
        EXPECT_EQ(game.Says("messageText"), Localized("Clan/LeaveTeam/Message"));

        if (!isOver) end();
        game.OpenMainMenu();
        EXPECT_FALSE(game.IsOpen<Popup_ContestFinish>() || teams.IsThere());
        // The server still has to learn that the player is done with the event, though he gets no
        // prize.
        game.RunUntil([&] { return teams.event.participants.at(&game.Me()).isClosed; });
    }
}

TEST(TeamBoxLobbyTest, DevOptionAddsNoBadgesWhileTheLobbyIsOpen) {
    TeamBoxStage teams;
    OnlineEvents& game = teams.game;
    game.OpenMainMenu();
    teams.OpenLobby();
    std::string warning;
    // The sink keeps a reference to the local string and overwrites it with each message, so the
    // last one remains. The usual sink is put back right after the option has run, before the
    // string goes away.
    const LogSink usual = SetLogSink([&warning](LogLevel, std::string_view message) { warning = message; });
    DevOptions::Run("TeamBox", "Increase Earned Badges Count", {"7"});
    SetLogSink(usual);
    EXPECT_THAT(warning, HasSubstr("Can not change badge count in TeamBox Lobby, please exit the lobby first!"));
    EXPECT_EQ(teams.Find().Badges(), 0);
}

TEST(TeamBoxLobbyTest, SavesPictures) {
    for (const char* language : {"en", "fa"}) {
        TeamBoxStage teams(language, Stage::Show::Pictures);
        OnlineEvents& game = teams.game;
        const auto save = [&](std::string_view what) {
            game.stage.SavePicture(fmt::format("team-box-{}-{}", what, language));
        };
        game.Run(1);
        save("intro");
        game.OpenMainMenu();
        teams.OpenLobby();
        game.Run(1);
        save("tutorial");
        teams.EndTutorial();
        game.stage.Tap("teamsTab");
        game.Run(1);
        save("no-badges");
        // The lobby is left before badges are earned, and opened again to show the boards in place
        // of the message. The tutorial does not come a second time, so nothing has to be closed
        // before the picture.
        teams.Lobby()->Back();
        teams.Earn(31);
        teams.OpenLobby();
        save("players");
        game.stage.Tap("teamsTab");
        game.Run(1);
        save("teams");
        teams.Lobby()->OnInfoClick();
        game.Run(0.6f);
        save("info");
        game.manager->ClosePopup(true);
        game.Open<Clan::Popup_LeaveTeam>();
        save("leaving");
        game.manager->ClosePopup(true);
        // The lobby stays open from here on, so the last pictures show it counting, then behind
        // the finish popup, and at last with the final board.
        teams.EndTime();
        game.Run(0.5f);
        save("counting");
        game.AskForEvents();
        game.Run(1);
        save("finish");
        game.manager->ClosePopup(true);
        game.Run(0.5f);
        save("final");
    }
}

}  // namespace
