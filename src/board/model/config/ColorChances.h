#pragma once

#include "board/model/TileColor.h"
#include "kit/Ordered.h"

class BoardConfig;

// How often each colour comes, in relation to the others: 1 unless the level says otherwise.
OrderedMap<TileColor, float> ExtractGenerationChancesFrom(const BoardConfig& boardConfig);

// How often a bead of a colour comes dirty, for the colours of which the level says it.
OrderedMap<TileColor, float> ExtractDirtinessChancesFrom(const BoardConfig& boardConfig);
