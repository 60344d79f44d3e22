/*
 * Plays a row of tutorials on a test stage and checks when each one opens, when touches are
 * blocked and what happens if something interrupts the row. The stage registers small tutorials
 * whose texts are their own numbers before a test starts the row. Each test then lets time pass,
 * reads the text on the screen and taps to move on.
 */
#include <gtest/gtest.h>

#include "tests/ui/UiStage.h"
#include "ui/popups/Popup_Credits.h"
#include "ui/popups/Popup_TouchDisabler.h"
#include "ui/tutorial/ExternalTutorialManager.h"
#include "ui/tutorial/Popup_Tutorial.h"
#include "ui/tutorial/TutorialManager.h"

namespace {

struct TutorialRow : UiStage {
    TutorialRow() : tutorials(Root().AddChild("tutorials").AddScript<TutorialManager>()) {
        for (int tutorial : {900, 901, 902})
            assets.texts["tutorials/" + std::to_string(tutorial)] =
                R"({"dialogueLocalizedString": ")" + std::to_string(tutorial) + R"(", "touchCancel": true})";
    }
    std::string Shown() {
        const auto popup = manager->GetPopup<Popup_Tutorial>();
        return popup ? popup->GetNode().FindNode("dialogueText")->Get<Text>()->GetText() : "";
    }
    bool AreTouchesBlocked() { return bool(manager->GetPopup<Popup_TouchDisabler>()); }
    void Pass(float seconds) {
        scheduler.AdvanceTime(seconds);
        Run(seconds);
    }

    TutorialManager& tutorials;
    // Declared last, so it is destroyed before the stage on which it opens its tutorials.
    ExternalTutorialManager row{{{900, 901, 902}, 1, 0.2f}};
};

TEST(ExternalTutorialManagerTest, ShowsUnseenTutorialsInARowOnce) {
    TutorialRow stage;
    stage.tutorials.SetTutorialShowed(901);  // the player has seen it elsewhere
    // A second start while the first is still waiting adds nothing: 900 and 902 still come once
    // each.
    for (int openings = 0; openings < 2; ++openings) stage.row.TryStartTutorials();
    EXPECT_TRUE(stage.AreTouchesBlocked());
    // 0.9 seconds fall short of the first wait of one second; 0.4 more make 1.3 and bring up 900.
    stage.Pass(0.9f);
    EXPECT_EQ(stage.Shown(), "");
    for (const char* expected : {"900", "902"}) {
        stage.Pass(0.4f);
        EXPECT_EQ(stage.Shown(), expected);
        stage.Tap("touchCancelSceneNode");
    }
    EXPECT_FALSE(stage.AreTouchesBlocked());
    stage.row.TryStartTutorials();
    EXPECT_FALSE(stage.AreTouchesBlocked());

    // Replay begins with 900 again although it has been seen, and 0.3 seconds are enough for it.
    stage.row.Replay();
    stage.Pass(0.3f);
    EXPECT_EQ(stage.Shown(), "900");
}

// Another popup may come in between, such as a late payment or the tutorials of another page.
TEST(ExternalTutorialManagerTest, ContinuesAfterAnotherPopupHasClosed) {
    TutorialRow stage;
    stage.row.TryStartTutorials();
    stage.Pass(0.5f);
    const Ptr<Popup_Credits> between = stage.manager->OpenPopup<Popup_Credits>();
    // The first wait runs out beneath the credits, yet the row is kept and goes on once they
    // close.
    stage.Pass(2);
    EXPECT_EQ(stage.Shown(), "");
    between->Close();
    for (const char* expected : {"900", "901", "902"}) {
        stage.Pass(0.4f);
        ASSERT_EQ(stage.Shown(), expected);
        stage.Tap("touchCancelSceneNode");
    }
    EXPECT_FALSE(stage.AreTouchesBlocked());
}

TEST(ExternalTutorialManagerTest, ClosesItsTutorialWhenDestroyed) {
    TutorialRow stage;
    auto row = std::make_unique<ExternalTutorialManager>(ExternalTutorialSettings{{900, 901}});
    row->TryStartTutorials();
    stage.Pass(0.1f);
    EXPECT_EQ(stage.Shown(), "900");
    row.reset();
    stage.Pass(0.1f);
    EXPECT_FALSE(stage.manager->CurrentPopup());
}

TEST(ExternalTutorialManagerTest, EmptyRowBlocksNoTouches) {
    TutorialRow stage;
    ExternalTutorialManager({}).TryStartTutorials();
    EXPECT_FALSE(stage.AreTouchesBlocked());
}

}  // namespace
