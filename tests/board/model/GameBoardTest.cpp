/*
 * Checks a board put together by hand on a grid of 3 by 2 squares, without a level or the builder.
 * The fixture gives every square a lock, and tests add tile stacks with locks of their own. The
 * board then has to keep its flat lists, its neighbour lookups and its counts of locked stacks in
 * line with what is on the grid. Stacks are put down after the board is made, so later changes
 * must reach it as well.
 */
#include <gtest/gtest.h>
#include <vector>

#include "board/model/GameBoard.h"
#include "board/model/LevelMemory.h"
#include "board/model/attachments/Rope.h"
#include "board/model/attachments/Wall.h"
#include "board/model/components/LockState.h"

namespace {

// Keys have no content. A lock tells its holders apart by type alone.
struct FallingKey : KeyType {};
struct HittingKey : KeyType {};

class GameBoardTest : public testing::Test {
  protected:
    GameBoardTest() {
        for (const auto& [x, y, none] : squares.LeftToRightTopDown()) {
            CellStack& square = memory.New<CellStack>(x, y);
            square.AddComponent(memory.New<LockState>());
            squares.Set({x, y}, square);
        }
    }
    // Puts a new stack with a lock of its own on the square, in place of any stack already there.
    TileStack& Put(int x, int y) {
        TileStack& stack = memory.New<TileStack>();
        stack.AddComponent(memory.New<LockState>());
        squares(x, y)->SetCurrnetTileStack(stack);
        return stack;
    }

    // Declared before the grid and so destroyed after it, which keeps the squares alive as long as
    // the grid refers to them.
    LevelMemory memory;
    CellStackBoard squares{3, 2};
};

}  // namespace

// The lists are copies of the grid's order and have to be refilled after a square is replaced.
// Bottom-up starts with the lower row, so (1, 0) has index 1 in one list and 3 + 1 = 4 in the
// other.
TEST_F(GameBoardTest, ListsItsSquaresTopDownAndBottomUp) {
    GameBoard board(squares);
    EXPECT_EQ(board.leftToRightTopDownCellStackArray.size(), 6u);
    EXPECT_EQ(board.leftToRightTopDownCellStackArray[0].Position(), (IntVector2{0, 0}));
    EXPECT_EQ(board.leftToRightButtomUpCellStackArray[0].Position(), (IntVector2{0, 1}));

    CellStack& other = memory.New<CellStack>(1, 0);
    squares.Set({1, 0}, other);
    board.RefillArrays();
    EXPECT_EQ(&board.ArrbitrayCellStackArray()[1], &other);
    EXPECT_EQ(&board.leftToRightButtomUpCellStackArray[4], &other);

    // A board may have no gaps: a null square is refused when the lists are filled.
    squares.Set({1, 0}, nullptr);
    EXPECT_THROW(board.RefillArrays(), NullReference);
}

TEST_F(GameBoardTest, FindsNeighbours) {
    const GameBoard board(squares);
    TileStack& left = Put(0, 0);
    TileStack& middle = Put(1, 0);
    TileStack& below = Put(0, 1);
    EXPECT_EQ(board.DirectionalTileStackOf({0, 0}, Direction::Right).Get(), &middle);
    // The square (2, 0) exists but has no tile stack. The next line steps off the board. Both give
    // null.
    EXPECT_FALSE(board.DirectionalTileStackOf({1, 0}, Direction::Right));
    EXPECT_FALSE(board.DirectionalTileStackOf({0, 0}, Direction::Up));
    // A stack counts as adjacent to itself, while (1, 0) and (0, 1) touch only at a corner and do
    // not.
    EXPECT_TRUE(board.AreAdjacent(left, left));
    EXPECT_FALSE(board.AreAdjacent(middle, below));
    EXPECT_EQ(board.RelativeDirectionOf(left, below), Direction::Down);
}

// The count covers tile stacks that are both locked and on a square, so it has to change when a
// lock changes and also when a stack is placed, replaced or destroyed.
TEST_F(GameBoardTest, CountsLockedTileStacksOnTheBoard) {
    const GameBoard board(squares);
    const BoardActivity& activity = board.Activity();
    TileStack& first = Put(0, 0);
    TileStack& second = Put(1, 0);
    LockState& lock = *first.componentCache.lockState;

    lock.LockBy<FallingKey>();
    // Two keys on one lock still make one locked stack. The lock is then no longer free for the
    // falling key alone, as the other key holds it too.
    lock.LockBy<HittingKey>();
    EXPECT_EQ(activity.lockedTileStacks, 1);
    EXPECT_FALSE(lock.IsFreeOrLockedBy<FallingKey>());

    squares(0, 0)->SetCurrnetTileStack(second);  // halfway through a swap the first stack is on no square
    EXPECT_EQ(activity.lockedTileStacks, 0);
    squares(1, 0)->SetCurrnetTileStack(first);
    EXPECT_EQ(activity.lockedTileStacks, 1);
    second.componentCache.lockState->LockBy<FallingKey>();
    EXPECT_EQ(activity.lockedTileStacks, 2);

    first.Destroy();
    EXPECT_EQ(activity.lockedTileStacks, 1);
    // The destroyed stack has already left the count, so releasing its lock must not lower it a
    // second time.
    lock.Release();
    squares(0, 0)->componentCache.lockState->LockBy<FallingKey>();
    EXPECT_EQ(activity.lockedTileStacks, 1);
    EXPECT_EQ(activity.lockedCellStacks, 1);

    const auto released = lock.LastReleaseLock();
    lock.Release();
    // Releasing moves the mark on even when nothing was locked. A new lock starts with a later
    // mark than those given before, so marks can be compared between locks.
    EXPECT_GT(lock.LastReleaseLock(), released);
    EXPECT_GT(memory.New<LockState>().LastReleaseLock(), lock.LastReleaseLock());
}

TEST_F(GameBoardTest, FindsAttachmentsByKind) {
    CellStack& square = *squares(0, 0);
    Wall& wall = memory.New<Wall>(GridPlacement::Left);
    Rope& rope = memory.New<Rope>(GridPlacement::Down, 2);
    Rope& second = memory.New<Rope>(GridPlacement::Left, 1);
    for (CellAttachment* attachment : std::initializer_list<CellAttachment*>{&wall, &rope, &second})
        square.Attach(*attachment);

    // The wall was attached first but is passed over because it is not of the requested base kind.
    EXPECT_EQ(square.GetAttachment<HitableCellAttachment>().Get(), &rope);
    std::vector<Ptr<Rope>> ropes;
    square.GetAttachments<Rope>(ropes);
    // Results are added to the vector without clearing it, so a caller that reuses one must empty
    // it first.
    square.GetAttachments<Rope>(ropes);
    EXPECT_EQ(ropes, (std::vector<Ptr<Rope>>{rope, second, rope, second}));

    // A square ignores an attachment that belongs to another square, and the owner stays as it
    // was.
    squares(1, 0)->RemoveAttachment(rope);
    EXPECT_EQ(rope.Owner().Get(), &square);
    square.RemoveAttachment(rope);
    EXPECT_FALSE(rope.HasOwner());
    EXPECT_EQ(square.GetAttachment<Rope>().Get(), &second);
}
