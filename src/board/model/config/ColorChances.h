#pragma once

#include "board/model/TileColor.h"
#include "kit/Ordered.h"

class BoardConfig;

// The chance of each colour in relation to the others. It is 1 unless the level sets another.
OrderedMap<TileColor, float> ExtractGenerationChancesFrom(const BoardConfig& boardConfig);

// The chance that a new bead is dirty, for the colours for which the level sets one.
OrderedMap<TileColor, float> ExtractDirtinessChancesFrom(const BoardConfig& boardConfig);
