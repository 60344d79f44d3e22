/*
 * Checks on a test stage when tutorials open and close, and whether their layout fits the screen.
 * CheckThenShowTutorial takes a delay and refuses a tutorial that is already on its way, while
 * ShowTutorial opens one at once, which the layout tests use. CheckAndHideTutorial closes a given
 * tutorial and tells whether it was open. Whether a tutorial counts as seen is kept in the stage's
 * store, so tests read it there or through the manager.
 */
#include <gtest/gtest.h>

#include "analytics/AnalyticsManager.h"
#include "tests/ui/UiStage.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/popups/Popup_Credits.h"
#include "ui/tutorial/Popup_Tutorial.h"
#include "ui/tutorial/TutorialManager.h"
#include "ui/widgets/NarrowScreenFrame.h"

namespace {

struct TutorialStage : UiStage {
    explicit TutorialStage(Show show = Show::Nothing)
        : UiStage(show), tutorials(Root().AddChild("tutorials").AddScript<TutorialManager>()) {
        // JSON turns the two backslashes into one, so the text holds a backslash and an "n"; the
        // dialogue must show them as a real line break. 901 has no touchCancel, and the tests
        // close it through the manager.
        assets.texts["tutorials/900"] = R"({"dialogueLocalizedString": "One\\nTwo", "touchCancel": true})";
        assets.texts["tutorials/901"] = R"({"dialogueLocalizedString": "Next"})";
    }
    // The callback keeps a view, not a copy, so `what` must outlive it, as string literals do. The
    // notes are joined in the order of the calls, which lets a test check that order too.
    Delegate<> Note(std::string_view what) {
        return {tutorials, [this, what] { notes += what; }};
    }
    Ptr<Popup_Tutorial> Shown() { return manager->GetPopup<Popup_Tutorial>(); }

    TutorialManager& tutorials;
    std::string notes;
};

}  // namespace

TEST(TutorialManagerTest, ShowsEachTutorialOnce) {
    TutorialStage stage;
    EXPECT_TRUE(stage.tutorials.CheckThenShowTutorial(900, 1, stage.Note("hide "), stage.Note("complete ")));
    EXPECT_FALSE(stage.tutorials.CheckThenShowTutorial(900, 1))
        << "tutorial that is about to open does not start again";
    stage.Run(0.9f);
    EXPECT_FALSE(stage.Shown());
    // The tutorial is marked as seen when it opens, not when it is asked for: after 0.9 of 1
    // second the state is still 0, after 1.1 it is 1.
    EXPECT_EQ(stage.store.GetInt("Tutorial_900"), 0);
    stage.Run(0.2f);
    ASSERT_TRUE(stage.Shown());
    EXPECT_EQ(stage.store.GetInt("Tutorial_900"), 1);
    EXPECT_EQ(stage.Shown()->GetNode().FindNode("dialogueText")->Get<Text>()->GetText(), "One\nTwo");
    // Going back leaves the tutorial open, as does the touch that follows at once; the same touch
    // closes it 0.4 seconds later.
    stage.Shown()->Back();
    stage.Drag({560, 100}, {}, 1);
    EXPECT_TRUE(stage.Shown()) << "tap in the first moment was meant for the screen below";
    stage.Run(0.4f);
    stage.Drag({560, 100}, {}, 1);
    EXPECT_FALSE(stage.Shown());
    EXPECT_EQ(stage.notes, "hide complete ");
}

TEST(TutorialManagerTest, ClosingTouchMayGoOnToWhatIsLeftFree) {
    TutorialStage stage;
    // A dark rect is given by its centre and size, so this one reaches from 250 to 350. It covers
    // the button at 300, which is 80 wide, and leaves the one at 0 free.
    stage.assets.texts["tutorials/902"] =
        R"({"touchCancel": true, "touchGoesOn": true, "darkRects": [[300, 0, 100, 100]]})";
    for (const auto& [name, x] : {std::pair("free", 0.f), {"dark", 300.f}}) {
        Node& button = stage.Root().AddChild(name);
        button.SetSize({80, 80});
        button.SetAnchoredPosition({x, 0, 0});
        button.AddScript<Image>();
        button.AddScript<Button>().Clicked.Add(stage.Note(name));
        stage.tutorials.ShowTutorial(902, {}, {});
        // Either tap closes the tutorial, but the click reaches the button outside the dark rect
        // alone, so "dark" is missing from the notes.
        stage.Tap(name);
        stage.Step();
        EXPECT_FALSE(stage.Shown());
    }
    EXPECT_EQ(stage.notes, "free");

    stage.tutorials.ShowTutorial(902, {}, {});
    Input::NoticePopups();
    stage.Drag({560, 115}, {0, 200});
    stage.Step();
    EXPECT_FALSE(stage.Shown());
    EXPECT_EQ(stage.notes, "free") << "whoever wants to scroll does not touch what lies where his finger ends";
}

