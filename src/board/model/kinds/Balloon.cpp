/*
 * Ties the two balloon tile types to their text names; only the main tile is a goal object.
 */
#include "board/model/kinds/Balloon.h"

#include "kit/Type.h"

const Named<BalloonMainTile, Tile, DestructionBasedGoalObject> namedBalloonMainTile(
    "Zoror3.Game.Gameplay.Tiles.BalloonMainTile");
const Named<BalloonTiedTile, Tile> namedBalloonTiedTile("Zoror3.Game.Gameplay.Tiles.BalloonTiedTile");
