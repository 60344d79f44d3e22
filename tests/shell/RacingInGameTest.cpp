/*
 * Checks what leaving or losing a level costs in a race, and how the race shares the screen with a
 * season. Race() sets up the common start: a game with an active race, one win already counted and
 * a level open. The tests then leave or lose that level and watch the progress, which drops from 1
 * to 0 for the rocket but stays for the boat. When it drops matters as much as whether it does, so
 * progress is also checked while the warning is still open.
 */
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "foundation/base/DeviceClock.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/core/EventMetaDataReader.h"
#include "liveops/events/racing/RacingEventController.h"
#include "liveops/events/racing/State_RacingLobby.h"
#include "runtime/interface/Text.h"
#include "tests/support/liveops/AsServed.h"
#include "tests/support/shell/PlayedGame.h"
#include "ui/level/Popup_GameOver.h"

namespace Racing {
namespace {

// Builds a race that is active for another 30 hours and has a single stage of three wins. The kind
// selects the event root by name, such as "SpaceMission" or "BoatRace".
std::unique_ptr<RacingEventMetaData> RaceOf(std::string_view kind) {
    auto data = std::make_unique<RacingEventMetaData>();
    data->id = "9";
    data->eventRepetitionUuId = "r1";
    data->eventRootType = fmt::format("Zoror3.LiveOps.Racing.Game.{}EventRoot", kind);
    data->stage = EventLifeTimeStage::Activated;
    data->endTime = (UtcNow() + TimeSpan(std::chrono::hours(30))).UnixSeconds();
    RacingStageData stage;
    stage.neededWinsCount = 3;
    stage.rewards.resize(3);
    data->racingStages = {stage};
    return data;
}

struct RacingInGameTest : PlayedGame {
    // The player has won one level of the race, and is in the next one.
    RacingStageHandler& Race(std::string_view kind, const std::vector<std::string>& besides = {}) {
        store.SetInt("LastUnlockedLevel", 7);
        // The key repeats the id "9" and the repetition "r1" from RaceOf() and has to change with
        // them.
        store.SetInt("Racing_9_r1_Racing_MainMenuHandlerPresentation_IsIntroPresented", 1);
        // The old game goes before the new one is built, and the store is filled before that. A
        // test that needs more keys must set them before it calls Race().
        game.reset();
        game = std::make_unique<GameStage>(store);
        BrisquelLiveOpsManager& liveOps = ServiceLocator::Find<BrisquelLiveOpsManager>();
        liveOps.Follow(RaceOf(kind), {});
        for (const std::string& event : besides) {
            const Json data = Json::parse(AsServed(event));
            auto other = EventMetaDataReader::Read(data["clientEventType"].get<std::string>(), data);
            // Served data is read as it is, so the stage is set by hand to make the event active.
            other->stage = EventLifeTimeStage::Activated;
            liveOps.Follow(std::move(other), {});
        }
        liveOps.Settle();
        RacingEventController& race = *liveOps.Find<RacingEventController>();
        // The stage gets its opponents before it starts.
        race.stages.FindBots({});
        EXPECT_TRUE(race.stages.StartStage());
        // Written straight into the stored progress instead of winning a level. With 1 there is
        // something to lose, and a drop to 0 can be seen.
        race.stored.currentStageProgress.Set(1);
        StartLevel();
        // The reference points into the current game's controller, so it is valid until the game
        // is rebuilt.
        return race.stages;
    }
    // Tells whether the warning's text exists in the scene, so a popup that is still closing could
    // count. Callers let the game run first.
    bool IsWarned() { return bool(Scenes::FindNode("stakeText")); }
    // The area of a node on the screen, where x is 0 in the middle.
    static Rect PlaceOf(const Node& node) {
        const Rect own = node.LocalRect();
        // Two opposite corners are transformed and the size is their difference, which holds for
        // nodes that are not rotated.
        const Vector3 low = node.World() * Vector3(own.x, own.y, 0);
        const Vector3 high = node.World() * Vector3(own.x + own.width, own.y + own.height, 0);
        return {low.x, low.y, high.x - low.x, high.y - low.y};
    }
    // Leaves the level up to the second question, if there is one.
    void TryToLeave() {
        game->Tap("leaveButton");
        game->Run(0.5f);
        game->Tap("cancelButton");
        game->Run(0.5f);
    }
};

// Leaves the level twice. Before the first move it costs nothing and no warning appears. After a
// move the warning opens, confirmButton returns to the level with the progress intact, and
// cancelButton leaves and sets the progress to 0.
TEST_F(RacingInGameTest, LeavingALevelWarnsThatTheRocketFliesBack) {
    const RacingStageHandler& rocket = Race("SpaceMission");
    TryToLeave();
    EXPECT_FALSE(IsWarned()) << "leaving before the first move shows no warning";
    EXPECT_EQ(rocket.Progress(), 1);

    // The first attempt has really left the level, so a new one is needed.
    StartLevel();
    ASSERT_TRUE(game->RunUntil([this] { return IsTurn(); }, 10));
    Move();
    ASSERT_TRUE(game->RunUntil([this] { return IsTurn(); }, 10));
    TryToLeave();
    EXPECT_TRUE(IsWarned());
    game->Tap("confirmButton");
    game->Run(0.5f);
    EXPECT_EQ(rocket.Progress(), 1) << "rocket stays in place while the player stays";
    TryToLeave();
    game->Tap("cancelButton");
    game->Run(0.5f);
    EXPECT_EQ(rocket.Progress(), 0);
}

// Whoever leaves while the lobby appears has not seen its tutorial.
TEST_F(RacingInGameTest, LeavingTheLobbyAtOnceDoesNotCostItsTutorial) {
    Race("SpaceMission");
    RacingEventController& race = *ServiceLocator::Find<BrisquelLiveOpsManager>().Find<RacingEventController>();
    // Race() has already started the stage. Setting its state back lets matchmaking run again and
    // open the lobby as on a first visit.
    race.stored.currentStageState.Set(0);
    game->Tap("leaveButton");
    game->Run(0.5f);
    game->Tap("cancelButton");
    ASSERT_TRUE(ComesToTheMenu());
    game->Run(0.5f);
    race.lobby.OpenMatchMaking();
    ASSERT_TRUE(game->RunUntil([&] { return race.stages.State() == StageState::StageStarted; }, 30));
    // Long enough for closeButton to be there, but too short for the tutorial to count as shown.
    game->Run(0.4f);
    game->Tap("closeButton");
    ASSERT_TRUE(ComesToTheMenu());
    EXPECT_FALSE(store.HasKey("SpaceMission_Racing_IsTutorialShown"));
}

TEST_F(RacingInGameTest, LeavingALostLevelForTheLobbySendsTheRocketBack) {
    const RacingStageHandler& rocket = Race("SpaceMission");
    ASSERT_TRUE(game->RunUntil([this] { return IsTurn(); }, 10));
    Move();
    ASSERT_TRUE(game->RunUntil([this] { return IsTurn(); }, 10));
    DevOptions::Run("Gameplay", "Force Lose");
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_GameOver>(); }, 20));
    game->Run(1);
    // It takes two taps on retryButton to get from the lost level to the level info.
    for (int warnings = 0; warnings < 2; ++warnings) {
        game->Tap("retryButton");
        game->Run(1);
    }
    ASSERT_TRUE(IsOpen<Popup_LevelInfo>());
    EXPECT_EQ(rocket.Progress(), 1) << "rocket stays in place until the player leaves the lost level";
    // Tapping the body closes the level info, and this is the moment the player gives up the lost
    // level. The lobby follows and the progress falls to 0.
    game->Tap("body");
    game->Run(2);
    EXPECT_TRUE(As<State_RacingLobby>(game->Screens().CurrentState()));
    EXPECT_EQ(rocket.Progress(), 0);
}

