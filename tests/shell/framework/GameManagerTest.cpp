/*
 * Opens and closes small test popups and screens through the stage's GameManager and checks what
 * remains: which popup is open, where the dark background lies, and which notices were sent. The
 * fixture registers the test classes and points the manager at the test assets, and Notices turns
 * the manager's events into lines of text. Fades and taps depend on time, so a test must step or
 * run the stage between an action and its check, and the lengths of these runs matter.
 */
#include <gmock/gmock.h>

#include "kit/Json.h"
#include "kit/ValueType.h"
#include "runtime/interface/Control.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/PopupBackgroundPanel.h"
#include "shell/framework/PopupQueue.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/shell/ScreenStage.h"

using testing::ElementsAre;

namespace {

class TestPopup : public GameState {};
// Derives from TestPopup so that a search by kind and a search by exact class give different
// results.
class TestSpecialPopup : public TestPopup {};
class TestFirmPopup : public GameState {};
class TestStubbornPopup : public GameState {
  public:
    // Counts the back key instead of closing, so the popup stays open and the test can read how
    // often it was told.
    void Back() override { ++backs; }
    int backs = 0;
};
class TestCanvasPopup : public GameState {};
class TestScreen : public GameState {};

// Records the manager's notices.
struct Notices : Living {
    // The listeners are bound to this object, which is why Notices is a Living. A line is the
    // event and the node's name, such as "open TestPopup", and a null top popup reads "back to
    // nothing".
    explicit Notices(GameManager& manager) {
        manager.OnOpenState.Add({*this, [this](GameState& state) { Add("open", &state); }});
        manager.OnCloseState.Add({*this, [this](GameState& state) { Add("close", &state); }});
        manager.OnBackButton.Add({*this, [this](Ptr<GameState> top) { Add("back to", top.Get()); }});
    }
    void Add(std::string_view what, const GameState* state) {
        lines.push_back(std::string(what) + " " + (state ? state->GetNode().Name() : "nothing"));
    }
    // Empties the list as it returns it, so a check sees just what has happened since the previous
    // one.
    std::vector<std::string> Take() { return std::exchange(lines, {}); }
    std::vector<std::string> lines;
};

struct GameManagerTest : testing::Test {
    GameManagerTest() {
        Types& types = Types::All();
        types.Add<TestPopup, GameState>("Test.TestPopup");
        types.Add<TestSpecialPopup, TestPopup>("Test.TestSpecialPopup");
        types.Add<TestFirmPopup, GameState>("Test.TestFirmPopup");
        types.Add<TestStubbornPopup, GameState>("Test.TestStubbornPopup");
        types.Add<TestCanvasPopup, GameState>("Test.TestCanvasPopup");
        types.Add<TestScreen, GameState>("Test.TestScreen");
        // Lets the manager find the templates of the test classes when a popup or screen is opened
        // by its type alone.
        FromJson(R"({"moldePath": "../tests/shell/framework/assets/"})", *stage.manager);
    }
    // Press and release each get a frame of their own, so two calls in a row count as two separate
    // presses.
    void PressBack() {
        Input::PressKey(Key::Back);
        stage.Step();
        Input::ReleaseKey(Key::Back);
        stage.Step();
    }
    void TapBesidePopup() {
        stage.Run(0.5f);  // long enough to have seen the popup
        Input::Press(0, {10, 10});
        stage.Step();
        Input::Release(0, {10, 10});
        stage.Step();
    }
    Node& Panel() { return stage.manager->BackgroundPanel()->GetNode(); }
    // Counts the node itself and everything below it, so a node with two childless children gives
    // 3.
    static int CountNodes(const Node& node) {
        int count = 1;
        for (const Node& child : node.Children()) count += CountNodes(child);
        return count;
    }

    // The stage comes first because manager refers into it and notices listens to that manager.
    // Members are destroyed in reverse order, so notices goes before the stage.
    ScreenStage stage;
    GameManager& manager = *stage.manager;
    Notices notices{manager};
};

}  // namespace

