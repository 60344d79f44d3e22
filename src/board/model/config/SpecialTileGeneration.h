#pragma once

#include <vector>

class BoardConfig;
class Type;

// Within which limits the tile sources make a special tile, and after how many turns they make the next.
struct SpecialTileGenerationInfo {
    const Type* tileType = nullptr;
    int inLevelLimit = 0;
    int inBoardLimit = 0;
    int minGenerationTurn = 0;
    int maxGenerationTurn = 0;
};

// The kinds that levels may limit, with their turns.
const std::vector<SpecialTileGenerationInfo>& SpecialTiles();

// Those that the level limits, in its order. Throws std::invalid_argument for a kind that is not among them.
std::vector<SpecialTileGenerationInfo> ExtractSpecialTileLimitsFrom(const BoardConfig& boardConfig);