// The warning comes from the season, but the lost level must cost the race just as much.
TEST_F(RacingInGameTest, LostLevelSendsTheRocketBackDuringASeason) {
    store.SetInt("SeasonPass_SeasonPass_r1_Is_Intro_Shown", 1);
    const RacingStageHandler& rocket = Race("SpaceMission", {"SeasonPass"});
    // Index 7 is the level that Race() opens, as it stores 7 as the last unlocked one. With one
    // move allowed, the next attempt is lost quickly.
    ServiceLocator::Find<LevelManager>().GetLevelConfig(7)->levelConfig.maxMove = 1;
    // The open level began before the limit changed, so it is left without a move and started
    // again.
    game->Tap("leaveButton");
    game->Run(0.5f);
    game->Tap("cancelButton");
    ASSERT_TRUE(ComesToTheMenu(10));
    EXPECT_EQ(rocket.Progress(), 1) << "leaving before the first move costs no progress";

    StartLevel();
    ASSERT_TRUE(PlayUntilOpen<Popup_GameOver>(60));
    game->Run(0.5f);
    // The first tap brings the warning and leaves the progress at 1. The second tap accepts the
    // loss.
    game->Tap("exitButton");
    game->Run(0.5f);
    EXPECT_EQ(Scenes::FindNode("stakeText")->Get<Text>()->GetText(), "You would lose this level's badges!");
    EXPECT_EQ(rocket.Progress(), 1);
    game->Tap("exitButton");
    game->Run(1);
    EXPECT_EQ(rocket.Progress(), 0);
}

