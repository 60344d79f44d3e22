/*
 * Tests the helpers that board systems share: finding tiles, locking, swapping and destroying
 * stacks, judging stability, choosing random squares and working out blocked edges. The fixture
 * builds a board of three by three squares, each with its own lock state but without tiles. Tests
 * add stacks where they need them, so squares with no stack, with an empty stack and with several
 * tiles can all be compared. Locks on a square and on its stack are separate, and many of the
 * checks depend on that difference.
 */
#include <gtest/gtest.h>
#include <set>

#include "board/engine/ActionUtilites.h"
#include "board/engine/BoardBlockageController.h"
#include "board/engine/BoardStabilityCalculator.h"
#include "board/engine/Keys.h"
#include "board/engine/QueryUtilities.h"
#include "board/engine/RandomCellStackChooser.h"
#include "board/model/LevelMemory.h"
#include "board/model/attachments/Rope.h"
#include "board/model/attachments/Wall.h"
#include "kit/Type.h"
#include "tests/support/ExpectedErrors.h"

namespace {

struct Bead : Tile {};
struct Crate : Tile {};

class BoardUtilitiesTest : public testing::Test {
  protected:
    BoardUtilitiesTest() {
        for (const auto& [x, y, none] : squares.LeftToRightTopDown()) {
            CellStack& square = memory.New<CellStack>(x, y);
            square.AddComponent(memory.New<LockState>());
            squares.Set({x, y}, square);
        }
    }
    CellStack& At(int x, int y) { return *squares(x, y); }
    // Tiles are pushed in the given order, so the last one is on top. Without tiles the square
    // gets an empty stack, which is not the same as having none.
    TileStack& Put(int x, int y, std::initializer_list<Tile*> tiles = {}) {
        TileStack& stack = memory.New<TileStack>();
        stack.AddComponent(memory.New<LockState>());
        for (Tile* tile : tiles) stack.Push(*tile);
        At(x, y).SetCurrnetTileStack(stack);
        return stack;
    }

    LevelMemory memory{5};
    CellStackBoard squares{3, 3};
};

}  // namespace

TEST_F(BoardUtilitiesTest, FindsTilesInAllLayers) {
    using namespace QueryUtilities;
    Bead& bead = memory.New<Bead>();
    Crate& crate = memory.New<Crate>();
    // The crate covers the bead, so searches through all layers find the bead and searches on top
    // do not.
    Put(0, 0, {&bead, &crate});
    Put(1, 0);

    EXPECT_TRUE(HasTile<Bead>(At(0, 0)));
    EXPECT_FALSE(HasTileOnTop<Bead>(At(0, 0)));
    EXPECT_TRUE(HasTileOnTop<Crate>(At(0, 0)));
    EXPECT_TRUE(HasTile(At(0, 0), TypeOf<Bead>()));
    EXPECT_FALSE(HasTileOnTop(At(0, 0), TypeOf<Bead>()));
    EXPECT_EQ(TileBelowOf(crate).Get(), &bead);
    EXPECT_FALSE(TileBelowOf(bead));
    EXPECT_FALSE(HasAnyTile(At(1, 0)));
    EXPECT_FALSE(HasTileOnTop<Tile>(At(2, 0)));
    EXPECT_FALSE(FindTile<Bead>(At(2, 0)));

    const GameBoard board(squares);
    EXPECT_EQ(FindFirstTileInBoard<Bead>(board).Get(), &bead);
    // Only the crate counts, since the bead is covered and the stack at (1, 0) is empty.
    EXPECT_EQ(ExtractTilesOnTop<Tile>(board.ArrbitrayCellStackArray()).size(), 1u);
}

TEST_F(BoardUtilitiesTest, FullLockCoversSquareAndTiles) {
    using namespace QueryUtilities;
    TileStack& stack = Put(1, 1);
    ActionUtilites::FullyLock<HoseKeyType>(At(1, 1));
    // This square has no stack, which shows that locking, and the later unlocking by key, cope
    // with a missing one.
    ActionUtilites::FullyLock<HoseKeyType>(At(0, 1));
    EXPECT_TRUE(IsLockedBy<HoseKeyType>(stack));
    EXPECT_FALSE(IsFullyFree(At(0, 1)));

    ActionUtilites::Lock<RiverKeyType>(stack);
    // Releases only locks of the given key, so the stack stays locked by the river key.
    ActionUtilites::UnlockTileStacksWith<HoseKeyType>(std::vector<Ptr<CellStack>>{At(1, 1), At(0, 1)});
    EXPECT_TRUE(IsLockedBy<RiverKeyType>(stack));
    // Frees the square but not its stack, so the two together are still not fully free.
    ActionUtilites::Unlock(At(1, 1));
    EXPECT_FALSE(IsFullyFree(At(1, 1)));
    ActionUtilites::FullyUnlock(At(1, 1));
    EXPECT_TRUE(IsFullyFree(stack));
    EXPECT_TRUE(IsFullyFree(At(2, 2)));
}

