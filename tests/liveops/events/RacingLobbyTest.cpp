/*
 * Drives the lobby of a race by taps and game time, and judges it by the scene tree: where the
 * vehicles stand, which nodes are active, which popups are open. A test builds a RacingStage or an
 * OnlineRace on a MemoryStore of its own, opens the lobby through the race, runs some seconds and
 * looks. The helpers search the scene of the running game, so they need a stage that still stands.
 * Tests that wait for answers of the server step frame by frame and poll it in between.
 */
#include <gmock/gmock.h>

#include "liveops/events/racing/State_RacingLobby.h"
#include "runtime/interface/Text.h"
#include "tests/liveops/events/OnlineRace.h"
#include "tests/support/ExpectedErrors.h"
#include "ui/rewards/Popup_RewardBubble.h"
#include "ui/tutorial/Popup_Tutorial.h"

namespace Racing {
namespace {

using namespace std::chrono_literals;
using enum StageState;

// Changed replaces the first "racingStages", so the replacement ends in that key again; otherwise
// the list of stages would lose its name. The new title stands after the one that RaceData already
// has.
std::string Titled(std::string_view kind) {
    return Changed(RaceOf(kind), R"("racingStages")", R"("racingTitle": {"localizedStrings": [
        {"languageCode": "en", "value": "The great race"}, {"languageCode": "fa", "value": "مسابقه بزرگ"}]},
        "racingStages")");
}

bool IsInLobby() { return bool(As<State_RacingLobby>(GameManager::Instance()->CurrentState())); }
bool IsSeen(std::string_view name) {
    // A missing node counts as not seen, just like one that is there but inactive.
    const Ptr<Node> node = Scenes::FindNode(name);
    return node && node->IsActiveInTree();
}
std::vector<int> Places() {  // how far each vehicle has come, lane by lane
    // Needs an open lobby, since racersRoot is used without a check. The places expected below fit
    // -380 + 760 * steps / needed steps: one step of two gives 0, one of four gives -190.
    std::vector<int> places;
    for (const Ref<RacingLobbyVehicle>& vehicle : Scenes::FindNode("racersRoot")->FindAll<RacingLobbyVehicle>())
        places.push_back(int(std::lround(vehicle->GetNode().Position().x)));
    return places;
}

TEST(RacingLobbyTest, LeadsFromTheOpponentSearchToThePrize) {
    for (const std::string_view kind : {"BoatRace", "KartingRace", "SpaceMission"}) {
        MemoryStore store;
        RacingStage stage(store, Titled(kind));
        // A kart moves by season badges instead of wins, so the same step needs another event.
        const auto advance = [&] { kind == "KartingRace" ? stage.Earn(1) : stage.Win(); };
        stage.Race().lobby.OpenMatchMaking();
        stage.Run(3.5f);
        EXPECT_EQ(stage.Stages().State(), StageIdle) << "search for opponents takes some seconds";
        ASSERT_TRUE(stage.RunUntil([] { return IsSeen("playButton"); }, 17));
        EXPECT_EQ(stage.Stages().State(), StageStarted);
        EXPECT_THAT(Places(), testing::ElementsAre(-380, -380, -380, -380));
        stage.Run(2);
        EXPECT_EQ(bool(stage.manager->GetPopup<Popup_Tutorial>()), kind == "SpaceMission");
        stage.manager->ClosePopup(true);

        advance();
        stage.Race().lobby.OpenLobby();
        // After one second the vehicles still stand at their old places. The 3.3 seconds that
        // follow are enough for the drive.
        stage.Run(1);
        EXPECT_THAT(Places(), testing::ElementsAre(-380, -380, -380, -380))
            << "vehicles start where the player last saw them";
        stage.Run(1.3f);
        stage.Run(2);
        // The player has one step of two. The opponent who copies him has come as far, but his
        // lane may be drawn by chance, so the order is left open here.
        EXPECT_THAT(Places(), testing::UnorderedElementsAre(0, 0, -380, -380));
        EXPECT_EQ(Places().front(), 0) << "player has the first lane";

        advance();
        if (kind == "SpaceMission") {
            // This closes the lobby that is still open from the last step, so the one seen
            // afterwards must have opened without a call from the test.
            stage.Tap("closeButton");
            EXPECT_TRUE(stage.RunUntil([] { return IsInLobby(); }, 3))
                << "lobby opens by itself after a won space mission";
            EXPECT_FALSE(stage.Race().stored.shouldForceOpenLobby.Get());
        } else {
            stage.Race().lobby.OpenLobby();
        }
        stage.Run(4);
        // Tap goes by the name of a node. A name of its own makes sure that the tap meets the
        // first chest and no other.
        Scenes::FindNode("racersRoot")->Find<RacingLobbyChestPresenter>()->GetNode().SetName("firstChest");
        stage.Tap("firstChest");
        stage.Run(0.5f);
        EXPECT_TRUE(stage.manager->GetPopup<Popup_RewardBubble>());
        stage.manager->ClosePopup(true);
        const int coins = stage.Coins();
        stage.Tap("claimButton");
        stage.Run(1);
        stage.TakeRewards();
        // The opponent who copies the player finishes at the same time, yet the player counts as
        // first and gets the 100 coins of the first place.
        EXPECT_EQ(stage.Coins(), coins + 100);
        EXPECT_FALSE(IsInLobby());
    }
}

