/*
 * Ties TableClothMainTile to its name string, with CompositeTile as base.
 */
#include "board/model/kinds/TableCloth.h"

#include "kit/Type.h"

const Named<TableClothMainTile, CompositeTile> named("Zoror3.Game.Gameplay.Tiles.TableClothMainTile");