TEST_F(GameManagerTest, ClosedPopupsLeaveNothingBehind) {
    const int before = CountNodes(Scenes::Root());
    for (int round = 0; round < 10; ++round) {
        for (int i = 0; i < 5; ++i) {
            ASSERT_TRUE(manager.OpenPopup<TestPopup>());
            ASSERT_TRUE(manager.OpenPopup<TestFirmPopup>());
            // Waits 0, 1, 2, 0 and 1 frames, so popups open both within one frame and some frames
            // apart.
            stage.Step(i % 3);
        }
        manager.ClosePopup(*manager.GetAllPopup<TestPopup>()[2]);  // one from the middle
        PressBack();
        // Ten popups were opened; one from the middle and one by the back key are gone, which
        // leaves 8. Closing with false takes just one more and returns the 7 that remain, while
        // true closes them all and returns 0.
        EXPECT_EQ(manager.ClosePopup(false), 7);
        EXPECT_EQ(manager.ClosePopup(true), 0);
        stage.Step();
    }
    stage.Run(0.2f);  // until the dark background has faded
    EXPECT_EQ(CountNodes(Scenes::Root()), before);
    EXPECT_TRUE(manager.IsEmpty());
    EXPECT_FALSE(Panel().IsActive());
    // One round sends 10 open notices, 10 close notices and one for the back key, and 10 rounds of
    // 21 make 210.
    EXPECT_EQ(notices.Take().size(), 210);
}

TEST_F(GameManagerTest, TheScreenStaysDarkBetweenTwoPopups) {
    // Multiplies the light that passes through each background panel, so the result holds for one
    // panel or several on top of each other. Two panels with an alpha of 0.5 let 0.25 through and
    // give a darkness of 0.75; no panel gives 0.
    const auto darkness = [] {
        float light = 1;
        for (const Ref<PopupBackgroundPanel>& panel : Scenes::Root().FindAll<PopupBackgroundPanel>())
            light *= 1 - panel->GetNode().Get<CanvasGroup>()->Alpha();
        return 1 - light;
    };
    manager.OpenPopup<TestPopup>();
    EXPECT_EQ(darkness(), 0) << "dark background starts transparent";
    stage.Run(0.2f);
    EXPECT_EQ(darkness(), 1);
    manager.ClosePopup(true);
    // A single step leaves the old background in the middle of its fade, and the next popup must
    // take over from there without a flash of light.
    stage.Step();
    EXPECT_GT(darkness(), 0.7f);
    manager.OpenPopup<TestPopup>();
    stage.Step();
    EXPECT_GT(darkness(), 0.7f) << "screen stays dark when the next popup opens";
    manager.ClosePopup(true);
    stage.Run(0.2f);
    EXPECT_EQ(darkness(), 0);
}

TEST_F(GameManagerTest, TheBackKeyGoesToTheTopPopupOnly) {
    const Ref<TestScreen> screen = manager.GoToState<TestScreen>().Get();
    // With no popup open the key neither closes the screen nor sends a notice, as the list checked
    // below has no "back to" line before the popups.
    PressBack();
    EXPECT_TRUE(screen);
    manager.OpenPopup<TestPopup>();
    manager.OpenPopup<TestFirmPopup>();
    EXPECT_THAT(notices.Take(), ElementsAre("open TestScreen", "open TestPopup", "open TestFirmPopup"));
    PressBack();
    EXPECT_THAT(notices.Take(), ElementsAre("close TestFirmPopup", "back to TestPopup"));
    PressBack();
    EXPECT_THAT(notices.Take(), ElementsAre("close TestPopup", "back to TestScreen"));

    const Ref<TestStubbornPopup> stubborn = manager.OpenPopup<TestStubbornPopup>().Get();
    PressBack();
    ASSERT_TRUE(stubborn);
    EXPECT_EQ(stubborn->backs, 1);
    Input::WantText(true);  // the player is writing a text
    stage.Step();
    Input::PressKey(Key::Back);
    // Writing ends before the frame in which the key is handled, yet the press must still belong
    // to the text and not reach the popup.
    Input::WantText(false);
    stage.Step();
    EXPECT_EQ(stubborn->backs, 1);
}

