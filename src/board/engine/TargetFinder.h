#pragma once

#include <vector>

#include "board/model/GameBoard.h"

// Looks for squares to which seeking rockets may fly.
class TargetFinder {
  public:
    virtual ~TargetFinder() = default;

    // Appends the squares that it finds, each once.
    virtual void Find(const GameBoard& gameBoard, std::vector<Ptr<CellStack>>& targets) const = 0;
};
