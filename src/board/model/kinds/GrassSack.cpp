/*
 * Ties GrassSackMainTile to CompositeTile and its name string.
 */
#include "board/model/kinds/GrassSack.h"

#include "kit/Type.h"

const Named<GrassSackMainTile, CompositeTile> named("Zoror3.Game.Gameplay.Tiles.GrassSackMainTile");