TEST_F(GameManagerTest, TheBackgroundLiesBehindTheTopmostPopupThatWantsIt) {
    GameState& first = *manager.OpenPopup<TestPopup>();
    EXPECT_EQ(Panel().Parent(), Ptr(first.GetNode()));
    // Index 0 makes the panel the first child of the popup's node, so it is drawn behind the
    // popup's other children.
    EXPECT_EQ(Panel().Index(), 0);
    GameState& plain = *manager.OpenPopup<TestStubbornPopup>();  // wants no background
    EXPECT_EQ(Panel().Parent(), Ptr(first.GetNode()));
    GameState& firm = *manager.OpenPopup<TestFirmPopup>();
    EXPECT_EQ(Panel().Parent(), Ptr(firm.GetNode()));

    TapBesidePopup();
    EXPECT_TRUE(manager.HasPopup(firm));  // this popup does not close on a tap beside it
    firm.Close();
    plain.Close();
    // The panel moves back to the popup below that wants it, once those above are closed.
    EXPECT_EQ(Panel().Parent(), Ptr(first.GetNode()));
    TapBesidePopup();
    EXPECT_TRUE(manager.IsEmpty());
    EXPECT_FALSE(Panel().IsActive());
}

// A player who taps a button twice does not mean to close what it has opened.
TEST_F(GameManagerTest, SecondTapDoesNotCloseANewPopup) {
    // Unlike TapBesidePopup this does not wait first, since the time before the tap is what the
    // test is about.
    const auto tap = [this] {
        Input::Press(0, {10, 10});
        stage.Step();
        Input::Release(0, {10, 10});
        stage.Step();
    };
    manager.OpenPopup<TestPopup>();
    manager.OpenPopup<TestPopup>();
    stage.Run(0.3f);
    tap();
    EXPECT_EQ(manager.GetAllPopup<TestPopup>().size(), 2u);
    stage.Run(0.7f);
    tap();
    // Both popups are equally old, but the lower one has just come to the top when this second tap
    // arrives, so it stays open and one popup remains.
    tap();
    EXPECT_EQ(manager.GetAllPopup<TestPopup>().size(), 1u);
}

// It may open under the finger of a player who taps on the board, and sell him something.
TEST_F(GameManagerTest, TapReachesANewPopupAtOnceOnlyIfThePlayerHasAskedForIt) {
    int clicks = 0;
    // Makes the popup's panel a button that counts its clicks. The popup's class ignores taps
    // beside it, so a tap that is not accepted leaves it open.
    const auto open = [&]() -> Button& {
        Button& button = manager.OpenPopup<TestFirmPopup>()->GetNode().FindNode("panel")->AddScript<Button>();
        button.Clicked.Add({button, [&clicks] { ++clicks; }});
        return button;
    };
    const auto clicksOf = [&](float x) {
        // A drag over no distance is a tap. The counter is reset on reading, so each call returns
        // its own clicks alone.
        stage.Drag({x, 315}, {}, 1);
        return std::exchange(clicks, 0);
    };
    open();
    stage.Run(0.2f);
    // After 0.2 s the tap is still ignored; after another 0.2 s the same tap counts.
    EXPECT_EQ(clicksOf(560), 0);
    stage.Run(0.2f);
    EXPECT_EQ(clicksOf(560), 1);

    Ref<Button> opened;
    // The back key closes the popup that is open, and this listener opens a new one in answer.
    // That popup was asked for by the player, so it must take a tap without the wait.
    manager.OnBackButton.Add({manager, [&](Ptr<GameState>) { opened = open(); }});
    PressBack();
    Ref<GameState> waiting;
    opened->Clicked.Add({*opened, [&] { waiting = *manager.OpenPopup<TestFirmPopup>(); }});
    EXPECT_EQ(clicksOf(480), 1) << "back key has opened it";
    stage.Run(0.2f);
    waiting->Close();
    // Opened straight after the popup that the tap had brought up was closed, so it still counts
    // as an answer to that tap.
    open();
    EXPECT_EQ(clicksOf(640), 1) << "tap has opened a popup that asked to wait for this one";
}

TEST_F(GameManagerTest, APopupWithACanvasOfItsOwnLiesAboveTheOthers) {
    manager.OpenPopup<TestCanvasPopup>();
    GameState& second = *manager.OpenPopup<TestCanvasPopup>();
    stage.Step();
    const Canvas& canvas = *second.GetNode().Get<Canvas>();
    EXPECT_EQ(canvas.SortingOrder(), 2);
    EXPECT_TRUE(canvas.IsTop());
    EXPECT_EQ(Panel().Size(), manager.GetCanvas().GetNode().Size());
    TapBesidePopup();
    TapBesidePopup();
    EXPECT_TRUE(manager.IsEmpty());
}

