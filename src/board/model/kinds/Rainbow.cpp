/*
 * Ties both rainbow types to their name strings; the double one builds on Rainbow.
 */
#include "board/model/kinds/Rainbow.h"

#include "kit/Type.h"

const Named<Rainbow, Tile, DestructionBasedGoalObject> namedRainbow("Zoror3.Game.Gameplay.Tiles.Rainbow");
const Named<DoubleRainbowTile, Rainbow> namedDoubleRainbowTile("Zoror3.Game.Gameplay.Tiles.DoubleRainbowTile");
