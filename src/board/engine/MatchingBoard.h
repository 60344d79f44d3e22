#pragma once

#include <vector>

#include "board/engine/MatchingRulesTable.h"
#include "board/model/GameBoard.h"

class GameplayController;

// The colours of the board in one small array, so that looking for matches and moves does not walk through the tiles.
// The level has one, GameplayController::Shared<MatchingBoard>().
//
// A square's place counts along the rows, with a border of colourless places around the board: the neighbours of a
// place are at +1, -1, +Stride() and -Stride(), and a run always ends.
class MatchingBoard {
  public:
    using Colors = MatchingRulesTable::Colors;

    explicit MatchingBoard(GameplayController& gameplayController);
    explicit MatchingBoard(const GameBoard& gameBoard);

    // To be called before reading. It costs nothing while the board stays as it is.
    void Refresh();

    int Stride() const { return stride; }
    int PlaceOf(IntVector2 position) const { return position.x + 1 + (position.y + 1) * stride; }
    int FirstPlace() const { return PlaceOf({0, 0}); }
    int EndPlace() const { return PlaceOf({0, gameBoard.GetCellStackBoard().Height()}); }
    CellStack& CellStackAt(int place) const { return *cellStacks[place]; }

    // None where no tiles stand, and for those that another system holds unless they are falling.
    Colors ColorsAt(int place) const { return colors[place]; }
    Colors ColorsAt(IntVector2 position) const {
        return gameBoard.GetCellStackBoard().IsInRange(position) ? colors[PlaceOf(position)] : 0;
    }
    bool DoesMatch(int place1, int place2) const { return colors[place1] & colors[place2]; }

  private:
    const GameBoard& gameBoard;
    const int stride;
    std::uint32_t revision;
    std::vector<Ptr<CellStack>> cellStacks;
    std::vector<Colors> colors;
};
