#include <fmt/format.h>
#include <gmock/gmock.h>

#include "clan/screens/Popup_LeaveTeam.h"
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "liveops/events/contest/ContestPopups.h"
#include "tests/liveops/events/ContestStage.h"
#include "tests/support/liveops/EventPictures.h"
#include "tests/support/server/Contests.h"
#include "ui/tutorial/Popup_Tutorial.h"

namespace {

using namespace Contest;

// The player's team is the third of four.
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
        game.manager->GetNode().AddChild("tutorials").AddScript<TutorialManager>();
    }
    // It says what the boards are; a touch anywhere ends it.
    bool EndTutorial() {
        game.Run(1);
        const bool isThere = game.IsOpen<Popup_Tutorial>();
        if (isThere) game.manager->GetPopup<Popup_Tutorial>()->OnTouchCancel();
        game.Run(0.5f);
        return isThere;
    }
};

TEST(TeamBoxLobbyTest, Pictures) {
    for (const char* language : {"en", "fa"}) {
        TeamBoxStage teams(language, Stage::Show::Pictures);
        OnlineEvents& game = teams.game;
        EventPictures pictures(game.stage);
        const auto save = [&](std::string_view what) { pictures.Save(fmt::format("team-box-{}-{}", what, language)); };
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