TEST(TutorialManagerTest, ClosesOnlyItsOwnPopup) {
    TutorialStage stage;
    stage.tutorials.ShowTutorial(901, {}, {});
    // 901 is open, so asking for 900 must return false and leave 901 where it is.
    EXPECT_FALSE(stage.tutorials.CheckAndHideTutorial(900));
    stage.manager->OpenPopup<Popup_ConfirmBox>()->Setup({"Really?", "Yes"}, true);
    EXPECT_TRUE(stage.tutorials.CheckAndHideTutorial(901));
    EXPECT_TRUE(stage.manager->GetPopup<Popup_ConfirmBox>()) << "confirm box above the tutorial stays open";

    stage.tutorials.ShowTutorial(901, {}, {});
    // This closes the tutorial on top, and a confirm box takes its place. Hiding 901 must then
    // fail instead of closing whatever popup is on top now.
    stage.manager->ClosePopup(true);
    stage.manager->OpenPopup<Popup_ConfirmBox>()->Setup({"Really?", "Yes"}, true);
    EXPECT_FALSE(stage.tutorials.CheckAndHideTutorial(901)) << "tutorial that has already closed cannot be hidden";
    EXPECT_TRUE(stage.manager->GetPopup<Popup_ConfirmBox>());

    stage.manager->ClosePopup(true);
    stage.tutorials.ShowTutorial(901, {}, {});
    // ShowTutorial does not replace a tutorial that is open, so both lie above each other here.
    // That is why the loops further down hide each tutorial before they show the next.
    stage.tutorials.ShowTutorial(900, {}, {});
    EXPECT_TRUE(stage.tutorials.CheckAndHideTutorial(901)) << "tutorial below another one can be hidden";
    EXPECT_TRUE(stage.tutorials.CheckAndHideTutorial(900));
    EXPECT_FALSE(stage.Shown());
}

TEST(TutorialManagerTest, DoesNotOpenOnTheNextScreen) {
    TutorialStage stage;
    stage.manager->GoToStateByPath<GameState>("Popup_Credits");
    stage.tutorials.CheckThenShowTutorial(900, 1);
    // The screen changes while the delay of one second is running. The request is dropped with its
    // screen, so the player can still get the tutorial later.
    stage.manager->GoToStateByPath<GameState>("Popup_Credits");
    stage.Run(1.5f);
    EXPECT_FALSE(stage.Shown());
    EXPECT_FALSE(stage.tutorials.IsTutorialShowed(900)) << "tutorial that never opened does not count as shown";
}

// If another popup is on top, the tutorial would block what it asks the player to touch.
TEST(TutorialManagerTest, WaitsUntilItsScreenIsOnTopAgain) {
    TutorialStage stage;
    stage.manager->GoToStateByPath<GameState>("Popup_Credits");
    GameState& subject = *stage.manager->OpenPopup<Popup_Credits>();
    stage.tutorials.CheckThenShowTutorial(900, 1);
    Popup_ConfirmBox::Tell("Something else");
    // Two seconds are twice the delay, so the confirm box alone holds the tutorial back. Once it
    // closes, two steps are enough, which shows that the delay does not start anew.
    stage.Run(2);
    EXPECT_FALSE(stage.Shown());
    stage.manager->ClosePopup(false);
    stage.Step(2);
    ASSERT_TRUE(stage.Shown());
    stage.tutorials.CheckThenShowTutorial(901, 1);  // comes after the other one
    stage.Run(2);
    EXPECT_EQ(stage.manager->GetAllPopup<Popup_Tutorial>().size(), 1u);
    stage.Tap("touchCancelSceneNode");
    stage.Step(2);
    // Hiding returns true for an open tutorial, so this also proves that 901 opened after 900 was
    // closed.
    EXPECT_TRUE(stage.tutorials.CheckAndHideTutorial(901));

    // 900 has been seen by now, and without this reset the next request would be refused and the
    // check below would prove nothing.
    stage.tutorials.SetTutorialState(900, 0);
    stage.tutorials.CheckThenShowTutorial(900, 1);
    subject.Close();
    stage.Run(2);
    EXPECT_FALSE(stage.Shown()) << "tutorial does not open after the popup it explains has closed";
}

// The player may already have turned the page.
TEST(TutorialManagerTest, WaitsUntilItsTargetIsVisible) {
    TutorialStage stage;
    Node& page = stage.manager->OpenPopup<Popup_Credits>()->GetNode().AddChild("page");
    page.AddChild("target");
    stage.assets.texts["tutorials/902"] = R"({"hasDynamicPosition": true, "targetObjectName": "target"})";
    stage.tutorials.CheckThenShowTutorial(902, 0.4f);
    // The target stays in the tree but is hidden with its page. The delay of 0.4 seconds ends
    // within the next second, and the tutorial waits on until the page is back.
    page.SetActive(false);
    stage.Run(1);
    EXPECT_FALSE(stage.Shown());
    page.SetActive(true);
    stage.Step(2);
    EXPECT_TRUE(stage.Shown());
}

