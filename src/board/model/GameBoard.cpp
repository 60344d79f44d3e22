/*
 * Lists the squares of the grid in two fixed orders and answers questions about neighbouring tile
 * stacks through the positions of their squares.
 */
#include "board/model/GameBoard.h"

#include "board/model/LevelMemory.h"

// A board 9 wide and 12 high has size 108. The size is set only here; RefillArrays does not change
// it.
GameBoard::GameBoard(CellStackBoard& cellStackBoard)
    : size(cellStackBoard.Width() * cellStackBoard.Height()),
      cellStackBoard(cellStackBoard),
      activity(LevelMemory::Newest().activity) {
    RefillArrays();
}

// Both lists refer to the cell stacks themselves, so they go stale when the grid gets another one.
// Each entry is dereferenced and must not be null.
void GameBoard::RefillArrays() {
    leftToRightButtomUpCellStackArray.clear();
    for (const auto& square : cellStackBoard.LeftToRightBottomUp())
        leftToRightButtomUpCellStackArray.push_back(*square.value);
    leftToRightTopDownCellStackArray.clear();
    for (const auto& square : cellStackBoard.LeftToRightTopDown())
        leftToRightTopDownCellStackArray.push_back(*square.value);
}

Ptr<TileStack> GameBoard::DirectionalTileStackOf(IntVector2 position, Direction direction) const {
    const Ptr<CellStack> neighbour = DirectionalCellStackOf(position, direction);
    return neighbour ? neighbour->CurrentTileStack() : nullptr;
}

bool GameBoard::AreAdjacent(const TileStack& a, const TileStack& b) const {
    // The leading :: is needed to reach the free function, which the member of the same name
    // hides.
    return ::AreAdjacent(a.Parent()->Position(), b.Parent()->Position());
}

Direction GameBoard::RelativeDirectionOf(const TileStack& from, const TileStack& to) const {
    return ::RelativeDirectionOf(from.Parent()->Position(), to.Parent()->Position());
}
