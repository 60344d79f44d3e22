/*
 * Registers type names for the composite tile and its slave.
 */
#include "board/model/CompositeTile.h"

#include "kit/Type.h"

const Named<CompositeTile, Tile> namedCompositeTile("Zoror3.Game.Gameplay.Core.CompositeTile");
const Named<SlaveTile, Tile> namedSlaveTile("Zoror3.Game.Gameplay.Tiles.SlaveTile");
