#pragma once

#include "board/model/GameBoard.h"

class GameplayController;

// Whether the whole board has come to rest. The locks keep count, so that asking costs nothing.
class BoardStabilityCalculator {
  public:
    explicit BoardStabilityCalculator(GameplayController& gameplayController);
    explicit BoardStabilityCalculator(const GameBoard& gameBoard) : activity(gameBoard.Activity()) {}

    // No tile stack on the board is locked. Locks of squares do not count.
    bool CalculateIsStable() const { return activity.lockedTileStacks == 0; }
    // No square is locked either.
    bool IsFullyFree() const { return activity.lockedTileStacks == 0 && activity.lockedCellStacks == 0; }

  private:
    const BoardActivity& activity;
};