TEST(TutorialManagerTest, ClosesWithThePopupItExplains) {
    TutorialStage stage;
    GameState& subject = *stage.manager->OpenPopup<Popup_Credits>();
    // The delay is 0, but the tutorial still gets two steps to open.
    stage.tutorials.CheckThenShowTutorial(901, 0);
    stage.Step(2);
    ASSERT_TRUE(stage.Shown());
    subject.Close();
    stage.Step(2);
    EXPECT_FALSE(stage.Shown()) << "tutorial closes with the popup it explains";
}

TEST(TutorialManagerTest, TutorialHiddenBeforeItOpensIsSkipped) {
    TutorialStage stage;
    stage.tutorials.CheckThenShowTutorial(900, 1);
    // Nothing is open yet, so the result is false. The call still cancels the waiting tutorial and
    // marks it as seen, unlike a change of screen, which leaves it unseen.
    EXPECT_FALSE(stage.tutorials.CheckAndHideTutorial(900));
    stage.Run(2);
    EXPECT_FALSE(stage.Shown());
    EXPECT_TRUE(stage.tutorials.IsTutorialShowed(900));
}

TEST(TutorialManagerTest, FollowsItsTarget) {
    TutorialStage stage;
    Node& target = stage.Root().AddChild("target");
    stage.assets.texts["tutorials/902"] =
        R"({"hasDynamicPosition": true, "targetObjectName": "target", "expectingPosition": [100, 0]})";
    target.SetWorldPosition({700, 0, 0});  // the target is still moving
    stage.tutorials.ShowTutorial(902, {}, {});
    // The layout moves by the target's distance from the expected place, here 100. A target at 700
    // gives 600 and one at 106 gives 6, while a distance of 3 counts as none and puts the layout
    // back at 0.
    for (const auto& [moved, expected] : {std::pair(600.f, 600.f), std::pair(3.f, 0.f), std::pair(6.f, 6.f)}) {
        target.SetWorldPosition({100 + moved, 0, 0});
        stage.Step();
        EXPECT_FLOAT_EQ(stage.Shown()->GetNode().FindNode("alignParentRectTransform")->WorldPosition().x, expected);
    }
}

TEST(TutorialManagerTest, BrightAreaHasTheSizeOfItsTarget) {
    TutorialStage stage;
    stage.GetRuntime().SetScreenSize({840, 630});
    Node& frame = stage.Root().AddChild("frame");
    frame.Stretch();
    frame.AddScript<NarrowScreenFrame>();
    Node& target = frame.AddChild("target");
    target.SetAnchoredPosition({300, 100, 0});
    stage.Step();
    // Makes sure that the frame really shrinks its content; at full scale the comparisons below
    // would pass without testing anything.
    ASSERT_LT(frame.Scale().x, 0.8f);
    // The first rect lies exactly on the target at (300, 100), the second crosses the upper edge
    // of the screen, and the third lies below the lower edge.
    const std::string common =
        R"("targetObjectName": "target", "darkRects": [[300, 100, 80, 60], [0, 350, 900, 100], [0, -500, 80, 300]])";
    stage.assets.texts["tutorials/902"] = "{" + common + "}";
    stage.assets.texts["tutorials/903"] =
        R"({"hasDynamicPosition": true, "expectingPosition": [300, 100, 0], )" + common + "}";
    for (const int lesson : {902, 903}) {
        stage.tutorials.ShowTutorial(lesson, {}, {});
        stage.Step();
        const Node& layout = *stage.Shown()->GetNode().FindNode("alignParentRectTransform");
        const Node& light = layout.ChildAt(0);
        EXPECT_NEAR((light.WorldPosition() - target.WorldPosition()).Flat().Length(), 0, 0.1f) << lesson;
        EXPECT_FLOAT_EQ(light.WorldScale().x, target.WorldScale().x);
        const Node& dark = layout.ChildAt(1);
        // Half the screen's height is 315. The rect ends at 350 + 50 = 400, which a scale of 0.75
        // would bring down to 300, so it has to be extended to reach the edge.
        EXPECT_GE((dark.AnchoredPosition().y + dark.LocalRect().Top()) * layout.Scale().x, 315)
            << "tutorial darkens the screen up to its edge";
        const Node& below = layout.ChildAt(2);
        // The centre is at -500 and half the height is 150, so the top belongs at -350. Extending
        // a rect outwards must not move its inner edge.
        EXPECT_FLOAT_EQ(below.AnchoredPosition().y + below.LocalRect().Top(), -350)
            << "area below the usual screen begins where it should";
        stage.tutorials.CheckAndHideTutorial(lesson);
    }
}

