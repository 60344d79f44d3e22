#pragma once

#include <vector>

class BoardConfig;
class Type;

// How many tiles of a special kind the tile sources may create, and after how many turns they create the next one.
struct SpecialTileGenerationInfo {
    const Type* tileType = nullptr;
    int inLevelLimit = 0;
    int inBoardLimit = 0;
    int minGenerationTurn = 0;
    int maxGenerationTurn = 0;
};

// The kinds that levels may limit, with their numbers of turns.
const std::vector<SpecialTileGenerationInfo>& SpecialTiles();

// The kinds that the level limits, in the level's order. Throws std::invalid_argument for a kind that is not one of the
// SpecialTiles.
std::vector<SpecialTileGenerationInfo> ExtractSpecialTileLimitsFrom(const BoardConfig& boardConfig);
