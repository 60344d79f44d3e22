#pragma once

#include "board/model/BoardActivity.h"
#include "board/model/CellStack.h"
#include "board/model/Direction.h"
#include "board/model/Grid.h"
#include "board/model/ObjectList.h"
#include "board/model/TileStack.h"

class CellStackBoard : public Grid<Ptr<CellStack>> {
  public:
    using Grid::Grid;
};

// Every square of the board in a fixed order: for (CellStack& cellStack : gameBoard.ArrbitrayCellStackArray())
// The largest board that fits the screen has 12 x 9 = 108 squares.
using CellStackArray = ObjectList<CellStack, 108>;

// The board of one level. It needs a cell stack on every square.
class GameBoard {
  public:
    explicit GameBoard(CellStackBoard& cellStackBoard);
    // To be called when a square got another cell stack.
    void RefillArrays();

    CellStackBoard& GetCellStackBoard() const { return cellStackBoard; }
    // For loops in which the order of the squares does not matter.
    const CellStackArray& ArrbitrayCellStackArray() const { return leftToRightTopDownCellStackArray; }

    // Null beyond the edge of the board, and for tile stacks also where no tiles stand.
    Ptr<CellStack> DirectionalCellStackOf(IntVector2 position, Direction direction) const {
        return cellStackBoard.DirectionalElementOf(position, direction);
    }
    Ptr<TileStack> DirectionalTileStackOf(IntVector2 position, Direction direction) const;

    // Both stacks must stand on the board. RelativeDirectionOf throws unless they are neighbours.
    bool AreAdjacent(const TileStack& a, const TileStack& b) const;
    Direction RelativeDirectionOf(const TileStack& from, const TileStack& to) const;

    const BoardActivity& Activity() const { return activity; }

    CellStackArray leftToRightButtomUpCellStackArray;  // the bottom row first
    CellStackArray leftToRightTopDownCellStackArray;
    const int size;  // in squares

  private:
    CellStackBoard& cellStackBoard;
    BoardActivity& activity;
};
