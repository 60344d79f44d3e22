/*
 * Sends taps, drags and single finger events to a played board and checks which pieces slide and
 * whether the selection frame shows. Places are column and row counted from the top left, while
 * finger distances count upwards, so a positive y moves towards row 0. Presses and moves are
 * followed by steps, because the board reacts to them as frames pass.
 */
#include <gtest/gtest.h>

#include "runtime/interface/Control.h"
#include "runtime/interface/TouchArea.h"
#include "tests/board/view/PlayedLevel.h"

namespace {

struct BoardInputTest : testing::Test {
    BoardInputTest() { game.PlayExactly("BRGY RGBR YBRB GYBG"); }
    bool IsAnythingSelected() const { return game.level.board->GetNode().FindNode("selectionFrame")->IsActive(); }
    PlayedLevel game;
};

}  // namespace

TEST_F(BoardInputTest, TappingTwoAdjacentPiecesSwapsThem) {
    game.Tap({1, 0});
    EXPECT_TRUE(IsAnythingSelected());
    game.Tap({3, 3});  // too far away for a swap, so this piece is chosen instead
    EXPECT_TRUE(IsAnythingSelected());
    // The piece at {3, 3} is still chosen and too far away, so this tap moves the selection back,
    // and only the next tap has an adjacent partner.
    game.Tap({1, 0});
    game.Tap({1, 1});
    EXPECT_FALSE(IsAnythingSelected());
    game.Step();
    EXPECT_TRUE(game.IsSliding({1, 0}));
    EXPECT_TRUE(game.IsSliding({1, 1}));
}

TEST_F(BoardInputTest, DragSwapsOnceItIsLongEnough) {
    game.Press({1, 1});
    // Too short for a swap, so the piece is only selected.
    game.MoveFinger({-18, 0});
    game.Step(2);
    EXPECT_TRUE(IsAnythingSelected());
    // The whole drag is now 26 to the left and 30 down. It is slightly steeper than it is wide and
    // still swaps to the left.
    game.MoveFinger({-8, -30});  // in both directions: sideways counts
    game.Step(2);
    EXPECT_FALSE(IsAnythingSelected());
    EXPECT_TRUE(game.IsSliding({0, 1}));
    // The finger is still down, but one press allows one swap, so moving on must not select
    // anything again.
    game.MoveFinger({-60, 0});
    game.Step(2);
    EXPECT_FALSE(IsAnythingSelected());
}

TEST_F(BoardInputTest, QuickUpwardDragDoesNotSwapSideways) {
    game.Press({1, 1});
    // Both distances arrive in a single frame, and the clearly longer one has to win.
    game.MoveFinger({-24, 60});
    game.Step();
    EXPECT_TRUE(game.IsSliding({1, 0}));
    EXPECT_FALSE(game.IsSliding({0, 1}));
}

TEST_F(BoardInputTest, DragSwapsRightAfterATapClosedAPopup) {
    Node& popup = game.Root().AddChild("popup");
    popup.SetSize({600, 600});
    popup.AddScript<TouchArea>();
    Button& button = popup.AddScript<Button>();
    button.Clicked.Add({button, [&popup] { popup.Destroy(); }});
    // The popup covers the square, so this tap closes it and does not reach the piece. The drag
    // that follows starts at the same spot and must count as a fresh press.
    game.Tap({1, 1});
    game.Drag({1, 1}, Direction::Left);
    EXPECT_TRUE(game.IsSliding({0, 1}));
}

TEST_F(BoardInputTest, TappingARocketTwiceActivatesIt) {
    game.PlayExactly("BRGY RrBR YBRB GYBG");
    game.Tap({1, 1});
    game.Tap({1, 1});
    EXPECT_FALSE(IsAnythingSelected());
    game.Step(2);
    EXPECT_TRUE(game.At({1, 1}).CurrentTileStack()->IsDepleted());
}

TEST_F(BoardInputTest, SelectionEndsWithItsPieceOrTheLevel) {
    game.Tap({1, 1});
    game.At({1, 1}).CurrentTileStack()->Destroy();
    // Destroying the stack ends the selection at once, without a step, while stopping the game
    // below is given two frames to show.
    EXPECT_FALSE(IsAnythingSelected());
    game.Tap({1, 0});
    EXPECT_TRUE(IsAnythingSelected());
    game.level.controller->StopGame();
    game.Step(2);
    EXPECT_FALSE(IsAnythingSelected());
}

TEST_F(BoardInputTest, SecondFingerSwapsWhileFirstRestsOnScreen) {
    // The first finger stays down in a corner for the whole test, so the second one must be
    // followed by its own number.
    Input::Press(0, {5, 5});
    const Vector2 from = game.ScreenPlaceOf({1, 1}), to = game.ScreenPlaceOf({1, 0});
    Input::Press(1, from);
    game.Step();
    Input::Move(1, to);
    game.Step(2);
    EXPECT_TRUE(game.IsSliding({1, 1}));
    Input::Press(Input::RightButton, from);
    game.Step();
    EXPECT_FALSE(IsAnythingSelected());
}

TEST_F(BoardInputTest, PieceSlidesBackWhenSecondFingerReleasesIt) {
    const Vector2 place = game.ScreenPlaceOf({1, 1});
    Input::Press(1, place);
    game.Step();
    // The same short distance as in the drag test: the piece follows the finger but does not swap.
    Input::Move(1, place + Vector2(18, 0));
    game.Step();
    const Node& content = game.At({1, 1}).CurrentTileStack()->GetComponent<TileStackPresenter>()->Content();
    EXPECT_GT(content.Position().x, 0);
    Input::Release(1, place + Vector2(18, 0));
    game.Run(0.3f);
    EXPECT_EQ(content.Position().x, 0);
}

TEST(BoardInputInMotionTest, SelectionFrameFallsWithItsPiece) {
    PlayedLevel game;
    game.PlayExactly("BGYB GYBG YBRY RRGR");
    // The swap completes a row of four reds at the bottom, so all columns fall by one. The piece
    // tapped at {0, 0} ends at {0, 1}, and the frame must have gone with it.
    game.Drag({2, 2}, Direction::Down);
    game.Tap({0, 0});
    ASSERT_TRUE(game.WaitForTurn());
    EXPECT_EQ(game.level.board->GetNode().FindNode("selectionFrame")->Position(), game.ViewOf({0, 1}).Position());
}
