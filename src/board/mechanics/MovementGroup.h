#pragma once

#include <vector>

#include "board/model/GameBoard.h"

// A chain of climbers, one above the other. It changes places with the tile stack right above it.
struct MovementGroup {
    TileStack& Tail() const { return *tileStacks.front(); }
    TileStack& Head() const { return *tileStacks.back(); }

    std::vector<Ptr<TileStack>> tileStacks;  // the lowest climber first
    Ptr<TileStack> topTileStack;
    std::vector<Ptr<CellStack>> squares = {};  // from that of the lowest climber to the one above the chain
};

// Climbers go up through portals, from the exit to the entrance.
namespace Climbing {

Ptr<CellStack> TopOf(const CellStack& cellStack, const GameBoard& gameBoard);
Ptr<CellStack> BottomOf(const CellStack& cellStack, const GameBoard& gameBoard);
// Climbers can only change places with tiles that fall.
bool CanMoveTo(Ptr<CellStack> cellStack);
// Moves each climber up by one square and the tiles above the chain to its lowest square, and unlocks them all. If one
// of them was destroyed on the way, its new square stays empty. If something else has fallen in between, or one of them
// has fallen away, they all stay where they are.
void Apply(const MovementGroup& group);

}  // namespace Climbing
