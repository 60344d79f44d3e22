/*
 * Checks the grid's order of walking, its conversion between positions and running indexes, and
 * the rules for directions between squares. Rows count downwards from 0, so Up means a smaller y.
 */
#include <gtest/gtest.h>
#include <stdexcept>

#include "board/model/Grid.h"

namespace {

// Writes each position as two digits, column first, which is unambiguous only for coordinates
// below 10.
std::string Walked(const Grid<int>::Walk& walk) {
    std::string squares;
    for (const auto& [x, y, value] : walk) squares += std::to_string(x) + std::to_string(y) + " ";
    return squares;
}

}  // namespace

TEST(Grid, WalksEachRowFromTheLeft) {
    const Grid<int> grid(3, 2);
    EXPECT_EQ(Walked(grid.LeftToRightTopDown()), "00 10 20 01 11 21 ");
    EXPECT_EQ(Walked(grid.LeftToRightBottomUp()), "01 11 21 00 10 20 ");
    // A grid without columns or without rows has nothing to walk.
    EXPECT_EQ(Walked(Grid<int>(0, 4).LeftToRightTopDown()), "");
    EXPECT_EQ(Walked(Grid<int>(4, 0).LeftToRightBottomUp()), "");
}

// Each square holds 10 plus its index, so no stored value is 0 and a 0 must mean "nothing there".
// On two columns (1, 2) has index 2 * 2 + 1 = 5 and holds 15. Reading beyond the edge gives 0, but
// writing there throws.
TEST(Grid, IsEmptyBeyondItsEdge) {
    Grid<int> grid(2, 3);
    for (int i = 0; i < 6; ++i) {
        const IntVector2 position = grid.LinearIndexToPosition(i);
        EXPECT_EQ(grid.PositionToLinearIndex(position), i);
        grid.Set(position, 10 + i);
    }
    EXPECT_EQ(grid(1, 2), 15);
    EXPECT_EQ(grid.TopOf({1, 1}), 11);
    EXPECT_EQ(grid.BottomOf({1, 1}), 15);
    EXPECT_EQ(grid.DirectionalElementOf({1, 1}, Direction::Left), 12);
    EXPECT_EQ(grid.DirectionalElementOf({1, 1}, Direction::Right), 0);
    EXPECT_EQ(grid.DirectionalElementOf({1, 0}, Direction::Up), 0);
    // No direction gives nothing, not the square's own value 13.
    EXPECT_EQ(grid.DirectionalElementOf({1, 1}, Direction::None), 0);
    EXPECT_EQ(grid(-1, 1), 0);
    EXPECT_THROW(grid.Set({2, 0}, 1), std::out_of_range);
}

TEST(Direction, IsDefinedBetweenNeighboursOnly) {
    EXPECT_TRUE(AreAdjacent({2, 3}, {2, 3}));
    EXPECT_FALSE(AreAdjacent({2, 3}, {3, 4}));
    for (Direction direction : AllDirections) {
        EXPECT_EQ(RelativeDirectionOf({2, 3}, IntVector2{2, 3} + OffsetOf(direction)), direction);
        EXPECT_EQ(OffsetOf(GetOppositeDirectionOf(direction)) + OffsetOf(direction), IntVector2());
    }
    EXPECT_EQ(GetOppositeDirectionOf(Direction::None), Direction::None);
    // A square is adjacent to itself but has no direction to itself, so a true `AreAdjacent` is
    // not enough to call this.
    EXPECT_THROW(RelativeDirectionOf({2, 3}, {2, 3}), std::invalid_argument);
    EXPECT_THROW(RelativeDirectionOf({2, 3}, {3, 4}), std::invalid_argument);
}
