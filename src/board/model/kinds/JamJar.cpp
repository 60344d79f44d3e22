/*
 * Ties JamJar to its two bases and its name string.
 */
#include "board/model/kinds/JamJar.h"

#include "kit/Type.h"

const Named<JamJar, Tile, DestructionBasedGoalObject> named("Zoror3.Game.Gameplay.Tiles.JamJar");
