/*
 * Ties VacuumCleaner to its name string, with Tile as base.
 */
#include "board/model/kinds/VacuumCleaner.h"

#include "kit/Type.h"

const Named<VacuumCleaner, Tile> named("Zoror3.Game.Gameplay.Tiles.VacuumCleaner");
