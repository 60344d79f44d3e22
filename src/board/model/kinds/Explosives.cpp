/*
 * Ties the explosives to their name strings. The four concrete kinds name only ExplosiveTile as
 * their parent, whose own entry lists Tile and the goal type.
 */
#include "board/model/kinds/Explosives.h"

#include "kit/Type.h"

const Named<ExplosiveTile, Tile, DestructionBasedGoalObject> namedExplosiveTile(
    "Zoror3.Game.Gameplay.Tiles.ExplosiveTile");
const Named<Rocket, ExplosiveTile> namedRocket("Zoror3.Game.Gameplay.Tiles.Explosives.Rocket");
const Named<Bomb, ExplosiveTile> namedBomb("Zoror3.Game.Gameplay.Tiles.Explosives.Bomb");
const Named<Dynamite, ExplosiveTile> namedDynamite("Zoror3.Game.Gameplay.Tiles.Explosives.Dynamite");
const Named<TNTBarrel, ExplosiveTile> namedTNTBarrel("Zoror3.Game.Gameplay.Tiles.Explosives.TNTBarrel");
