/*
 * Ties the head and body of a root to their name strings.
 */
#include "board/model/kinds/Roots.h"

#include "kit/Type.h"

const Named<Roots, Tile> namedRoots("Zoror3.Game.Gameplay.Tiles.Roots");
const Named<RootsBody, Tile> namedRootsBody("Zoror3.Game.Gameplay.Tiles.RootsBody");
