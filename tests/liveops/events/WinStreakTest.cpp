/*
 * Runs win streak events from the server's answer to the popup that the player sees. A stage is
 * given an event as JSON, opening the main menu lets it start or finish, and the tests then
 * question the controller, the popup and what the server heard. Progress and seen intros live in a
 * MemoryStore that outlives the stage, so a second stage on the same store acts as a restart.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "liveops/events/winstreak/WinStreakEventController.h"
#include "liveops/events/winstreak/WinStreakPopup.h"
#include "liveops/events/winstreak/WinStreakTilePlacerPresentationHandlerImp.h"
#include "runtime/templates/Template.h"
#include "tests/liveops/events/SeasonPassStage.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/liveops/LiveOpsStage.h"

namespace {

using namespace WinStreak;
using enum EventLifeTimeStage;
using testing::ElementsAre;
using testing::IsEmpty;

std::string StreakOf(std::string_view factory, std::string_view repetition = "r1") {
    // Doubled braces come out as single ones. The repetition fills the first gap and the factory
    // the last, the reverse of the parameter order. Id 9 and repetition r1 together give the event
    // id 9_r1, which also appears in the stored keys.
    return fmt::format(R"({{"id": "9", "eventRepetitionUuId": "{}", "startTime": 1742400000, "endTime": 1743000000,
        "configVersion": 1, "clientEventType": "Zoror3.LiveOps.WinStreak.Data.WinStreakEventMetaData",
        "eventRootType": "Zoror3.LiveOps.WinStreak.Game.WinStreakEventRoot", "winStreakFactoryType": "{}"}})",
                       repetition, factory);
}

struct WinStreakStage : LiveOpsStage {
    // The default names the look with a namespace and an assembly, while other tests pass the bare
    // class name. Both forms must lead to the same look.
    explicit WinStreakStage(KeyValueStore& owned, std::string_view factory = "Any.Space.MagicHatFactory, Zoror3",
                            Show show = Show::Nothing)
        : LiveOpsStage(owned, show) {
        // The answer has to be in place before the main menu opens, because that is when the event
        // is picked up.
        Answer(Activated, StreakOf(factory));
        OpenMainMenu();
    }
    Ptr<WinStreakEventController> Streak() { return Running<WinStreakEventController>(); }
    bool IsExplained() { return bool(manager->GetPopup<WinStreakPopup>()); }
    std::vector<int> ShownSteps() {  // the steps whose pieces are visible
        std::vector<int> needed;
        // The popup must be open here, as the pointer is used unchecked. The result holds
        // positions in the order of FindAll, counted from 0.
        const auto presenters = manager->GetPopup<WinStreakPopup>()->GetNode().FindAll<WinStreakPopupStepPresenter>();
        for (std::size_t i = 0; i < presenters.size(); ++i)
            if (presenters[i]->GetNode().FindNode("tilesContainer")->IsActiveInTree()) needed.push_back(int(i));
        return needed;
    }
};

TEST(WinStreakTest, IntroOfEachLookIsShownOnce) {
    MemoryStore store;
    {
        WinStreakStage stage(store);
        EXPECT_TRUE(stage.IsExplained());
        stage.Tap("closeButton");
        stage.OpenMainMenu();
        EXPECT_FALSE(stage.IsExplained());
        // The finished event is claimed when the menu opens again. The next repetition has a new
        // id but the same look, so its intro stays away.
        stage.Answer(Finished, StreakOf("MagicHatFactory"));
        stage.OpenMainMenu();
        EXPECT_THAT(stage.server.heard, ElementsAre("claimed 9_r1"));
        stage.Answer(Activated, StreakOf("MagicHatFactory", "r2"));
        stage.OpenMainMenu();
        EXPECT_EQ(stage.Streak()->Data().GetId(), "9_r2");
        EXPECT_FALSE(stage.IsExplained()) << "intro of the hat is not repeated in its next event";
    }
    // The flag is stored under the look and not under the event id, which is why the hound still
    // gets its intro from this same store.
    EXPECT_EQ(store.GetInt("Win_Streak_Magic_Hat_Is_Win_Streak_Intro_Shown"), 1);
    WinStreakStage hound(store, "TreasureHoundFactory");
    EXPECT_TRUE(hound.IsExplained());
}

TEST(WinStreakTest, NothingIsAtStakeAfterTheEnd) {
    MemoryStore store;
    // The wins are stored before the stage exists, so the event starts with them.
    store.SetInt("Win_Streak_9_r1_Wins_Count", 9);
    SeasonPassStage stage(store, Stage::Show::Nothing);
    stage.Answer(Activated, StreakOf("MagicHatFactory"));
    stage.OpenMainMenu();
    stage.Events().Propagate(LevelStartResourceConsumingEvent());
    EXPECT_GT(Running<WinStreakEventController>()->StepsAtStake(), 0);
    stage.clock.Pass(std::chrono::days(30));
    EXPECT_EQ(Running<WinStreakEventController>()->StepsAtStake(), 0);
}

TEST(IntroTest, DisabledIntrosComeBackAfterARestart) {
    MemoryStore store;
    // The first pass disables the intros and sees none. The second builds a new stage on the same
    // store without disabling them and must see one, so neither the switch nor a mark that the
    // intro was shown may survive the first pass.
    for (const bool areDisabled : {true, false}) {
        LiveOpsStage stage(store);
        if (areDisabled) Intro::DisableAll();
        stage.Answer(Activated, StreakOf("MagicHatFactory"));
        stage.OpenMainMenu();
        EXPECT_NE(bool(stage.manager->GetPopup<WinStreakPopup>()), areDisabled);
    }
}

TEST(WinStreakTest, CurrentStepIsTheHighestReachedOne) {
    // Step -1 means that no step is reached yet. Two wins still leave step 0 current, three reach
    // step 1, and 90 stay at step 2, the last. The current step keeps its pieces and only those
    // below it lose them, so step 1 shows {1, 2}.
    const struct {
        int wins, step;
        std::vector<int> shown;  // the hound empties the chests that it has passed
    } cases[] = {{0, -1, {0, 1, 2}}, {1, 0, {0, 1, 2}}, {2, 0, {0, 1, 2}}, {3, 1, {1, 2}}, {5, 2, {2}}, {90, 2, {2}}};
    MemoryStore store;
    WinStreakStage stage(store, "TreasureHoundFactory", Stage::Show::Pictures);
    for (const auto& [wins, step, shown] : cases) {
        DevOptions::Run("Win_Streak", "Set Win Streak Wins Count", {std::to_string(wins)});
        EXPECT_EQ(stage.Streak()->CurrentStepIndex(), step) << wins;
        // The popup is closed and opened anew for each count, so that the visible steps are read
        // from one opened after the change.
        stage.manager->ClosePopup(true);
        stage.Streak()->OpenWinStreakPopup();
        stage.Run(0.1f);
        EXPECT_EQ(stage.ShownSteps(), shown) << wins;
    }
    DevOptions::Run("Win_Streak", "Set Win Streak Wins Count", {"3"});
    stage.SavePictures("win-streak-hound", [&stage] { stage.Streak()->OpenWinStreakPopup(); });
}

TEST(WinStreakTest, SkipsUnknownPiecesAndHidesMissingSteps) {
    MemoryStore store;
    LiveOpsStage stage(store);
    // This text replaces the look's steps and must be set before the event starts. Of its three
    // pieces only the first is usable, and one step is given where three are expected, which makes
    // three errors in all.
    stage.assets.texts["liveops/magichat/Steps"] = R"({"steps": [{"neededWinsCount": 0, "tileTypes": [
        "Zoror3.Game.Gameplay.Tiles.Rainbow", "Zoror3.Game.Gameplay.Tiles.Box", "Nonsense"]}]})";
    ExpectError("no level can begin with a Zoror3.Game.Gameplay.Tiles.Box");
    ExpectError("no level can begin with a Nonsense");
    ExpectError("expect 3 steps however received steps count is 1.");
    stage.Answer(Activated, StreakOf("MagicHatFactory"));
    stage.OpenMainMenu();
    EXPECT_THAT(Running<WinStreakEventController>()->Steps()[0].tileTypes,
                ElementsAre("Zoror3.Game.Gameplay.Tiles.Rainbow"));
    const Node& popup = stage.manager->GetPopup<WinStreakPopup>()->GetNode();
    // Node names count from 1, so step1 belongs to Steps()[0] and step2 has no data to show.
    EXPECT_TRUE(popup.FindNode("step1")->IsActive());
    EXPECT_FALSE(popup.FindNode("step2")->IsActive());
}

TEST(WinStreakTest, EventWithAnUnknownLookIsNotStarted) {
    MemoryStore store;
    // The error is announced first because the stage's constructor already opens the menu and
    // tries to start the event.
    ExpectError("names no known look: Any.Other.Factory");
    WinStreakStage stage(store, "Any.Other.Factory");
    EXPECT_FALSE(stage.Streak());
    EXPECT_THAT(stage.server.heard, IsEmpty());
}

TEST(WinStreakTest, PlayersCanJoinOneLevelBeforeTheMinimum) {
    MemoryStore store;
    LiveOpsStage stage(store);
    WinStreakEventMetaData data;
    data.joinConditions.minLevel = 10;
    // With a minimum of 10, level 8 is refused and level 9 is accepted.
    for (const int level : {8, 9}) {
        (*stage.player)->profiler.SetLastUnlockedLevel(level);
        EXPECT_EQ(data.InternalCanJoin(), level == 9);
    }
}

TEST(WinStreakTest, DevOptionsChangeTheLookWithoutClaimingTheEvent) {
    MemoryStore store;
    WinStreakStage stage(store);
    stage.manager->ClosePopup(true);
    stage.OpenMainMenu();
    // Four wins are stored first, so that the count of 0 after the reset shows they were not
    // carried over.
    store.SetInt("Win_Streak_9_r1_Wins_Count", 4);
    DevOptions::Run("Win_Streak", "Reset Win Streak To TREASURE HOUND");
    stage.Run(0.5f);
    EXPECT_EQ(stage.Streak()->Look().analyticsType, "Treasure-Hound");
    EXPECT_EQ(stage.Streak()->WinsCount(), 0);
    DevOptions::Run("Win_Streak", "Disable WinStreak");
    stage.Run(0.5f);
    EXPECT_FALSE(stage.Streak());
    // An event that finishes normally is heard by the server as claimed; replacing or disabling it
    // here must send nothing.
    EXPECT_THAT(stage.server.heard, IsEmpty());
}

// Otherwise the board would stay locked.
TEST(WinStreakTest, PiecesArePlacedWithoutTheirTemplate) {
    MemoryStore store;
    LiveOpsStage stage(store);
    // The script sits on a bare node, without the nodes a template would bring. Each of the two
    // tiles must still be reported once, and completion once for both together.
    auto& view = stage.Root().AddChild("tilePlacing").AddScript<WinStreakTilePlacerPresentationHandlerImp>();
    int placed = 0, completed = 0;
    const std::vector<TileToPlace> tiles(2);
    view.PlaceAll(tiles, {view, [&placed](const TileToPlace&) { ++placed; }}, {view, [&completed] { ++completed; }});
    stage.Run(0.1f);
    EXPECT_EQ(placed, 2);
    EXPECT_EQ(completed, 1);
}

TEST(WinStreakTest, RewardLossWarningExistsForEachLook) {
    MemoryStore store;
    LiveOpsStage stage(store);
    for (const char* look : {"treasurehound", "magichat", "dogtraining", "squidgame"}) {
        const auto molde = Template::Find(fmt::format("liveops/{}/RewardLoss", look));
        // A missing template ends the test here, before the pointer is used below.
        ASSERT_TRUE(molde) << look;
        EXPECT_TRUE(molde->Make()) << look;
    }
}

}  // namespace
