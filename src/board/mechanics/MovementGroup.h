#pragma once

#include <vector>

#include "board/model/GameBoard.h"

// A chain of climbers, one above the other, and the tiles right above it, with which it changes places.
struct MovementGroup {
    TileStack& Tail() const { return *tileStacks.front(); }
    TileStack& Head() const { return *tileStacks.back(); }

    std::vector<Ptr<TileStack>> tileStacks;  // the lowest climber first
    Ptr<TileStack> topTileStack;
    std::vector<Ptr<CellStack>> squares = {};  // from the lowest climber's to that above the chain
};

// Climbers go up through portals, from the exit to the entrance.
namespace Climbing {

Ptr<CellStack> TopOf(const CellStack& cellStack, const GameBoard& gameBoard);
Ptr<CellStack> BottomOf(const CellStack& cellStack, const GameBoard& gameBoard);
// Only tiles that fall give way.
bool CanMoveTo(Ptr<CellStack> cellStack);
// Puts each climber one square up, the tiles above the chain on its lowest square, and frees them all. What was
// destroyed on the way leaves its new square empty; has something else fallen among them, or one of them away, all stay
// where they are.
void Apply(const MovementGroup& group);

}  // namespace Climbing
