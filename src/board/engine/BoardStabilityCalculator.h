#pragma once

#include "board/model/GameBoard.h"

class GameplayController;

// Tells whether the whole board has come to rest. Locks are counted as they are set and released, so asking costs
// nothing.
class BoardStabilityCalculator {
  public:
    explicit BoardStabilityCalculator(GameplayController& gameplayController);
    explicit BoardStabilityCalculator(const GameBoard& gameBoard) : activity(gameBoard.Activity()) {}

    // No tile stack on the board is locked. Locks of squares do not count.
    bool CalculateIsStable() const { return activity.lockedTileStacks == 0; }
    // No tile stack and no square is locked.
    bool IsFullyFree() const { return activity.lockedTileStacks == 0 && activity.lockedCellStacks == 0; }

  private:
    const BoardActivity& activity;
};
