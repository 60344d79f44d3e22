/*
 * Compares the view with the model, at rest after moves and in the middle of swaps, portal falls
 * and replacements. Tests that watch motion take a reference to the node first and then step frame
 * by frame, while the others wait for the turn to end before they compare.
 */
#include <gtest/gtest.h>

#include "board/engine/CreationController.h"
#include "tests/board/view/PlayedLevel.h"

TEST(BoardPresenterTest, CentersTheSquares) {
    const BoardDimensions large(IntVector2(8, 10));
    // Squares are 64 units apart around the middle of the board, with y pointing up. With 8
    // columns the first lies 3.5 squares left, at -224, and with 10 rows the top one lies 4.5
    // squares up, at 288.
    EXPECT_EQ(large.LogicalPosToPresentaionalPos({0, 0}), Vector2(-224, 288));
    EXPECT_EQ(large.LogicalPosToPresentaionalPos({0, 9}), Vector2(-224, -288));
    EXPECT_EQ(BoardDimensions({9, 9}).LogicalPosToPresentaionalPos({2, 3.5f}), Vector2(-128, 32));
    EXPECT_EQ(BoardDimensions({1, 1}).LogicalPosToPresentaionalPos({0, 0}), Vector2());
}

TEST(BoardPresenterTest, ViewMatchesModelAfterEachMove) {
    PlayedLevel game;
    game.Play("......... .iii..... .ccc..... ......... ...xxx... ...ooo... ..ggg.... ..h.n.... .........");
    game.ExpectAllIsShown();
    for (int move = 0; move < 25; ++move) {
        game.PlayAnyMove();
        ASSERT_TRUE(game.WaitForTurn());
        // Stops at the first wrong move, since later moves would only repeat its errors.
        ASSERT_NO_FATAL_FAILURE(game.ExpectAllIsShown()) << "board is shown correctly after move " << move;
    }
}

// The piece slides to the next square and back. It may speed up but must never jump.
TEST(BoardPresenterTest, PieceNeverJumpsDuringAFailedSwap) {
    PlayedLevel game;
    game.PlayExactly("RGBY BYRG RGBY BYRG");
    const Node& moved = game.ViewOf({1, 1});
    // The content slides inside the piece's node, so its world position shows what the player
    // sees.
    const Node& content = moved.ChildAt(0);
    const auto place = [&] { return content.WorldPosition(); };

    const Vector3 home = place();
    Vector3 last = home;
    float farthest = 0;
    game.Press({1, 1});
    for (int frame = 0; frame < 60; ++frame) {
        // The finger covers only 56 units in eight frames and then rests. The swap carries the
        // piece on to the full 64 of the next square and back by itself.
        game.MoveFinger({frame < 8 ? 7.f : 0.f, 0});
        EXPECT_LT((place() - last).Length(), 12) << frame;
        last = place();
        farthest = std::max(farthest, (last - home).Length());
    }
    EXPECT_NEAR(farthest, 64, 1);
    EXPECT_LT((last - home).Length(), 0.1f);
}

TEST(BoardPresenterTest, PieceShrinksBetweenNearbyPortals) {
    PlayedLevel game;
    game.Play(".1. .#. .A. ...");
    const Node& passing = game.ViewOf({1, 0});
    // Emptying the square at the exit makes the piece above fall through the portals.
    game.At({1, 2}).CurrentTileStack()->Destroy();
    // With four rows the piece starts at 96, so below 60 it has covered more than half of a square
    // and must be almost invisible.
    ASSERT_TRUE(game.RunUntil([&] { return passing.Position().y < 60; }, 1));
    EXPECT_LT(passing.Scale().x, 0.3f) << "piece is too small to be seen between the portals";
    ASSERT_TRUE(game.WaitForTurn());
    game.ExpectAllIsShown();
}

TEST(BoardPresenterTest, ReplacedBeadShrinksAway) {
    PlayedLevel game;
    game.PlayExactly("RGBY BYRG");
    // Has to be fetched before the replacement, because afterwards the top of the stack is the
    // rocket.
    const Node& bead = PresenterOf(game.At({1, 0}).CurrentTileStack()->Top())->GetNode();
    game.level.controller->Shared<CreationController>().ReplaceTileInBoard(
        game.level.factories.tiles.CreateRocketTile(), game.At({1, 0}));
    // After three frames the bead must still be there and already be smaller, so it neither
    // vanishes at once nor stays at full size.
    game.Step(3);
    EXPECT_TRUE(bead.IsActiveInTree());
    EXPECT_LT(bead.Scale().x, 1);
    ASSERT_TRUE(game.WaitForTurn());
    game.ExpectAllIsShown();
}

TEST(BoardPresenterTest, SavesPictures) {
    PlayedLevel game(Stage::Show::Pictures);
    game.Play("......... .iii..... .ccc..... ......... ...xxx... ...ooo... ..ggg.... ..h.n.... .........");
    game.SavePicture("board");
    game.PlayAnyMove();
    // Eight frames into the move, the second picture catches the board in motion.
    game.Step(8);
    game.SavePicture("board-match");
}
