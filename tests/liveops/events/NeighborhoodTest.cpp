/*
 * Drives the neighborhood challenge through the menu: the server's answer starts the event, then
 * named buttons are tapped and the open popup or the recorded callbacks are checked. The intro has
 * two ways out, and both end in the same list, so a test can tell the lobby from the next menu
 * task. What must outlast a menu visit, such as the mark that the intro was shown, is kept in the
 * store that the test passes in.
 */
#include <gmock/gmock.h>

#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "liveops/events/neighborhood/NeighborhoodEventController.h"
#include "liveops/events/neighborhood/Popup_NeighborhoodIntro.h"
#include "social/NeighborhoodChallengeManager.h"
#include "tests/support/liveops/LiveOpsStage.h"
#include "ui/menu/NeighborhoodChallengeEntrance.h"

namespace {

using namespace Neighborhood;
using enum EventLifeTimeStage;
using testing::ElementsAre;
using testing::IsEmpty;

const std::string Contest = R"({
    "id": "4", "eventRepetitionUuId": "r1", "startTime": 1742400000, "endTime": 1743000000, "minLevelRequired": 5,
    "clientEventType": "Zoror3.LiveOps.Neighborhood.Data.NeighborhoodEventMetaData",
    "eventRootType": "Zoror3.LiveOps.Neighborhood.Game.NeighborhoodEventRoot",
    "presentationConfig": {"introPopupDescriptionText": {"localizedStrings": [
        {"languageCode": "en", "value": "Play your favourite levels again, and win a prize this week!"},
        {"languageCode": "fa", "value": "مرحله‌های محبوبت را دوباره بازی کن و این هفته جایزه ببر!"}]}}})";

struct NeighborhoodStage : LiveOpsStage {
    explicit NeighborhoodStage(KeyValueStore& owned, const std::string& contest = Contest, Show show = Show::Nothing)
        : LiveOpsStage(owned, show) {
        ServiceLocator::Register(challenge);
        challenge.SetLobbyEntering({challenge, [this] { happened.emplace_back("lobby"); }});
        (*player)->profiler.SetLastUnlockedLevel(20);
        // Level 20, set just before, is above the 5 that the contest asks for, so the level does
        // not keep the event from starting.
        Answer(Activated, contest);
    }
    template <class Popup>
    bool IsOpen() {
        return bool(manager->GetPopup<Popup>());
    }

    // Stands before the two members whose callbacks write to it, so it is built before them and
    // destroyed after them.
    std::vector<std::string> happened;
    NeighborhoodChallengeManager challenge{{}, {}};
    // Its priority is one past the intro's and its condition holds at any time, so it shows
    // whether the intro let the menu go on.
    MenuTask next{MainMenuTasksPriorities::NeighborhoodIntro + 1,
                  {challenge, [] { return true; }},
                  {challenge, [this](const MenuTurn&) { happened.emplace_back("next task"); }}};
};

TEST(NeighborhoodTest, IntroOpensTheLobbyOrLetsTheMenuContinue) {
    // A fresh store for both ways out, or the mark left by the first pass would hide the intro in
    // the second.
    for (const bool plays : {true, false}) {
        MemoryStore store;
        NeighborhoodStage stage(store);
        stage.challenge.Unlock();
        stage.OpenMainMenu();
        EXPECT_THAT(stage.happened, IsEmpty());
        stage.Tap(plays ? "playButton" : "closeButton");
        EXPECT_FALSE(stage.IsOpen<Popup_NeighborhoodIntro>());
        EXPECT_THAT(stage.happened, ElementsAre(plays ? "lobby" : "next task"));
        stage.OpenMainMenu();
        EXPECT_FALSE(stage.IsOpen<Popup_NeighborhoodIntro>()) << "intro is shown only once";
    }
}

TEST(NeighborhoodTest, SaysThatTheChallengeIsNotAvailableWhileItIsLocked) {
    MemoryStore store;
    // The key is built from the contest's id 4 and repetition r1. With the intro marked as shown,
    // the way in is the menu button.
    store.SetInt("Neighborhood_4_r1_IsIntroShown", 1);
    NeighborhoodStage stage(store);
    stage.OpenMainMenu();
    stage.Tap("neighborhoodButton");
    stage.Run(0.5f);
    stage.Tap("playButton");
    EXPECT_TRUE(stage.IsOpen<Popup_NeighborhoodChallengeNotAvailable>());
}

TEST(NeighborhoodTest, DevOptionsShowTheIntroAgain) {
    MemoryStore store;
    store.SetInt("Neighborhood_4_r1_IsIntroShown", 1);
    NeighborhoodStage stage(store);
    DevOptions::Run("Neighborhood", "Force Showing Intro");  // there is nothing to show yet
    stage.OpenMainMenu();
    DevOptions::Run("Neighborhood", "Force Showing Intro");
    stage.Run(0.5f);
    EXPECT_TRUE(stage.IsOpen<Popup_NeighborhoodIntro>());
    DevOptions::Run("Neighborhood", "Clear Data");
    stage.OpenMainMenu();
    EXPECT_TRUE(stage.IsOpen<Popup_NeighborhoodIntro>());
}

TEST(NeighborhoodPictures, SavesPictures) {
    MemoryStore store;
    NeighborhoodStage stage(store, Contest, Stage::Show::Pictures);
    for (const char* language : {"en", "fa"}) {
        stage.localization.SetCurrentLanguageCode(language);
        stage.OpenMainMenu();
        // The intro opens by itself only once per store, so the second language has to come in
        // through the button.
        if (!stage.IsOpen<Popup_NeighborhoodIntro>()) stage.Tap("neighborhoodButton");
        stage.Run(0.5f);
        stage.SavePicture(std::string("neighborhood-") + language);
    }
}

}  // namespace