// A space mission needs its wins in a row.
TEST(RacingLobbyTest, VehicleGoesBackAfterALostRun) {
    MemoryStore store;
    // Four steps instead of two, so that the way back can be seen: two steps put the rocket at 0,
    // and one step puts it at -190.
    RacingStage stage(store, Changed(RaceOf("SpaceMission"), R"("neededWinsCount": 2)", R"("neededWinsCount": 4)"));
    ASSERT_TRUE(stage.Start());
    for (int wins = 0; wins < 2; ++wins) stage.Win();
    stage.Race().lobby.OpenLobby();
    stage.Run(5);
    EXPECT_EQ(Places().front(), 0);
    stage.Lose();
    // The loss takes both steps and this win gives one back. The lobby was closed to the player in
    // between, so it has to show the way from two steps to one.
    stage.Win();
    stage.Race().lobby.OpenLobby();
    stage.Run(1);
    EXPECT_EQ(Places().front(), 0);
    stage.Run(4);
    EXPECT_EQ(Places().front(), -190);
}

// The chest stands in the first racer's lane, and so perhaps where the planet is.
TEST(RacingLobbyTest, PlanetDoesNotHideThePrize) {
    MemoryStore store;
    RacingStage stage(store, RaceOf("SpaceMission"));
    ASSERT_TRUE(stage.Start());
    stage.Race().lobby.OpenLobby();
    stage.Run(1);
    // The images are collected in the order of the tree, which the test takes as the order of
    // drawing: the chest comes later and so lies above the planet.
    std::vector<std::string> drawn;
    for (const Ref<Image>& image : Scenes::FindNode("track")->FindAll<Image>())
        if (const std::string& name = image->GetNode().Name(); name == "planet" || name == "chest")
            drawn.push_back(name);
    EXPECT_THAT(drawn, testing::ElementsAre("planet", "chest"));
}

TEST(RacingLobbyTest, NothingIsCutOffOnNarrowScreens) {
    for (const std::string_view kind : {"BoatRace", "KartingRace", "SpaceMission"}) {
        MemoryStore store;
        RacingStage stage(store, RaceOf(kind));
        // The size is set before the lobby opens, so the lobby is laid out for the narrow screen
        // from the start.
        stage.GetRuntime().SetScreenSize({840, 630});
        stage.Start();
        stage.Race().lobby.OpenLobby();
        stage.Run(3);
        const auto isSeen = [&stage](const auto& part) { return stage.IsOnScreen(part->GetNode()); };
        const Node& racers = *Scenes::FindNode("racersRoot");
        // Counting to four also catches a card that is missing, not just one that is cut off.
        EXPECT_EQ(std::ranges::count_if(racers.FindAll<RacingLobbyNameCard>(), isSeen), 4) << kind;
        EXPECT_TRUE(std::ranges::all_of(racers.FindAll<RacingLobbyChestPresenter>(), isSeen)) << kind;
        stage.Tap("closeButton");
        stage.Run(1);
        EXPECT_FALSE(IsInLobby());
    }
}

