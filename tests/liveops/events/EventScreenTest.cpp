/*
 * Checks how an event's lobby takes the place of the main menu, how the back key leaves it, and
 * what the menu does if the lobby cannot load. Open builds the lobby, an introduction that opens
 * it and a later menu task, then runs the menu. It leaves the outcome in setUpTimes, nextTimes and
 * isShown, which the tests read together with the stage and the store.
 */
#include <gmock/gmock.h>

#include "liveops/events/common/EventScreen.h"
#include "liveops/events/common/Intro.h"
#include "tests/liveops/events/SeasonPassStage.h"
#include "tests/support/ExpectedErrors.h"

namespace {

struct State_TestLobby : GameState {
    // Back only counts and does not close the state, so one lobby can take several presses in a
    // test.
    void Back() override { ++timesLeft; }
    int timesLeft = 0;
};

// A lobby that introduces itself in the main menu, before another task of the menu.
struct EventScreenTest : testing::Test {
    EventScreenTest() { Types::All().Add<State_TestLobby, GameState>("State_TestLobby"); }

    void Open(std::string look) {
        EventScreen<State_TestLobby> lobby(std::move(look), {stage.place, [this](State_TestLobby&) { ++setUpTimes; }});
        const Intro intro(1, Often::Once("Lobby"), {lobby, &EventScreen<State_TestLobby>::Open});
        const MenuTask next(2, {stage.place, [] { return true; }}, {stage.place, [this](const MenuTurn& turn) {
                                                                        turn.GoOn();
                                                                        ++nextTimes;
                                                                    }});
        stage.OpenMainMenu();
        stage.Run(3);
        // The lobby, the introduction and the task end with this method, so the answer must be
        // kept while the lobby still exists.
        isShown = bool(lobby.Shown());
    }

    MemoryStore store;
    SeasonPassStage stage{store};
    int setUpTimes = 0, nextTimes = 0;
    bool isShown = false;
};

TEST_F(EventScreenTest, ReplacesAllOpenPopups) {
    Open("../tests/liveops/assets/State_TestLobby");
    EXPECT_TRUE(isShown);
    EXPECT_EQ(setUpTimes, 1);
    EXPECT_FALSE(stage.manager->CurrentPopup());
    EXPECT_EQ(nextTimes, 0);
    EXPECT_EQ(store.GetInt("Lobby"), 1);
}

TEST_F(EventScreenTest, BackKeyLeavesTheLobby) {
    Open("../tests/liveops/assets/State_TestLobby");
    const Ptr<State_TestLobby> lobby = As<State_TestLobby>(stage.manager->CurrentState());
    ASSERT_TRUE(lobby);
    const auto pressBack = [this] {
        // The key goes down for one step and is then released, so each call is a press of its own.
        // The run afterwards gives a popup time to close before the test looks.
        Input::PressKey(Key::Back);
        stage.Step();
        Input::ReleaseKey(Key::Back);
        stage.Run(1);
    };
    const Ptr<GameState> info =
        stage.manager->OpenPopup<Popup_TestMainMenu>(*Template::Find("../tests/liveops/assets/Popup_TestMainMenu"));
    ASSERT_TRUE(info);
    pressBack();
    EXPECT_FALSE(stage.manager->CurrentPopup());
    EXPECT_EQ(lobby->timesLeft, 0) << "back key first closes the popup above the lobby";
    DarkInTransitionEffect().StartTransitionEffect({}, {});
    pressBack();
    EXPECT_EQ(lobby->timesLeft, 0) << "back key is ignored while a transition hides the lobby";
    stage.Run(1);
    pressBack();
    EXPECT_EQ(lobby->timesLeft, 1);
}

TEST_F(EventScreenTest, MenuStaysOpenIfTheLobbyCannotLoad) {
    ExpectError("has no State_TestLobby at its root");
    for (const char* look : {"nowhere/State_TestLobby", "liveops/seasonpass/Popup_SeasonPassIntro"}) {
        Open(look);
        EXPECT_FALSE(isShown);
        EXPECT_TRUE(As<Popup_TestMainMenu>(stage.manager->CurrentPopup())) << look;
        // The count is set back to 0 here, so the second path has to bring it to 1 again.
        EXPECT_EQ(std::exchange(nextTimes, 0), 1) << "next task of the menu runs if the lobby cannot load";
        EXPECT_EQ(store.GetInt("Lobby"), 0);
    }
}

}  // namespace
