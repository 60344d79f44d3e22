#pragma once

#include <span>

#include "board/model/config/CellConfig.h"
#include "foundation/platform/Base.h"

class GameBoard;
class LevelMemory;

// Items side by side, as they look on a board.
class ItemShelf : public Base {
  public:
    void Setup(std::span<const ItemReference> items, int columns);

    // Relative to this node.
    Vector2 PlaceOf(std::size_t index) const;
    // Whether the item is visible on a board.
    bool IsSeen(std::size_t index) const;

  private:
    GameBoard& Build(std::span<const ItemReference> items, int columns);
    void FitLargePieces();

    Ptr<GameBoard> board;
};
