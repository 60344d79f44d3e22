#include <gtest/gtest.h>

#include "kit/ValueType.h"
#include "runtime/interface/Canvas.h"
#include "tests/ui/UiStage.h"
#include "ui/popups/Popup_TouchDisabler.h"

// A popup with three parts that move in one after another. One of them moves aside for other popups.
class Popup_Moving : public GameState {};
class Popup_Hint : public GameState, public TutorialPopup {};

namespace {

struct PopupTransitionTest : testing::Test {
    PopupTransitionTest() {
        Types::All().Add<Popup_Moving, GameState>("Tests.Popup_Moving");
        Types::All().Add<Popup_Hint, GameState>("Tests.Popup_Hint");
    }
    Popup_Moving& Open() { return *manager.OpenPopupByPath<Popup_Moving>("../../../tests/ui/assets/Popup_Moving"); }
    static float AlphaOf(const GameState& popup, const char* part) {
        return popup.GetNode().FindNode(part)->Get<Graphic>()->Alpha();
    }
    static float ScaleOf(const GameState& popup) { return popup.GetNode().FindNode("third")->Scale().x; }

    UiStage stage;
    GameManager& manager = *stage.manager;
};

}  // namespace

TEST_F(PopupTransitionTest, PopupPartsAppearOneAfterAnother) {
    const Popup_Moving& popup = Open();
    EXPECT_EQ(AlphaOf(popup, "first"), 0);
    EXPECT_EQ(ScaleOf(popup), 0.5f);
    stage.Run(0.3f);
    EXPECT_EQ(AlphaOf(popup, "first"), 1);
    EXPECT_NEAR(AlphaOf(popup, "second"), 0.4f, 0.05f) << "second part has faded in by half";
    EXPECT_EQ(ScaleOf(popup), 0.5f);
    stage.Run(0.35f);
    EXPECT_LT(ScaleOf(popup), 2);
    stage.Run(0.1f);
    EXPECT_EQ(ScaleOf(popup), 2);
}

TEST_F(PopupTransitionTest, CoveredPopupReturnsToItsRestingState) {
    Popup_Moving& lower = Open();
    stage.Run(0.55f);  // the popup is still growing
    Popup_Moving& upper = Open();
    EXPECT_EQ(lower.GetNode().FindNode("third")->AnchoredPosition().x, 300)
        << "lower popup moves aside for the upper one";
    stage.Run(1);
    lower.GetNode().FindNode("second")->Get<Graphic>()->SetAlpha(0.6f);
    upper.Close();
    EXPECT_EQ(AlphaOf(lower, "first"), 0) << "lower popup opens again after the upper one has closed";
    stage.Run(1);
    EXPECT_EQ(ScaleOf(lower), 2);
    EXPECT_EQ(AlphaOf(lower, "second"), 0.6f) << "alpha that was set on the covered popup stays";
}

TEST_F(PopupTransitionTest, PopupReopensOnlyWhenItIsOnTopAgain) {
    Popup_Moving& lowest = Open();
    Popup_Moving& middle = Open();
    Popup_Moving& top = Open();
    stage.Run(1);
    middle.Close();
    EXPECT_EQ(AlphaOf(top, "first"), 1);
    EXPECT_EQ(AlphaOf(lowest, "first"), 1);
    top.Close();
    EXPECT_EQ(AlphaOf(lowest, "first"), 0);
}

// This happens when a story that plays above the menu leads to another map.
TEST_F(PopupTransitionTest, NewScreenOpensBelowThePopupsThatStay) {
    Popup_Moving& lower = Open();
    manager.GoToStateByPath<GameState>("Popup_Credits");
    EXPECT_EQ(lower.GetNode().FindNode("third")->AnchoredPosition().x, 0)
        << "popup does not move aside for a screen below it";
    Popup_Moving& upper = Open();
    stage.Run(1);
    upper.Close();
    EXPECT_EQ(AlphaOf(lower, "first"), 0) << "lower popup opens again after the upper one has closed";
}

TEST_F(PopupTransitionTest, PopupBelowATouchDisablerDoesNotReopen) {
    const Popup_Moving& popup = Open();
    stage.Run(1);
    const Ptr<Popup_TouchDisabler> touchDisabler = manager.OpenPopup<Popup_TouchDisabler>();
    EXPECT_EQ(popup.GetNode().FindNode("third")->AnchoredPosition().x, 0);
    touchDisabler->Close();
    EXPECT_EQ(AlphaOf(popup, "first"), 1);
}

TEST_F(PopupTransitionTest, TutorialDoesNotMoveOtherPopups) {
    Popup_Moving& popup = Open();
    stage.Run(1);
    const Ptr<Popup_Hint> hint = manager.OpenPopupByPath<Popup_Hint>("../../../tests/ui/assets/Popup_Hint");
    ASSERT_TRUE(hint);
    EXPECT_EQ(AlphaOf(*hint, "first"), 1);
    EXPECT_EQ(popup.GetNode().FindNode("third")->AnchoredPosition().x, 0);
    hint->Close();
    EXPECT_EQ(AlphaOf(popup, "first"), 1);
}