TEST_F(BoardUtilitiesTest, SquareBesideActiveRainbowIsGoingToBeHit) {
    ActionUtilites::Lock<RainbowActivateKeyType>(Put(1, 1));
    EXPECT_TRUE(QueryUtilities::IsGoingToBeHit(At(1, 0), squares));
    // (0, 0) touches the rainbow's square only at a corner, and corners do not count as beside it.
    EXPECT_FALSE(QueryUtilities::IsGoingToBeHit(At(0, 0), squares));
    ActionUtilites::Lock<HitApplyingKeyType>(At(0, 0));
    EXPECT_TRUE(QueryUtilities::IsGoingToBeHit(At(0, 0), squares));
}

TEST_F(BoardUtilitiesTest, SwapsAndDestroysTileStacksImmediately) {
    Bead& bead = memory.New<Bead>();
    TileStack& stack = Put(0, 0, {&bead});
    // The second square has no stack, so the swap amounts to a move. Parent and position have to
    // be right at once, without a frame in between.
    ActionUtilites::SwapTileStacksOf(At(0, 0), At(2, 1));
    EXPECT_FALSE(At(0, 0).HasTileStack());
    EXPECT_EQ(stack.Parent().Get(), &At(2, 1));
    EXPECT_EQ(stack.Position(), FloatVector2(2, 1));

    ActionUtilites::FullyLock<HoseKeyType>(At(2, 1));
    ActionUtilites::FullyDestroy(bead);
    EXPECT_TRUE(bead.IsDestroyed());
    EXPECT_TRUE(stack.IsDepleted());
    // Destroying the last tile also has to release the lock that was put on its stack.
    EXPECT_TRUE(QueryUtilities::IsFullyFree(stack));
}

TEST_F(BoardUtilitiesTest, BoardIsStableWhenNoTileStackIsLocked) {
    const GameBoard board(squares);
    const BoardStabilityCalculator stability(board);
    ActionUtilites::Lock<HoseKeyType>(At(0, 0));
    // Stability looks at stacks only, so a locked square without one does not disturb it, while
    // the stricter check for a fully free board does fail.
    EXPECT_TRUE(stability.CalculateIsStable());
    EXPECT_FALSE(stability.IsFullyFree());
    ActionUtilites::Lock<PhysicsKeyType>(Put(0, 0));
    EXPECT_FALSE(stability.CalculateIsStable());
}

TEST_F(BoardUtilitiesTest, ChoosesDistinctSquaresThatMeetTheCondition) {
    RandomCellStackChooser chooser(squares, memory.random);
    const auto isInTopRow = [](CellStack& square) { return square.Position().y == 0; };
    std::set<CellStack*> chosen;
    // Five squares are asked for but only three qualify, so the result is just those three.
    for (Ptr<CellStack> square : chooser.Choose(5, isInTopRow)) chosen.insert(square.Get());
    EXPECT_EQ(chosen, (std::set<CellStack*>{&At(0, 0), &At(1, 0), &At(2, 0)}));
    EXPECT_FALSE(chooser.ChooseOne([](CellStack&) { return false; }));

    // Two picks that start at the same square search in opposite directions.
    std::vector<IntVector2> tested;
    for (int pick = 0; pick < 2; ++pick) {
        Random same(3);
        RandomCellStackChooser fromThree(squares, same);
        // The extra pick changes the direction of the next search. Setting the same seed again
        // afterwards brings back the same starting square.
        if (pick == 1) fromThree.ChooseOne([](CellStack&) { return true; });
        same = Random(3);
        fromThree.ChooseOne([&tested](CellStack& square) {
            tested.push_back(square.Position());
            // Rejects the first square of each pick and accepts the second, so entries 0 and 1
            // belong to the first pick and 2 and 3 to the second.
            return tested.size() % 2 == 0;
        });
    }
    ASSERT_EQ(tested.size(), 4u);
    EXPECT_EQ(tested[0], tested[2]);
    EXPECT_NE(tested[1], tested[3]);
}