TEST(TutorialManagerTest, DarkensTheWidestScreenToItsEdges) {
    TutorialStage stage;
    stage.GetRuntime().SetScreenSize({1470, 630});
    stage.Step();
    for (const int lesson : {88, 36}) {  // one in the middle, one on the right side
        stage.tutorials.ShowTutorial(lesson, {}, {});
        const Node& dark = stage.Shown()->GetNode().FindNode("alignParentRectTransform")->ChildAt(0);
        // The screen is 1470 wide and has its middle at 0, so its left edge is at -735. The dark
        // area has to begin there or further left, wherever the tutorial is aligned.
        EXPECT_LE(dark.WorldPosition().x + dark.LocalRect().x, -735) << lesson;
        stage.tutorials.CheckAndHideTutorial(lesson);
    }
}

// On tablets there is little room beside the buttons at the edges.
TEST(TutorialManagerTest, TextDoesNotCoverThePointingHand) {
    TutorialStage stage;
    stage.GetRuntime().SetScreenSize({840, 630});
    stage.Step();
    for (const std::string& path : stage.assets.List("tutorials")) {
        if (Load<TutorialConfig>(path)->align == TutorialConfig::Align::Center) continue;
        // The number follows the slash: "tutorials/36" gives 36.
        const int tutorial = std::stoi(path.substr(path.find('/') + 1));
        stage.tutorials.ShowTutorial(tutorial, {}, {});
        const Node& words = *stage.Shown()->GetNode().FindNode("dialogue");
        const Node& hand = *stage.Shown()->GetNode().FindNode("alignParentRectTransform")->FindNode("pointerSample");
        const Vector3 apart = hand.WorldPosition() - words.WorldPosition();
        constexpr float HalfAHand = 40;
        // The two are clear of each other if they are far enough apart in one direction. Beside
        // words 400 wide, the hand's middle must be more than 200 + 40 = 240 away.
        EXPECT_TRUE(std::abs(apart.x) > words.Size().x / 2 + HalfAHand ||
                    std::abs(apart.y) > words.Size().y / 2 + HalfAHand)
            << path;
        stage.tutorials.CheckAndHideTutorial(tutorial);
    }
}

// In Persian the tasks' buttons are on the left, so the hand is right above the words.
TEST(TutorialManagerTest, TextDoesNotCoverTheHandBelowATaskOfEitherSide) {
    TutorialStage stage;
    Node& button = stage.Root().AddChild("doButtonSceneNode");
    for (const int tutorial : {1, 81, 82}) {
        const Vector3 place = Load<TutorialConfig>("tutorials/" + std::to_string(tutorial))->expectingPosition;
        // Mirrors the button to the other side at the same height. The tutorial follows it there,
        // and with it the hand, which must not end up on the words.
        button.SetWorldPosition({-place.x, place.y, 0});
        stage.tutorials.ShowTutorial(tutorial, {}, {});
        const Node& words = *stage.Shown()->GetNode().FindNode("dialogue");
        const Node& hand = *stage.Shown()->GetNode().FindNode("alignParentRectTransform")->FindNode("pointerSample");
        constexpr float HandAndItsWay = 121;
        // The lowest point the hand reaches, 121 below its middle, must not be lower than the
        // upper edge of the words.
        EXPECT_GE(hand.WorldPosition().y - HandAndItsWay, words.WorldPosition().y + words.Size().y / 2) << tutorial;
        stage.tutorials.CheckAndHideTutorial(tutorial);
    }
}

TEST(TutorialManagerTest, EveryTutorialCanBeShown) {
    TutorialStage stage;
    for (const char* language : {"en", "fa"}) {
        stage.localization.SetCurrentLanguageCode(language);
        for (const std::string& path : stage.assets.List("tutorials")) {
            const int tutorial = std::stoi(path.substr(path.find('/') + 1));
            stage.tutorials.ShowTutorial(tutorial, {}, {});
            const Text& dialogue = *stage.Shown()->GetNode().FindNode("dialogueText")->Get<Text>();
            // A text that still begins with "Tutorial/" is the key itself, which means that the
            // language has no translation for it.
            EXPECT_FALSE(dialogue.GetText().starts_with("Tutorial/")) << path << " has no text in " << language;
            // Compares the height of the laid out text with that of its node; the 1 leaves room
            // for rounding.
            EXPECT_LE(dialogue.Layout().Size().y, dialogue.GetNode().Size().y + 1)
                << path << " is too long for its box";
            EXPECT_TRUE(stage.tutorials.CheckAndHideTutorial(tutorial));
        }
    }
}