TEST_F(GameManagerTest, ListenerCanCloseAPopupAsItOpens) {
    Living owner;
    manager.OnOpenState.Add({owner, [](GameState& state) { state.Close(); }});
    manager.OpenPopup<TestPopup>();
    stage.Step();
    EXPECT_TRUE(manager.IsEmpty());
    // The panel becomes a child of the popup it lies behind, so it must have left that node before
    // the popup is destroyed. Otherwise it would be gone for later popups.
    EXPECT_TRUE(manager.BackgroundPanel());
}

TEST_F(GameManagerTest, FindsPopupsByKindAndByExactClass) {
    TestPopup& older = *manager.OpenPopup<TestPopup>();
    TestPopup& newer = *manager.OpenPopup<TestPopup>(TypeOf<TestSpecialPopup>());
    // GetPopup accepts derived classes and finds the newer popup, while TryGetPopup wants exactly
    // TestPopup and so skips the newer one and returns the older.
    EXPECT_EQ(manager.GetPopup<TestPopup>(), Ptr(newer));
    EXPECT_EQ(manager.TryGetPopup<TestPopup>(), Ptr(older));
    EXPECT_EQ(manager.GetAllPopup<TestPopup>().size(), 2);
    EXPECT_FALSE(manager.GetPopup<TestFirmPopup>());
}

TEST_F(GameManagerTest, ScreensReplaceEachOtherBelowThePopups) {
    const Ref<GameState> first = manager.GoToState<TestScreen>().Get();
    int closed = 0;
    Living owner;
    first->OnCloseEvent.Add({owner, [&closed] { ++closed; }});
    manager.OpenPopup<TestPopup>();
    // The screen has no template, so both errors are expected, and the failed change must leave
    // the current screen in place.
    ExpectError("There is no template");
    ExpectError("GameManager could not find TestSpecialPopup");
    EXPECT_FALSE(manager.GoToStateByPath<TestSpecialPopup>("Missing"));
    EXPECT_EQ(manager.CurrentState(), Ptr(first.Get()));
    const Ref<GameState> second = manager.GoToState<TestScreen>().Get();
    // The Ref becomes empty when its screen is destroyed, and the close event has then been sent
    // exactly once.
    EXPECT_FALSE(first);
    EXPECT_EQ(closed, 1);
    EXPECT_EQ(manager.CurrentState(), Ptr(second.Get()));
    ASSERT_TRUE(manager.GetPopup<TestPopup>());
    EXPECT_GT(manager.GetPopup<TestPopup>()->GetNode().Index(), second->GetNode().Index())
        << "popup stays above the new screen";
}

TEST_F(GameManagerTest, ClosingAClosedPopupChangesNothing) {
    GameState& popup = *manager.OpenPopup<TestPopup>();
    manager.OpenPopup<TestFirmPopup>();
    popup.Close();
    // The second close must report an error and must not take TestFirmPopup, which is now on top,
    // in its place.
    ExpectError("Wrongly closing TestPopup (TestPopup) popup in none with popups TestFirmPopup (TestFirmPopup)");
    popup.Close();
    EXPECT_EQ(manager.GetAllPopup<GameState>().size(), 1);
}

TEST_F(GameManagerTest, QueuedCallsWaitUntilNoPopupIsOpen) {
    std::string calls;
    Living owner;
    stage.Root().AddScript<PopupQueue>();
    PopupQueue::Add(0, {owner, [&calls] { calls += 'a'; }});
    // The third call is added with 0 but still runs after this one: the queue keeps the order of
    // adding.
    PopupQueue::Add(1, {owner, [&calls] { calls += 'b'; }});
    PopupQueue::Add(0, {owner, [&calls] { calls += 'c'; }});
    manager.OpenPopup<TestPopup>();
    stage.Run(2);
    EXPECT_EQ(calls, "");
    manager.ClosePopup(true);
    stage.Run(0.6f);
    EXPECT_EQ(calls, "a");
    manager.OpenPopup<TestPopup>();  // the time that has passed still counts after this popup
    stage.Run(2);
    manager.ClosePopup(true);
    stage.Run(0.3f);
    // Without a popup 0.6 + 0.3 = 0.9 s have passed, less than the 1 given for b. The next 0.3 s
    // make 1.2, and b and c follow. Time under an open popup does not count, or b would already be
    // here.
    EXPECT_EQ(calls, "a");
    stage.Run(0.3f);
    EXPECT_EQ(calls, "abc");
}
