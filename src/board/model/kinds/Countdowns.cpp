/*
 * Ties both countdown tiles to their names; only EightBall is a goal.
 */
#include "board/model/kinds/Countdowns.h"

#include "kit/Type.h"

const Named<EightBall, Tile, DestructionBasedGoalObject> namedEightBall("Zoror3.Game.Gameplay.Tiles.EightBall");
const Named<GasCylinder, Tile> namedGasCylinder("Zoror3.Game.Gameplay.Tiles.GasCylinder");
