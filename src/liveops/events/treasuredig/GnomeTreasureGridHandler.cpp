/*
 * Keeps the state of one board and answers which gems are uncovered. The constructor rounds the
 * gems to whole tiles and marks the tiles that are broken already. What is uncovered is not stored
 * but worked out from the broken tiles at each question, so it cannot disagree with them.
 */
#include "liveops/events/treasuredig/GnomeTreasureGridHandler.h"

#include <algorithm>
#include <cmath>

namespace TreasureDig {

namespace {

// So 2.5 becomes 2, and 3.5 becomes 4.
int Rounded(float value) { return static_cast<int>(std::nearbyint(value)); }  // halves to the even neighbour

}  // namespace

GnomeTreasureGridHandler::GnomeTreasureGridHandler(const GnomeTreasureBoardData& board,
                                                   const std::vector<int>& brokenTileIndices)
    : columnCount(board.gridSize), brokenTiles(static_cast<std::size_t>(board.gridSize) * board.gridSize) {
    for (const GnomeTreasureGemData& gem : board.gems)
        gemPlacements.push_back({static_cast<int>(gemPlacements.size()), Rounded(gem.gemOrigin.x),
                                 Rounded(gem.gemOrigin.y), Rounded(gem.gemSize.x), Rounded(gem.gemSize.y),
                                 gem.gemMolde});
    // Indices outside the board are ignored, and a repeated one changes nothing.
    for (const int tile : brokenTileIndices)
        if (tile >= 0 && tile < GetTotalCells()) brokenTiles[tile] = true;
}

bool GnomeTreasureGridHandler::CanBreakTile(int tile) const {
    // The range is tested first, because IsTileBroken throws for an index outside the board.
    return tile >= 0 && tile < GetTotalCells() && !IsTileBroken(tile) && !IsAllGemsUncovered();
}

// Leaves out what lies above or below the board.
std::vector<int> GnomeTreasureGridHandler::TilesOf(int gemId) const {
    const GemPlacement& gem = gemPlacements.at(gemId);
    std::vector<int> tiles;
    // On a board with 5 columns, a gem 2 wide and 1 high at column 1, row 2 covers the tiles 11
    // and 12.
    for (int row = gem.row; row < gem.row + gem.height; ++row)
        for (int column = gem.column; column < gem.column + gem.width; ++column)
            if (const int tile = column + row * columnCount; tile >= 0 && tile < GetTotalCells()) tiles.push_back(tile);
    return tiles;
}

bool GnomeTreasureGridHandler::IsGemUncovered(int gemId) const {
    // True as well for a gem without tiles on the board, since all_of holds for an empty list.
    return std::ranges::all_of(TilesOf(gemId), [this](int tile) { return IsTileBroken(tile); });
}

bool GnomeTreasureGridHandler::IsAllGemsUncovered() const {
    return std::ranges::all_of(gemPlacements, [this](const GemPlacement& gem) { return IsGemUncovered(gem.GemId); });
}

int GnomeTreasureGridHandler::GetRemainingTileCount() const {
    return static_cast<int>(std::ranges::count(brokenTiles, false));
}

}  // namespace TreasureDig
