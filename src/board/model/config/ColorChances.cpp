/*
 * Turns the level's lists of colour weights into maps by colour, one filled with defaults
 * beforehand and the other holding just the listed colours.
 */
#include "board/model/config/ColorChances.h"

#include "board/model/config/BoardConfig.h"
#include "kit/EnumNames.h"

OrderedMap<TileColor, float> ExtractGenerationChancesFrom(const BoardConfig& boardConfig) {
    OrderedMap<TileColor, float> chances;
    for (const auto& [color, name] : NamesOf(TileColor()))
        if (color != TileColor::None) chances[color] = 1;
    // Comes after the defaults so that the level's weight replaces the 1. If a colour is listed
    // twice, the last entry counts. A weight of 0 stays in the map as 0.
    for (const ColorChanceInfo& chance : boardConfig.levelConfig.colorChances) chances[chance.color] = chance.wieght;
    return chances;
}

OrderedMap<TileColor, float> ExtractDirtinessChancesFrom(const BoardConfig& boardConfig) {
    OrderedMap<TileColor, float> chances;
    for (const ColorChanceInfo& chance : boardConfig.levelConfig.colordirtinessChances)
        chances[chance.color] = chance.wieght;
    return chances;
}
