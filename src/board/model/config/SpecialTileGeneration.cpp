/*
 * Joins a fixed table of special kinds, each with its range of turns, to the limits that a level
 * sets. The table leaves both counts at 0. ExtractSpecialTileLimitsFrom copies the matching entry
 * for each limit and fills the counts in, so the shared table never changes. Kinds are matched by
 * the address of their Type.
 */
#include "board/model/config/SpecialTileGeneration.h"

#include <algorithm>
#include <stdexcept>

#include "board/model/config/BoardConfig.h"
#include "board/model/kinds/Collectables.h"
#include "board/model/kinds/ColoredBead.h"
#include "board/model/kinds/Countdowns.h"
#include "board/model/kinds/Explosives.h"
#include "board/model/kinds/JamJar.h"
#include "kit/Type.h"

const std::vector<SpecialTileGenerationInfo>& SpecialTiles() {
    const auto after = [](const Type& type, int minTurn, int maxTurn) {
        return SpecialTileGenerationInfo{&type, 0, 0, minTurn, maxTurn};
    };
    // Built once, on the first call. ExtractSpecialTileLimitsFrom relies on that: the iterator it
    // finds and the end it compares with come from separate calls.
    static const std::vector<SpecialTileGenerationInfo> all = {
        after(TypeOf<Lemonade>(), 3, 8),       after(TypeOf<Nut>(), 2, 6),         after(TypeOf<Butterfly>(), 0, 0),
        after(TypeOf<RocketBox>(), 3, 9),      after(TypeOf<GasCylinder>(), 3, 9), after(TypeOf<JamJar>(), 3, 9),
        after(TypeOf<CatColoredBead>(), 3, 9), after(TypeOf<Rocket>(), 3, 9),      after(TypeOf<Bomb>(), 3, 9),
        after(TypeOf<Dynamite>(), 3, 9),       after(TypeOf<TNTBarrel>(), 3, 9),   after(TypeOf<EightBall>(), 3, 9),
        after(TypeOf<Coconut>(), 3, 9),
    };
    return all;
}

std::vector<SpecialTileGenerationInfo> ExtractSpecialTileLimitsFrom(const BoardConfig& boardConfig) {
    std::vector<SpecialTileGenerationInfo> limits;
    for (const TileGenerationInfo& limit : boardConfig.levelConfig.tileGenerationLimits) {
        const auto special =
            std::ranges::find(SpecialTiles(), &KindOf(limit.type), &SpecialTileGenerationInfo::tileType);
        if (special == SpecialTiles().end())
            throw std::invalid_argument("tileGenerationLimits: " + limit.type + " is not made by tile sources");
        limits.push_back(*special);
        // A Nut limit of 10 in the level and 2 on the board becomes {Nut, 10, 2, 2, 6}.
        limits.back().inLevelLimit = limit.inLevelLimit;
        limits.back().inBoardLimit = limit.inBoardLimit;
    }
    return limits;
}
