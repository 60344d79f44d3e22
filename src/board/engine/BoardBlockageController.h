#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "board/model/GameBoard.h"

class GameplayController;

// Knows which edges between squares are closed by walls or ropes. Neither swaps nor falling tiles cross a closed edge,
// whichever side they come from.
class BoardBlockageController {
  public:
    explicit BoardBlockageController(GameplayController& gameplayController);
    explicit BoardBlockageController(const GameBoard& gameBoard);

    bool IsBlocked(Ptr<CellStack> cellStack, Direction direction) const;
    bool HasRopeAround(const CellStack& cellStack) const;  // on any of its four edges

    // To be called when one of the square's ropes is gone.
    void UpdateRopeBlockageFor(const CellStack& owner);

    // Whether no tile can fall into this square from the one diagonally above, because both ways around the corner are
    // closed.
    bool CanNotSideFallFromTopLeft(const CellStack& cellStack) const;
    bool CanNotSideFallFromTopRight(const CellStack& cellStack) const;

  private:
    using ClosedSides = std::vector<std::uint8_t>;  // one bit for each direction, by square

    bool IsEdgeClosed(IntVector2 position, Direction direction) const;
    void SetClosed(ClosedSides& sides, IntVector2 position, Direction direction, bool isClosed);
    void Close(ClosedSides& sides, IntVector2 position, GridPlacement placement);
    bool CanNotSideFall(const CellStack& cellStack, Direction side) const;

    const CellStackBoard& cellStackBoard;
    ClosedSides wallBlockages;
    ClosedSides ropeBlockages;
};
