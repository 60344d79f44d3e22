#pragma once

#include <vector>

#include "board/model/GameBoard.h"
#include "board/model/TileColor.h"

struct CreatedMatchesData;
class GameplayController;
class Tile;

// What rainbows strike, in the board's order. Tiles that are on the move, taken by another system or just matched are
// left out.
class RainbowTargetFinder {
  public:
    explicit RainbowTargetFinder(GameplayController& gameplayController);

    // All that are like the tile: of its colour or of its kind, as each of them wants it.
    std::vector<Ptr<TileStack>> FindMatchesOf(const Tile& tile) const;
    // All of the colour that is there most often, leaving out one colour.
    std::vector<Ptr<TileStack>> FindMostFrequentColorBut(TileColor avoided) const;
    // Every square that is no hole, also without tiles.
    std::vector<Ptr<CellStack>> FindWholeBoard() const;

    static TileColor ColorOf(const TileStack& tileStack);  // the uppermost colour

  private:
    bool IsAvailable(Ptr<TileStack> tileStack) const;

    const GameBoard& gameBoard;
    const CreatedMatchesData& createdMatchesData;
};
