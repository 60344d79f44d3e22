/*
 * Ties StitchBox to its name string, with Tile as base.
 */
#include "board/model/kinds/StitchBox.h"

#include "kit/Type.h"

const Named<StitchBox, Tile> named("Zoror3.Game.Gameplay.Tiles.StitchBox");
