#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "board/model/GameBoard.h"

class GameplayController;

// Which edges of the squares are closed by walls or ropes, for swaps and for tiles that fall sideways. A closed edge is
// closed from both of its squares.
class BoardBlockageController {
  public:
    explicit BoardBlockageController(GameplayController& gameplayController);
    explicit BoardBlockageController(const GameBoard& gameBoard);

    bool IsBlocked(Ptr<CellStack> cellStack, Direction direction) const;

    // When one of the square's ropes has gone.
    void UpdateRopeBlockageFor(const CellStack& owner);

    // Whether both ways from the square diagonally above into this one are closed.
    bool CanNotSideFallFromTopLeft(const CellStack& cellStack) const;
    bool CanNotSideFallFromTopRight(const CellStack& cellStack) const;

  private:
    using ClosedSides = std::vector<std::uint8_t>;  // of each square, a bit for each direction

    bool IsOneClosed(IntVector2 position, Direction direction) const;
    void SetClosed(ClosedSides& sides, IntVector2 position, Direction direction, bool isClosed);
    void Close(ClosedSides& sides, IntVector2 position, GridPlacement placement);
    bool CanNotSideFall(const CellStack& cellStack, Direction side) const;

    const CellStackBoard& cellStackBoard;
    ClosedSides wallBlockages;
    ClosedSides ropeBlockages;
};
