/*
 * Ties the honey tiles to their bases and name strings. Only Honey is listed as a spreading goal;
 * HardenedHoney and Honeycomb are no goals.
 */
#include "board/model/kinds/Honey.h"

#include "kit/Type.h"

const Named<HardenedHoney, Tile> namedHardenedHoney("Zoror3.Game.Gameplay.Tiles.HardenedHoney");
const Named<Honey, Tile, DestructionBasedGoalObject, SpreadingGoalObject> namedHoney(
    "Zoror3.Game.Gameplay.Tiles.Honey");
const Named<Honeycomb, Tile> namedHoneycomb("Zoror3.Game.Gameplay.Tiles.Honeycomb");
const Named<HoneyJar, Tile, DestructionBasedGoalObject> namedHoneyJar("Zoror3.Game.Gameplay.Tiles.HoneyJar");
