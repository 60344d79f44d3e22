#include <fmt/format.h>
#include <gmock/gmock.h>

#include "liveops/events/league/LeaguePopups.h"
#include "liveops/events/league/ObjectiveLeagueEventController.h"
#include "liveops/events/league/Popup_ObjectiveLeagueIntro.h"
#include "liveops/events/league/State_ObjectiveLeagueLobby.h"
#include "tests/liveops/events/SeasonPassStage.h"
#include "tests/support/liveops/EventPictures.h"
#include "tests/support/liveops/OnlineEvents.h"
#include "tests/support/server/Contests.h"

namespace {

using namespace ObjectiveLeague;
using std::chrono::minutes;

// A player in front of his menu, with one of the leagues and its other players.
struct LeagueScreens : Living {
    explicit LeagueScreens(std::string_view name, std::string_view language = "en",
                           Stage::Show show = Stage::Show::Nothing)
        : game(show), event(AddLeague(game.server, name)) {
        game.localization.SetCurrentLanguageCode(language);
        game.Configure("configurations/DarkInTransitionEffect");
        ServiceLocator::Register(place);
        place.onMainMenu = {*this, [this] { game.OpenMainMenu(); }};
        game.manager->GetNode().AddChild("tutorials").AddScript<TutorialManager>();
        game.server.secondsBetweenCounts = 600;
        AddRivals(game.server, event, 14, 900);
        game.Restart(game.services.store);
    }
    ObjectiveLeagueEventController& League() { return game.Find<ObjectiveLeagueEventController>(); }
    bool IsThere() { return bool(game.liveOps->Find<ObjectiveLeagueEventController>()); }
    static bool IsSeen(std::string_view name) {
        const Ptr<Node> node = Scenes::FindNode(name);
        return node && node->IsActiveInTree();
    }
    static Ptr<State_ObjectiveLeagueLobby> Lobby() {
        return As<State_ObjectiveLeagueLobby>(GameManager::Instance()->CurrentState());
    }
    void Join(int points) {
        League().StartEvent();
        League().ChangeScore(points);
        League().Join({});
        game.RunUntil([this] { return event.participants.at(&game.Me()).score == League().Score(); });
        game.manager->ClosePopup(true);
        game.Pass(minutes(10));
    }
    void OpenLobby() {
        League().Menu().OpenEventPopup();
        game.RunUntil([] { return bool(Lobby()); });
        game.Run(1);
    }
    void EndEvent(minutes later) { game.Pass(std::chrono::seconds(event.end - game.server.time) + later); }

    PlayersPlace place;
    OnlineEvents game;
    gameserver::Event& event;
};

TEST(LeagueScreensTest, Pictures) {
    for (const char* name : {"DevodOvoziv", "VivivuviZove", "DizudaRiro"}) {
        for (const char* language : {"en", "fa"}) {
            LeagueScreens screens(name, language, Stage::Show::Pictures);
            OnlineEvents& game = screens.game;
            EventPictures pictures(game.stage);
            const auto save = [&](std::string_view what) {
                pictures.Save(fmt::format("league-{}-{}-{}", name, what, language));
            };
            game.manager->ClosePopup(true);
            screens.League().StartEvent();
            screens.League().ChangeScore(12);
            screens.League().Menu().OpenEventPopup();
            game.Run(1);
            save("intro");
            game.manager->ClosePopup(true);
            screens.Join(600);
            screens.OpenLobby();
            save("lobby");
            game.Run(4);
            save("lobby-later");
            game.manager->ClosePopup(true);
            for (const char* popup : {"Info", "LeagueInfo"}) {
                popup == std::string_view("Info") ? LeagueScreens::Lobby()->OnInfoClick()
                                                  : LeagueScreens::Lobby()->OnLeagueInfoClick();
                game.Run(0.6f);
                save(popup);
                game.manager->ClosePopup(true);
            }
            screens.EndEvent(minutes(5));
            game.Run(0.5f);
            save("counting");
            screens.EndEvent(minutes(40));
            game.Run(1);
            screens.OpenLobby();
            save("claim");
            LeagueScreens::Lobby()->OnClaimClick();
            game.Run(0.5f);
            game.RunUntil([&] { return game.IsOpen<Popup_ObjectiveLeagueFinish>(); });
            game.Run(0.5f);
            save("finish");
        }
    }
}

}  // namespace
