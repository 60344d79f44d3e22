/*
 * Plays races through the main menu, the level info and their popups, and checks what the player
 * is shown there and how often. MenuStage builds the game with the services that these screens
 * need; its base has already opened the main menu once, so an introduction may be open when a test
 * begins. Most tests then change the race by wins, losses or the clock, open the menu again and
 * look at what comes up by itself. The order matters, because the menu takes notice of such
 * changes when it is opened.
 */
#include <gmock/gmock.h>

#include "liveops/events/racing/Popup_RacingFinishEvent.h"
#include "liveops/events/racing/Popup_RacingLobbyTutorial.h"
#include "liveops/events/racing/Popup_RacingStartNewStage.h"
#include "liveops/events/racing/RacingLevelInfoHooks.h"
#include "liveops/events/racing/State_RacingLobby.h"
#include "runtime/interface/Text.h"
#include "tests/liveops/events/OnlineRace.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/popups/Popup_WaitBox.h"

namespace Racing {
namespace {

using namespace std::chrono_literals;
using enum EventLifeTimeStage;
using enum StageState;

// Persian digits take two bytes in UTF-8 with the same first byte, and the second one counts up
// from that of zero. For the digit two the difference is 2, which gives '2'. Any other character
// that starts with this byte would be converted too, so the function is for texts in which such
// characters are digits. The search goes on behind the digit just written.
std::string InEnglishDigits(std::string text) {
    const std::string_view zero = "۰";
    for (std::size_t at = 0; (at = text.find(zero[0], at)) != std::string::npos; ++at)
        text.replace(at, zero.size(), 1, char('0' + (text[at + 1] - zero[1])));
    return text;
}

// A player who opens the menu and looks at everything that opens there.
struct MenuStage : RacingStage {
    // The base constructor runs first, so the race is loaded and the menu opened before the
    // language is set and the server services exist.
    explicit MenuStage(KeyValueStore& owned, const std::string& race = RaceData, const char* language = "en",
                       Show show = Show::Nothing)
        : RacingStage(owned, race, Activated, show) {
        localization.SetCurrentLanguageCode(language);
        ServiceLocator::Register(web);
        // The settings are registered before the services below are built from them, and
        // serverSettings keeps them alive as long as the stage.
        for (const std::string name : {"URLRepository", "ServerConnectionFactory", "UserCohortCommunicationFactory",
                                       "UserCohortAssignmentManager"}) {
            serverSettings.push_back(Load<AuthoredConfiguration>("configurations/" + name));
            serverSettings.back()->RegisterSelf(configurations);
        }
        lines.emplace();
        // This member hides the one of the same name in RacingStage, which has been filled by
        // then.
        names.emplace();
    }
    // The state is closed, and one more frame run, while the services are still there. The members
    // are destroyed after this body, in reverse order: names, lines, settings, web.
    ~MenuStage() override {
        manager->CloseCurrentState();
        Step();
    }

    template <class Popup>
    bool HasPopup() {
        return bool(manager->GetPopup<Popup>());
    }
    bool IsInLobby() { return bool(As<State_RacingLobby>(manager->CurrentState())); }
    // Turns Persian digits into English ones, so a test can expect the same text in both
    // languages. The node must exist and hold a Text.
    static std::string TextOf(std::string_view name) {
        return InEnglishDigits(Scenes::FindNode(name)->Get<Text>()->GetText());
    }
    bool IsSeen(std::string_view name) {
        const Ptr<Node> node = Scenes::FindNode(name);
        return node && node->IsActiveInTree();
    }
    // An open popup is closed first, so the level info is not opened on top of an introduction.
    void OpenLevelInfo() {
        manager->ClosePopup(true);
        manager->OpenPopup<Popup_LevelInfo>(BoardConfig(), 0, Delegate<>(), Delegate<>());
        Run(0.5f);
    }