TEST_F(BoardUtilitiesTest, WallsAndRopesBlockTheirEdgeFromBothSides) {
    Rope& rope = memory.New<Rope>(GridPlacement::Down, 1);
    At(1, 1).Attach(memory.New<Wall>(GridPlacement::Left));
    At(1, 1).Attach(rope);
    At(1, 2).Attach(memory.New<Rope>(GridPlacement::Down, 1));
    At(0, 0).Attach(memory.New<Wall>(GridPlacement::Left));
    At(0, 0).Attach(memory.New<Wall>(GridPlacement::Up));
    // The error arises while the controller reads the attachments, so it has to be announced
    // before the controller is built.
    ExpectError("Placement Up is not supported yet");
    BoardBlockageController blockages{GameBoard(squares)};

    EXPECT_TRUE(blockages.IsBlocked(At(1, 1), Direction::Left));
    EXPECT_TRUE(blockages.IsBlocked(At(0, 1), Direction::Right));
    EXPECT_TRUE(blockages.IsBlocked(At(1, 1), Direction::Down));
    EXPECT_TRUE(blockages.IsBlocked(At(1, 2), Direction::Up));
    EXPECT_TRUE(blockages.IsBlocked(At(1, 2), Direction::Down));
    EXPECT_TRUE(blockages.IsBlocked(At(0, 0), Direction::Left));
    EXPECT_FALSE(blockages.IsBlocked(At(0, 0), Direction::Up));
    EXPECT_FALSE(blockages.IsBlocked(At(1, 1), Direction::Right));
    EXPECT_FALSE(blockages.IsBlocked(nullptr, Direction::Left));

    At(1, 1).RemoveAttachment(rope);
    // After a rope is removed the controller has to be told. Only the edge of that rope opens,
    // seen from both squares; the wall and the other rope stay.
    blockages.UpdateRopeBlockageFor(At(1, 1));
    EXPECT_FALSE(blockages.IsBlocked(At(1, 1), Direction::Down));
    EXPECT_FALSE(blockages.IsBlocked(At(1, 2), Direction::Up));
    EXPECT_TRUE(blockages.IsBlocked(At(1, 1), Direction::Left));
    EXPECT_TRUE(blockages.IsBlocked(At(1, 2), Direction::Down));
}

TEST_F(BoardUtilitiesTest, SidewaysFallNeedsOneOpenPath) {
    struct Case {
        std::vector<std::pair<IntVector2, GridPlacement>> walls;
        bool closesLeft;   // no way from (0, 0) into (1, 1), neither through (1, 0) nor through (0, 1)
        bool closesRight;  // no way from (1, 0) into (0, 1), neither through (0, 0) nor through (1, 1)
    };
    // In the third case the way from (1, 0) through (0, 0) is shut by the wall below (0, 0), and
    // the way through (1, 1) by the wall on its left, so the right side is closed. From (0, 0) the
    // way through (1, 0) remains open.
    const Case cases[] = {
        {{}, false, false},
        {{{{1, 0}, GridPlacement::Left}}, false, false},
        {{{{1, 1}, GridPlacement::Left}, {{0, 0}, GridPlacement::Down}}, false, true},
        {{{{1, 0}, GridPlacement::Left}, {{1, 1}, GridPlacement::Left}}, true, true},
        {{{{1, 0}, GridPlacement::Left}, {{0, 0}, GridPlacement::Down}}, true, false},
        {{{{1, 0}, GridPlacement::Down}, {{0, 0}, GridPlacement::Down}}, true, true},
        {{{{1, 0}, GridPlacement::Down}, {{1, 1}, GridPlacement::Left}}, true, false},
    };
    for (const Case& tried : cases) {
        std::vector<Ptr<Wall>> walls;
        for (const auto& [position, placement] : tried.walls)
            squares[position]->Attach(*walls.emplace_back(memory.New<Wall>(placement)));
        // Built after the walls are attached, so that it takes them into account.
        const BoardBlockageController blockages{GameBoard(squares)};
        EXPECT_EQ(blockages.CanNotSideFallFromTopLeft(At(1, 1)), tried.closesLeft) << &tried - cases;
        EXPECT_EQ(blockages.CanNotSideFallFromTopRight(At(0, 1)), tried.closesRight) << &tried - cases;
        // The squares are shared by all cases, so these walls must go before the next case adds
        // its own.
        for (Ptr<Wall> wall : walls) wall->Owner()->RemoveAttachment(*wall);
    }
}