TEST_F(RacingInGameTest, SeasonOfferDoesNotCoverTheRaceInLevelInfo) {
    store.SetInt("SeasonPass_SeasonPass_r1_Is_Intro_Shown", 1);
    Race("BoatRace", {"SeasonPass"});
    game->Tap("leaveButton");
    game->Run(0.5f);
    game->Tap("cancelButton");
    // The widths give screens of 16:9, 16:10 and 4:3 at a height of 630. With the origin in the
    // middle, the top and bottom edges are at 315 and -315.
    for (const float width : {1120.f, 1008.f, 840.f}) {
        game->GetRuntime().SetScreenSize({width, 630});
        OpenLevelInfo();
        const Node& info = game->Screens().GetPopup<Popup_LevelInfo>()->GetNode();
        const Rect race = PlaceOf(*info.FindNode("RacingLevelInfoLeaderBoardHook")->FindNode("body"));
        const Rect offer = PlaceOf(*info.FindNode("GoldenTicketBanner"));
        EXPECT_GT(race.y, offer.y + offer.height);
        EXPECT_GT(offer.y, -315);
        EXPECT_LT(race.y + race.height, 315);
        // The distance of the centre from the middle plus half the width gives the outer edge on
        // either side. At a width of 840, an area from 250 to 410 has its centre at 330 and half a
        // width of 80, and 410 is within 420.
        for (const Rect& side : {race, offer, PlaceOf(*info.FindNode("LevelInfoBadge"))})
            EXPECT_LT(std::abs(side.x + side.width / 2) + side.width / 2, width / 2)
                << "each event fits on the screen beside the level info";
        // Returns to the map so that the next round opens the level info anew at its own screen
        // size.
        game->Screens().ClosePopup(true);
        ServiceLocator::Find<GameTransitionManager>().GoToLastMap<EmptyTransitionEffect>();
        game->Run(0.5f);
    }
}

// The counterpart of the rocket's test: the warning appears here too, but leaving after a move
// keeps the progress at 1.
TEST_F(RacingInGameTest, LeavingALevelKeepsTheBoatInPlace) {
    const RacingStageHandler& boat = Race("BoatRace");
    ASSERT_TRUE(game->RunUntil([this] { return IsTurn(); }, 10));
    Move();
    ASSERT_TRUE(game->RunUntil([this] { return IsTurn(); }, 10));
    TryToLeave();
    EXPECT_TRUE(IsWarned());
    game->Tap("cancelButton");
    game->Run(1);
    EXPECT_EQ(boat.Progress(), 1);
}

}  // namespace
}  // namespace Racing
