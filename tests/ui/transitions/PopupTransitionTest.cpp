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

TEST_F(PopupTransitionTest, PartsMoveOneAfterAnother) {
    const Popup_Moving& popup = Open();
    EXPECT_EQ(AlphaOf(popup, "first"), 0);
    EXPECT_EQ(ScaleOf(popup), 0.5f);
    stage.Run(0.3f);
    EXPECT_EQ(AlphaOf(popup, "first"), 1);
    EXPECT_NEAR(AlphaOf(popup, "second"), 0.4f, 0.05f) << "half of the way to what the template says";
    EXPECT_EQ(ScaleOf(popup), 0.5f);
    stage.Run(0.35f);
    EXPECT_LT(ScaleOf(popup), 2);
    stage.Run(0.1f);
    EXPECT_EQ(ScaleOf(popup), 2);
}

TEST_F(PopupTransitionTest, APopupComesBackToWhereItWasAtRest) {
    Popup_Moving& lower = Open();
    stage.Run(0.55f);  // the popup is still growing
    Popup_Moving& upper = Open();
    EXPECT_EQ(lower.GetNode().FindNode("third")->AnchoredPosition().x, 300) << "it makes way";
    stage.Run(1);
    lower.GetNode().FindNode("second")->Get<Graphic>()->SetAlpha(0.6f);
    upper.Close();
    EXPECT_EQ(AlphaOf(lower, "first"), 0) << "it opens again";
    stage.Run(1);
    EXPECT_EQ(ScaleOf(lower), 2);
    EXPECT_EQ(AlphaOf(lower, "second"), 0.6f) << "what was set in between stays";
}

TEST_F(PopupTransitionTest, OnlyWhatComesBackOnTopOpensAgain) {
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
TEST_F(PopupTransitionTest, AScreenOpensBelowThePopupsThatStay) {
    Popup_Moving& lower = Open();
    manager.GoToStateByPath<GameState>("Popup_Credits");
    EXPECT_EQ(lower.GetNode().FindNode("third")->AnchoredPosition().x, 0) << "it makes no way";
    Popup_Moving& upper = Open();
    stage.Run(1);
    upper.Close();
    EXPECT_EQ(AlphaOf(lower, "first"), 0) << "it opens again";
}

TEST_F(PopupTransitionTest, WhatStayedInFullViewDoesNotOpenAgain) {
    const Popup_Moving& popup = Open();
    stage.Run(1);
    const Ptr<Popup_TouchDisabler> touchDisabler = manager.OpenPopup<Popup_TouchDisabler>();
    EXPECT_EQ(popup.GetNode().FindNode("third")->AnchoredPosition().x, 0);
    touchDisabler->Close();
    EXPECT_EQ(AlphaOf(popup, "first"), 1);
}

TEST_F(PopupTransitionTest, TutorialsMoveNothing) {
    Popup_Moving& popup = Open();
    stage.Run(1);
    const Ptr<Popup_Hint> hint = manager.OpenPopupByPath<Popup_Hint>("../../../tests/ui/assets/Popup_Hint");
    ASSERT_TRUE(hint);
    EXPECT_EQ(AlphaOf(*hint, "first"), 1);
    EXPECT_EQ(popup.GetNode().FindNode("third")->AnchoredPosition().x, 0);
    hint->Close();
    EXPECT_EQ(AlphaOf(popup, "first"), 1);
}
