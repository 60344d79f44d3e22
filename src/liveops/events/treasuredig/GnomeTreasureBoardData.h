#pragma once

#include <string>
#include <vector>

#include "runtime/Math.h"

namespace TreasureDig {

struct GnomeTreasureGemData {
    void Describe(Fields& field);

    Vector2 gemSize;       // columns and rows
    Vector2 gemOrigin;     // column and row of its first tile, from the upper left
    std::string gemMolde;  // its picture: "ruby-1x1"
};

struct GnomeTreasureBoardData {
    void Describe(Fields& field);

    int gridSize = 0;  // tiles along each side
    std::vector<GnomeTreasureGemData> gems;
};

struct GnomeTreasureGameVariantData {
    void Describe(Fields& field);

    std::vector<GnomeTreasureBoardData> stepsBoardDatas;
};

// The boards of all digs. Each player gets one of the variants.
struct GnomeTreasureBoards {
    void Describe(Fields& field);
    void Check(std::size_t rewardedSteps) const;  // throws when they cannot be played

    std::vector<GnomeTreasureGameVariantData> gameVariantsDatas;
    float hintDelay = 5;  // seconds without a tap
};

}  // namespace TreasureDig
