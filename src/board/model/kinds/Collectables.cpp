/*
 * Ties the collectable tiles to their bases and name strings. The base lists repeat those in the
 * class declarations, so a change to one needs the same change in the other.
 */
#include "board/model/kinds/Collectables.h"

#include "kit/Type.h"

const Named<Butterfly, Tile, DestructionBasedGoalObject> namedButterfly("Zoror3.Game.Gameplay.Tiles.Butterfly");
const Named<Coconut, Tile, DestructionBasedGoalObject> namedCoconut("Zoror3.Game.Gameplay.Tiles.Coconut");
const Named<CompassTile, Tile, DestructionBasedGoalObject> namedCompassTile("Zoror3.Game.Gameplay.Tiles.CompassTile");
// The one entry here without DestructionBasedGoalObject, just as its class does not derive from
// it.
const Named<ExtraMove, Tile> namedExtraMove("Zoror3.Game.Gameplay.Tiles.ExtraMove");
const Named<LadyBug, Tile, DestructionBasedGoalObject> namedLadyBug("Zoror3.Game.Gameplay.Tiles.LadyBug");
const Named<Lemonade, Tile, DestructionBasedGoalObject> namedLemonade("Zoror3.Game.Gameplay.Tiles.Lemonade");
const Named<Nut, Tile, DestructionBasedGoalObject> namedNut("Zoror3.Game.Gameplay.Tiles.Nut");
const Named<RocketBox, Tile, DestructionBasedGoalObject> namedRocketBox("Zoror3.Game.Gameplay.Tiles.RocketBox");
