/*
 * Ties IceMakerMainTile to CompositeTile and its name string.
 */
#include "board/model/kinds/IceMaker.h"

#include "kit/Type.h"

const Named<IceMakerMainTile, CompositeTile> named("Zoror3.Game.Gameplay.Tiles.IceMakerMainTile");
