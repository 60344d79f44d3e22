/*
 * Ties RockWithGem to its name string, tile base and goal base.
 */
#include "board/model/kinds/RockWithGem.h"

#include "kit/Type.h"

const Named<RockWithGem, CompositeTile, DestructionBasedGoalObject> named("Zoror3.Game.Gameplay.Tiles.RockWithGem");
