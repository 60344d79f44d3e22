#pragma once

#include <vector>

#include "board/model/GameBoard.h"
#include "board/model/TileColor.h"

struct CreatedMatchesData;
class GameplayController;
class Tile;

// Finds what rainbows strike, in the board's order. Tiles that are moving, locked by another system or just matched are
// left out.
class RainbowTargetFinder {
  public:
    explicit RainbowTargetFinder(GameplayController& gameplayController);

    // Finds all tiles that are like this one. Each kind of tile decides whether that means the same colour or the same
    // kind.
    std::vector<Ptr<TileStack>> FindMatchesOf(const Tile& tile) const;
    // Finds all tiles of the most frequent colour, without counting the colour to avoid.
    std::vector<Ptr<TileStack>> FindMostFrequentColorBut(TileColor avoided) const;
    // Every square that is not a hole, even if it has no tiles.
    std::vector<Ptr<CellStack>> FindWholeBoard() const;

    static TileColor ColorOf(const TileStack& tileStack);  // the uppermost colour

  private:
    bool IsAvailable(Ptr<TileStack> tileStack) const;

    const GameBoard& gameBoard;
    const CreatedMatchesData& createdMatchesData;
};
