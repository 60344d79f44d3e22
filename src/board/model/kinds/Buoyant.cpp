/*
 * Ties Buoyant to its two bases and its name string.
 */
#include "board/model/kinds/Buoyant.h"

#include "kit/Type.h"

const Named<Buoyant, Tile, DestructionBasedGoalObject> named("Zoror3.Game.Gameplay.Tiles.Buoyant");