TEST(RacingLobbyTest, OpponentsMoveOnWhileTheGameIsInTheBackground) {
    MemoryStore store;
    RacingStage stage(store);
    ASSERT_TRUE(stage.Start());
    stage.Race().lobby.OpenLobby();
    stage.Run(3);
    const std::vector<int> before = Places();
    stage.GetRuntime().SetFocused(false);
    // By minute 30 the opponent who races by time has finished, so 31 minutes must move at least
    // his vehicle.
    stage.clock.Pass(31min);
    stage.GetRuntime().SetFocused(true);
    stage.Run(3);
    EXPECT_NE(Places(), before);
}

TEST(RacingLobbyTest, WaitsWhileThereIsNoConnection) {
    MemoryStore store;
    OnlineRace race(store);
    RacingStage& stage = *race.stage;
    const auto isSeen = [&](std::string_view name) {
        // The server and the web answer when they are polled, so each frame polls them before the
        // game steps. The limit of 1800 frames ends a search that would not succeed.
        for (int frame = 0; frame < 1800 && !IsSeen(name); ++frame) {
            race.server.Poll();
            race.web.Poll();
            stage.Step();
        }
        return IsSeen(name);
    };
    // The first request for opponents fails while the device is online; the lobby must then wait
    // instead of giving up.
    race.server.Next("GET /token/player/random/", {.status = 500});
    ExpectError("Status: 500");
    stage.Race().lobby.OpenMatchMaking();
    ASSERT_TRUE(isSeen("waiting"));
    stage.device.isOnline = false;
    // Long enough for a search to end if it went on without a connection.
    stage.Run(30);
    EXPECT_EQ(stage.Stages().State(), StageIdle);
    EXPECT_FALSE(IsSeen("window"));
    stage.device.isOnline = true;
    EXPECT_TRUE(isSeen("playButton")) << "search goes on once the connection is back";
    std::vector<std::string> names;
    for (const Ref<RacingLobbyNameCard>& card : Scenes::FindNode("racersRoot")->FindAll<RacingLobbyNameCard>())
        names.push_back(card->GetNode().FindNode("nameText")->Get<Text>()->GetText());
    EXPECT_THAT(names, testing::ElementsAre("You", "Anna", "Player", "Ben"))
        << "opponent without a name is called Player";
    // Now the connection breaks with the lobby already open, which must cover it and uncover it
    // again without a new search.
    stage.device.isOnline = false;
    stage.Run(2);
    EXPECT_TRUE(IsSeen("waiting"));
    stage.device.isOnline = true;
    stage.Run(2);
    EXPECT_TRUE(IsSeen("playButton"));
    EXPECT_GT(Scenes::FindNode("brisquelRigbone")->Get<Rig>()->Time(), 0.5f)
        << "figure in the lobby moves again once the connection is back";
}

// Without a connection, the game cannot know whether the player's rocket was the first.
TEST(RacingLobbyTest, PrizeCanBeClaimedOnceTheConnectionIsBack) {
    MemoryStore store;
    OnlineRace race(store, RaceOf("SpaceMission"));
    RacingStage& stage = *race.stage;
    ServiceLocator::UnRegister<ITimeManager>();  // it is replaced by one that asks the server
    race.server.time = NowTimeUnix();
    race.lines->time->RefreshTimeSyncWithServer(race.server.time);
    // Opponents come from the server, so they must be found and the stage started before the
    // connection goes.
    ASSERT_TRUE(race.FindsBots());
    ASSERT_TRUE(stage.Stages().StartStage());
    stage.device.isOnline = false;
    // From here on the time is unconfirmed as well. The two wins complete the stage, but its
    // result stays open and the lobby waits.
    race.lines->time->MarkTimeNotSyncedWithServer();
    for (int wins = 0; wins < 2; ++wins) stage.Win();
    stage.Race().lobby.OpenLobby();
    stage.Run(2);
    ASSERT_TRUE(IsSeen("waiting"));
    stage.device.isOnline = true;
    for (int frame = 0; frame < 1800 && !IsSeen("window"); ++frame) {
        race.server.Poll();
        race.web.Poll();
        stage.Step();
    }
    ASSERT_TRUE(IsSeen("claimButton"));
    const int coins = stage.Coins();
    stage.Tap("claimButton");
    stage.Run(1);
    stage.TakeRewards();
    EXPECT_EQ(stage.Coins(), coins + 100);
}

}  // namespace
}  // namespace Racing
