/*
 * Ties Garden to Tile and its name string.
 */
#include "board/model/kinds/Garden.h"

#include "kit/Type.h"

const Named<Garden, Tile> named("Zoror3.Game.Gameplay.Tiles.Garden");
