#include <fmt/format.h>
#include <gmock/gmock.h>

#include "liveops/events/league/LeaguePopups.h"
#include "liveops/events/league/ObjectiveLeagueEventController.h"
#include "liveops/events/league/Popup_ObjectiveLeagueIntro.h"
#include "liveops/events/league/State_ObjectiveLeagueLobby.h"
#include "tests/liveops/events/SeasonPassStage.h"
#include "tests/support/liveops/OnlineEvents.h"
#include "tests/support/server/Contests.h"

namespace {

using namespace ObjectiveLeague;
using std::chrono::minutes;

// A player at the main menu, with one of the leagues and its other players.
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

// The player is invited, plays until he has enough points, watches himself join, and sees the board.
TEST(LeagueScreensTest, PlayerJoinsWithEnoughPointsAndSeesTheLobby) {
    LeagueScreens screens("DevodOvoziv");
    OnlineEvents& game = screens.game;
    ASSERT_TRUE(game.IsOpen<Popup_ObjectiveLeagueIntro>()) << "invitation opens by itself";
    screens.League().StartEvent();
    screens.League().ChangeScore(8);
    game.OpenMainMenu();
    EXPECT_FALSE(game.IsOpen<Popup_ObjectiveLeagueIntro>()) << "invitation opens by itself only once";
    game.stage.Tap("fierySprintButton");
    game.Run(2);
    EXPECT_EQ(game.Says("collectedText"), "8/20");
    EXPECT_FALSE(screens.League().Stored().isJoined.Get());

    screens.League().ChangeScore(42);
    const int coins = game.player->profiler.CoinCount();
    game.OpenMainMenu();
    ASSERT_TRUE(game.IsOpen<Popup_ObjectiveLeagueIntro>()) << "invitation opens again when the player can join";
    game.Run(1.5f);
    EXPECT_EQ(game.Says("collectedText"), "20/20");
    EXPECT_EQ(game.player->profiler.CoinCount(), coins + 100);
    game.RunUntil([] { return bool(LeagueScreens::Lobby()); });
    EXPECT_FALSE(game.IsOpen<Popup_ObjectiveLeagueIntro>());
    game.Run(1);
    EXPECT_EQ(game.Says("score"), "50");
    game.stage.GetRuntime().SetScreenSize({840, 630});  // the screen of a tablet
    game.Step();
    const Node& panel = *Scenes::FindNode("boardPanel");
    EXPECT_LT((panel.World() * Vector3(panel.LocalRect().Right(), 0, 0)).x, 420);
}

// The lobby is open when the event ends. It counts down and closes, and when it opens again there is a box with the
// prize.
TEST(LeagueScreensTest, LobbyOffersThePrizeAfterTheEnd) {
    LeagueScreens screens("VivivuviZove");
    OnlineEvents& game = screens.game;
    const auto isSeen = LeagueScreens::IsSeen;
    screens.Join(880);
    screens.OpenLobby();
    game.manager->ClosePopup(true);
    EXPECT_TRUE(isSeen("playButton") && isSeen("closeButton") && !isSeen("claimButton"));
    screens.EndEvent(minutes(1));
    game.Run(0.2f);
    EXPECT_TRUE(isSeen("calculatingBoard") && isSeen("closeButton"));
    EXPECT_FALSE(isSeen("playButton") || isSeen("claimButton") || isSeen("leaderboard"));
    game.Pass(minutes(30));
    game.Run(0.5f);
    EXPECT_FALSE(screens.Lobby()) << "lobby closes by itself when the results are ready";

    screens.OpenLobby();
    EXPECT_TRUE(isSeen("claimButton"));
    EXPECT_FALSE(isSeen("closeButton") || isSeen("finishButton") || isSeen("playButton"));
    const int coins = game.player->profiler.CoinCount();
    game.stage.Tap("claimButton");
    EXPECT_EQ(game.player->profiler.CoinCount(), coins + 900);
    game.RunUntil([&game] { return game.IsOpen<Popup_ObjectiveLeagueFinish>(); });
    game.Run(0.5f);
    EXPECT_EQ(game.Says("placeText"), "You came in at number 2!");
    EXPECT_EQ(game.Says("changeText"), Localized("League/Finish/Up"));
    game.stage.Tap("okButton");
    game.Run(1);
    EXPECT_FALSE(screens.Lobby());
    EXPECT_FALSE(screens.IsThere());
    EXPECT_FALSE(isSeen("electricShowButton"));
}

TEST(LeagueScreensTest, LobbyOffersPrizeIfOpenedJustBeforeTheResults) {
    LeagueScreens screens("VivivuviZove");
    screens.Join(880);
    screens.EndEvent(minutes(29));
    screens.League().Menu().OpenEventPopup();
    screens.game.Pass(minutes(1));
    EXPECT_FALSE(screens.Lobby());
    screens.game.RunUntil([] { return LeagueScreens::IsSeen("claimButton"); });
    EXPECT_TRUE(screens.League().CanClaimEventReward());
}

TEST(LeagueScreensTest, LobbyClosesIfTheGameWasPausedUntilTheResults) {
    LeagueScreens screens("VivivuviZove");
    screens.Join(880);
    screens.OpenLobby();
    screens.EndEvent(minutes(40));
    screens.game.Run(0.5f);
    EXPECT_FALSE(screens.Lobby());
}

TEST(LeagueScreensTest, ClaimedPrizeIsShownEvenIfTheBoardIsStillReloading) {
    LeagueScreens screens("VivivuviZove");
    OnlineEvents& game = screens.game;
    screens.Join(880);
    screens.EndEvent(minutes(40));
    screens.OpenLobby();
    game.server.Next("GET /token/player_event/" + screens.event.repetition + "/leaderboard/history/", {.late = 1});
    Scenes::FindNode("leaderboard")->Get<EventBoard>()->Load();
    game.Run(0.1f);
    game.stage.Tap("claimButton");
    game.Pass(std::chrono::seconds(1));
    game.Run(0.5f);
    ASSERT_TRUE(screens.Lobby());
    game.RunUntil([&game] { return game.IsOpen<Popup_ObjectiveLeagueFinish>(); });
}

// The time may run out after the win that brought enough points, but before the menu opens.
TEST(LeagueScreensTest, JoinRewardIsGivenAfterTheEnd) {
    LeagueScreens screens("DevodOvoziv");
    OnlineEvents& game = screens.game;
    screens.League().StartEvent();
    screens.League().ChangeScore(20);
    screens.EndEvent(minutes(1));
    game.AskForEvents();
    const int coins = game.player->profiler.CoinCount();
    game.OpenMainMenu();
    game.RunUntil([&game] { return game.IsOpen<Popup_ClaimReward>(); });
    EXPECT_EQ(game.player->profiler.CoinCount(), coins + 100);
    game.RunUntil([&game] { return !game.IsOpen<Popup_ClaimReward>(); });
    game.Run(1);
    EXPECT_FALSE(screens.Lobby() || screens.IsThere());
    EXPECT_FALSE(game.IsOpen<Popup_ObjectiveLeagueIntro>());
}

TEST(LeagueScreensTest, LobbyClosesWhenThePlayerIsOutOfTheLeague) {
    LeagueScreens screens("DevodOvoziv");
    screens.Join(100);
    screens.OpenLobby();
    screens.event.participants[&screens.game.Me()] = {};
    screens.game.Pass(minutes(10));
    Scenes::FindNode("leaderboard")->Get<EventBoard>()->Load();
    screens.game.RunUntil([] { return !LeagueScreens::Lobby(); });
    EXPECT_FALSE(screens.IsThere());
}

TEST(LeagueScreensTest, ButtonGoesWhenTheServerPutsThePlayerOut) {
    LeagueScreens screens("DevodOvoziv");
    screens.Join(100);
    screens.game.OpenMainMenu();
    screens.game.server.Next("POST /token/player_event/leaderboard/update_score/", {.body = R"({"score": -1})"});
    screens.League().ChangeScore(5);
    screens.game.RunUntil([&screens] { return !screens.IsThere(); });
    EXPECT_FALSE(LeagueScreens::IsSeen("fierySprintButton"));
}

// A player may have joined before other events in the menu gave the league's story its turn.
TEST(LeagueScreensTest, StoryIsNotRepeatedIfTheLobbyCannotLoadAfterIt) {
    LeagueScreens screens("DevodOvoziv");
    OnlineEvents& game = screens.game;
    screens.Join(100);
    screens.League().Stored().isScenarioPlayed.Set(false);
    game.server.Next("GET /token/player_event/" + screens.event.repetition + "/leaderboard/", {.status = 503});
    game.OpenMainMenu();
    game.RunUntil([&game] { return game.IsOpen<Popup_ConfirmBox>(); });
    game.OpenMainMenu();
    game.Run(1);
    EXPECT_FALSE(screens.Lobby()) << "story leads to the lobby once";
}

// The bar stops at each reward that it passes and hands it over. The next time, it goes on from there.
TEST(LeagueScreensTest, GroupRewardsAreGivenAsTheBarReachesThem) {
    LeagueScreens screens("DizudaRiro");
    OnlineEvents& game = screens.game;
    const PersistentInt& claimed = screens.League().Stored().currentGroupReward;
    screens.Join(100);
    screens.OpenLobby();
    game.manager->ClosePopup(true);
    game.Run(1);
    EXPECT_EQ(claimed.Get(), 0) << "first group reward waits for the bar";
    for (const int rewards : {1, 2, 3}) {
        game.RunUntil([&] { return claimed.Get() == rewards; });
        game.Run(2);
        EXPECT_EQ(claimed.Get(), rewards) << "group rewards are given one at a time";
        if (rewards < 3) EXPECT_TRUE(LeagueScreens::IsSeen("lastGroupRewardView"));
        if (rewards == 1) {
            game.RunUntil([&game] { return !game.IsOpen<Popup_ClaimReward>(); });
            LeagueScreens::Lobby()->Back();
            game.Run(0.5f);
            screens.OpenLobby();
            EXPECT_EQ(game.Says("groupRewardsScore"), "500/4,000");
        } else {
            game.RunUntil([&game] { return !game.IsOpen<Popup_ClaimReward>(); });
        }
    }
    EXPECT_TRUE(LeagueScreens::IsSeen("lastGroupRewardCollected"));
    EXPECT_FALSE(LeagueScreens::IsSeen("lastGroupRewardView"));
}

TEST(LeagueScreensTest, GroupRewardsRunFromTheRightInPersian) {
    LeagueScreens screens("DizudaRiro", "fa");
    screens.Join(100);
    screens.OpenLobby();
    const Node& onTheWay = *Scenes::FindNode("bar")->FindNode("groupRewards");
    ASSERT_EQ(onTheWay.ChildCount(), 2);
    const float first = onTheWay.ChildAt(0).WorldPosition().x, second = onTheWay.ChildAt(1).WorldPosition().x;
    EXPECT_GT(first, second);
    EXPECT_GT(second, Scenes::FindNode("lastGroupRewardView")->WorldPosition().x);
}

TEST(LeagueScreensTest, SavesPictures) {
    for (const auto& [name, language] :
         {std::pair("DevodOvoziv", "en"), std::pair("VivivuviZove", "fa"), std::pair("DizudaRiro", "fa")}) {
        LeagueScreens screens(name, language, Stage::Show::Pictures);
        OnlineEvents& game = screens.game;
        const auto save = [&](std::string_view what) {
            game.stage.SavePicture(fmt::format("league-{}-{}-{}", name, what, language));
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
        game.Run(2);
        save("tutorial");
        game.manager->ClosePopup(true);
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
        if (name == std::string_view("DizudaRiro")) {
            game.stage.Tap("groupRewardsInfoButton");
            game.Run(0.6f);
            save("GroupInfo");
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

}  // namespace
