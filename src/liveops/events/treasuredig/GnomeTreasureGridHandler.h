#pragma once

#include "liveops/events/treasuredig/GnomeTreasureBoardData.h"

namespace TreasureDig {

// One board: which of its tiles are broken, and which gems that has uncovered. Tiles are counted row by row, from the
// upper left.
class GnomeTreasureGridHandler {
  public:
    struct GemPlacement {
        int GemId;  // its index in the board's list
        int column, row;
        int width, height;
        std::string GemMolde;
    };

    GnomeTreasureGridHandler() = default;  // without tiles
    GnomeTreasureGridHandler(const GnomeTreasureBoardData& board, const std::vector<int>& brokenTileIndices);

    int GetColumnCount() const { return columnCount; }
    int GetTotalCells() const { return static_cast<int>(brokenTiles.size()); }
    const std::vector<GemPlacement>& Gems() const { return gemPlacements; }

    // False if the tile is broken already or outside the board, and once all gems are uncovered.
    bool CanBreakTile(int tile) const;
    void BreakTile(int tile) { brokenTiles.at(tile) = true; }
    bool IsTileBroken(int tile) const { return brokenTiles.at(tile); }
    std::vector<int> TilesOf(int gemId) const;  // the tiles that cover it
    bool IsGemUncovered(int gemId) const;
    bool IsAllGemsUncovered() const;

    int GetRemainingTileCount() const;

  private:
    int columnCount = 0;
    std::vector<bool> brokenTiles;
    std::vector<GemPlacement> gemPlacements;
};

}  // namespace TreasureDig