    // The language becomes part of the name; otherwise the pictures of a test that runs in two
    // languages would replace each other.
    void SavePicture(const std::string& name) {
        RacingStage::SavePicture(fmt::format("race-{}-{}", name, localization.CurrentLanguageCode()));
    }
    DeviceService<Web> web;
    std::vector<std::unique_ptr<AuthoredConfiguration>> serverSettings;
    std::optional<ServerServices> lines;  // without a server behind them
    std::optional<Provided<UserProfileNameManager>> names;
};

// Plays a race from the introduction to the end, using only what the menu shows and the player can tap.
TEST(RacingMenuTest, RaceCanBePlayedFromTheMenu) {
    for (const auto& [kind, language] :
         {std::pair("BoatRace", "en"), std::pair("KartingRace", "fa"), std::pair("SpaceMission", "en")}) {
        MemoryStore store;
        MenuStage stage(store, RaceOf(kind), language, Stage::Show::Pictures);
        // The kind is a plain character pointer here. Comparing it with a std::string compares the
        // letters, while == on two pointers would compare addresses.
        const auto win = [&](int steps) {
            for (; steps > 0; --steps) kind == std::string("KartingRace") ? stage.Earn(1) : stage.Win();
        };
        const auto save = [&](const char* name) { stage.SavePicture(fmt::format("{}-{}", kind, name)); };
        // Does nothing unless the race has asked for its lobby, which a won space mission does and
        // the other two kinds do not. The menu must be opened for the request to take effect.
        const auto leaveLobbyAfterWin = [&] {  // the lobby opens by itself
            if (!stage.Race().stored.shouldForceOpenLobby.Get()) return;
            stage.OpenMainMenu();
            stage.Run(2);
            EXPECT_TRUE(stage.IsInLobby());
        };
        ASSERT_TRUE(stage.HasPopup<Popup_RacingStartNewStage>()) << "intro opens by itself";
        stage.OpenMainMenu();
        EXPECT_FALSE(stage.HasPopup<Popup_RacingStartNewStage>()) << "intro opens by itself only once";
        stage.Tap("racingButton");
        // The picture of the jump is taken in its middle; a second later the button must be back
        // at exactly its old size.
        stage.Run(0.2f);
        EXPECT_GT(Scenes::FindNode("racingButton")->Scale().x, 1.1f) << "tapped button jumps";
        stage.Run(1);
        EXPECT_EQ(Scenes::FindNode("racingButton")->Scale().x, 1);
        save("intro");
        stage.Tap("playButton");
        // Covers the whole search for opponents, after which the stage starts without another tap.
        stage.Run(20);
        EXPECT_TRUE(stage.IsInLobby());
        ASSERT_EQ(stage.Stages().State(), StageStarted);

        win(1);
        stage.OpenMainMenu();
        EXPECT_TRUE(stage.IsSeen("reporterObject")) << "button reports that one step is left";
        // The copying opponent also has one step, and in a tie the player is placed first.
        EXPECT_EQ(stage.TextOf("rateText"), "1");
        stage.Run(3);
        save("menu");
        stage.Tap("racingButton");
        stage.Run(3);
        EXPECT_TRUE(stage.IsInLobby());

        const int coins = stage.Coins();
        win(1);
        leaveLobbyAfterWin();
        stage.OpenMainMenu();
        if (kind == std::string("SpaceMission")) {
            stage.Run(2);
            EXPECT_TRUE(stage.IsInLobby()) << "lobby opens by itself after a won space mission";
        } else
            EXPECT_TRUE(stage.IsSeen("claimButtonObject"));
        EXPECT_EQ(stage.Coins(), coins) << "prize is not paid before it is claimed in the lobby";
        // Claims by the task of the menu instead of the button in the lobby. The coins arrive once
        // the menu has been opened and the rewards are taken.
        stage.Race().menu.StartRewardsClaimTask();
        stage.OpenMainMenu();
        stage.TakeRewards();
        EXPECT_EQ(stage.Coins(), coins + 100);
        stage.Run(1);
        ASSERT_TRUE(stage.HasPopup<Popup_RacingStartNewStage>()) << "next stage is offered after the prize";
        if (kind == std::string("SpaceMission"))
            EXPECT_EQ(Scenes::FindNode("banner")->Get<Image>()->SpritePath(), "events/space-mission-stage-2");
        save("next");

        stage.manager->ClosePopup(true);
        // The second stage needs three steps: one here, whose gain the button announces, and two
        // more below.
        stage.Start();
        win(1);
        stage.OpenMainMenu();
        stage.Run(2);
        EXPECT_EQ(stage.TextOf("notificationText"), "+1");
        save("step");
        win(2);
        leaveLobbyAfterWin();
        stage.Race().menu.StartRewardsClaimTask();
        stage.OpenMainMenu();
        stage.TakeRewards();
        stage.Run(1);
        // Boat and karting races end with their last stage, while a space mission offers it again.
        const bool isOver = kind != std::string("SpaceMission");
        EXPECT_EQ(stage.HasPopup<Popup_RacingFinishEvent>(), isOver);
        EXPECT_EQ(stage.HasPopup<Popup_RacingStartNewStage>(), !isOver)
            << "space mission has another stage until its time is over";
        save("end");
        // The end has been shown by now, so opening the menu once more removes the race and its
        // button.
        stage.OpenMainMenu();
        EXPECT_EQ(stage.IsRunning(), !isOver);
        EXPECT_EQ(stage.IsSeen("racingButton"), !isOver);
    }
}

// While the player was away, other events have begun that want to introduce themselves.
TEST(RacingMenuTest, ClaimedPrizeComesBeforeOtherNews) {
    MemoryStore store;
    MenuStage stage(store);
    stage.Start();
    stage.Stages().Debug_Win();
    // This task wants a turn whenever it is asked and ends it at once, as other news would that
    // come up together with the prize. It stands after the stage, so it is destroyed before it.
    const MenuTask news(MainMenuTasksPriorities::DailyRewardTask, {*stage.manager, [] { return true; }},
                        {*stage.manager, [](MenuTurn turn) { turn.End(); }});
    stage.OpenMainMenu();
    const int coins = stage.Coins();
    stage.Tap("racingButton");
    stage.Run(3);
    stage.Tap("claimButton");
    stage.Run(1);
    stage.TakeRewards();
    EXPECT_EQ(stage.Coins(), coins + 100);
}

TEST(RacingMenuTest, LostStageIsShownOnce) {
    MemoryStore store;
    MenuStage stage(store);
    stage.Race().menu.StartRewardsClaimTask();  // the next stage was not offered after the last prize
    // The introduction was already shown when the stage was built, and the loss below needs a
    // stage that is running.
    stage.Start();
    stage.Stages().Debug_Lose();
    stage.OpenMainMenu();
    ASSERT_TRUE(stage.HasPopup<Popup_RacingStartNewStage>());
    EXPECT_THAT(stage.TextOf("description"), testing::HasSubstr("faster"));
    // The second visit finds the loss already told, so the popup stays away, though the stage has
    // not been started again.
    stage.OpenMainMenu();
    EXPECT_FALSE(stage.HasPopup<Popup_RacingStartNewStage>());
    stage.Tap("racingButton");
    stage.Run(3);
    EXPECT_TRUE(stage.IsInLobby());
}

TEST(RacingMenuTest, ButtonReportsOnceNoPopupHidesIt) {
    MemoryStore store;
    MenuStage stage(store);
    stage.Start();
    stage.Win();
    stage.OpenMainMenu();
    // Any popup above the menu will do. Ten seconds are far more than the bubble needs, so a size
    // of 0 shows that it is held back and not just late.
    const Ptr<GameState> news = stage.manager->OpenPopup<Popup_WaitBox>();
    stage.Run(10);
    const Node& bubble = *Scenes::FindNode("reporterBubbleSceneNode");
    EXPECT_EQ(bubble.Scale().x, 0);
    news->Close();
    stage.Run(1);
    EXPECT_EQ(bubble.Scale().x, 1);
    stage.Tap("reporterBubbleSceneNode");
    stage.Run(3);
    EXPECT_TRUE(stage.IsInLobby()) << "bubble lies above its neighbours, so it takes their taps";
}

TEST(RacingMenuTest, EndOfTheRaceIsShownOnlyIfThePlayerRaced) {
    for (const bool hasRaced : {true, false}) {
        MemoryStore store;
        MenuStage stage(store);
        if (hasRaced) stage.Start();
        // The race lasts 600000 seconds, just under seven days, so it is over by a wide margin.
        stage.clock.Pass(std::chrono::days(30));
        stage.OpenMainMenu();
        EXPECT_EQ(stage.HasPopup<Popup_RacingFinishEvent>(), hasRaced);
    }
}

TEST(RacingMenuTest, LevelInfoShowsTheRaceStandings) {
    for (const char* language : {"en", "fa"}) {
        MemoryStore store;
        MenuStage stage(store, RaceData, language, Stage::Show::Pictures);
        // Checks one entry of the level info and leaves the lobby again, so the next entry starts
        // from the same state. The 20 seconds are for the first entry, which has to find opponents
        // before the stage starts.
        const auto leadsToLobby = [&](std::string_view hook) {
            EXPECT_TRUE(stage.IsSeen(hook)) << hook;
            stage.SavePicture(std::string(hook));
            stage.Tap(hook);
            stage.Run(20);
            EXPECT_TRUE(stage.IsInLobby()) << hook;
            stage.manager->CurrentState()->Back();
            stage.Run(2);
        };
        stage.OpenLevelInfo();
        leadsToLobby("RacingLevelInfoStartHook");
        ASSERT_EQ(stage.Stages().State(), StageStarted);
        stage.Win();
        // After an hour the opponent who needs 30 minutes has both steps, the player and his copy
        // have one, and the slow one has none. That gives the rows 2, 1, 1, 0.
        stage.clock.Pass(1h);
        stage.OpenLevelInfo();
        std::vector<std::string> rows;
        int finished = 0;
        for (const Ref<RacingLevelInfoRow>& row : Scenes::Root().FindAll<RacingLevelInfoRow>()) {
            rows.push_back(InEnglishDigits(row->GetNode().FindNode("scoreTextAdapter")->Get<Text>()->GetText()));
            finished += row->GetNode().FindNode("finishedObject")->IsActiveInTree();
            // Persian is read from the right, so the row is mirrored and its place mark lies on
            // the positive side.
            const bool isFromTheRight = row->GetNode().FindNode("rateBackImage")->Position().x > 0;
            EXPECT_EQ(isFromTheRight, language == std::string("fa"));
        }
        EXPECT_THAT(rows, testing::ElementsAre("2", "1", "1", "0")) << "level info has one row for each racer";
        EXPECT_EQ(finished, 1);
        // Positions count from 0. The finished racer's row has 0 and the caption follows at 1.
        EXPECT_EQ(Scenes::FindNode("captionTransform")->Index(), 1u)
            << "caption stands below the one racer who has finished";
        leadsToLobby("body");
        stage.Win();
        stage.OpenLevelInfo();
        // One opponent finished half an hour before, so the player's second win brings him second
        // place, which still has a prize to claim.
        EXPECT_EQ(stage.TextOf("userRateTextAdapter"), "2");
        leadsToLobby("RacingLevelInfoClaimHook");
    }
}

TEST(RacingMenuTest, RaceCannotBeStartedWhileOffline) {
    MemoryStore store;
    OnlineRace race(store);
    RacingStage& stage = *race.stage;
    stage.device.isOnline = false;
    stage.OpenMainMenu();
    stage.Tap("racingButton");
    stage.Run(1);
    ASSERT_TRUE(stage.manager->GetPopup<Popup_RacingStartNewStage>());
    // Both nodes must be in the popup at any time; they are switched on and off, not created and
    // removed.
    const auto isSeen = [](std::string_view name) { return Scenes::FindNode(name)->IsActiveInTree(); };
    EXPECT_TRUE(isSeen("connectionSceneNode"));
    EXPECT_FALSE(isSeen("playButton"));
    stage.device.isOnline = true;
    stage.Run(2);
    EXPECT_FALSE(isSeen("connectionSceneNode"));
    EXPECT_TRUE(isSeen("playButton"));
}

TEST(RacingMenuTest, TutorialShowsAllItsSteps) {
    for (const auto& [kind, language] :
         {std::pair("BoatRace", "en"), std::pair("KartingRace", "en"), std::pair("SpaceMission", "fa")}) {
        MemoryStore store;
        MenuStage stage(store, RaceOf(kind), language, Stage::Show::Pictures);
        // The introduction that opened with the stage is put away, so the pictures show the
        // tutorial alone.
        stage.manager->ClosePopup(true);
        OpenPopupAsync<Popup_RacingLobbyTutorial>(stage.Race().Look("Popup_RacingLobbyTutorial"), {});
        // The steps appear one after the other or together; the test looks when they should have
        // come and expects them to stay visible.
        stage.Run(4);
        for (const char* step : {"step1TextAdapter", "step2TextAdapter", "step3TextAdapter"})
            EXPECT_TRUE(stage.IsSeen(step)) << step;
        stage.SavePicture(std::string(kind) + "-tutorial");
    }
}

}  // namespace
}  // namespace Racing
