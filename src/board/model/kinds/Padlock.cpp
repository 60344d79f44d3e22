/*
 * Ties Padlock to its name string, with Tile as base.
 */
#include "board/model/kinds/Padlock.h"

#include "kit/Type.h"

const Named<Padlock, Tile> named("Zoror3.Game.Gameplay.Tiles.Padlock");
