/*
 * Defines one constant for each of seven tile kinds, tying the C++ type to a text name. The types
 * after the first are bases of the kind: Cat, ChickenNest and Louie are not goal objects, so they
 * list Tile alone.
 */
#include "board/model/kinds/Animals.h"

#include "kit/Type.h"

const Named<Cat, Tile> namedCat("Zoror3.Game.Gameplay.Tiles.Cat");
const Named<CatFood, Tile, DestructionBasedGoalObject> namedCatFood("Zoror3.Game.Gameplay.Tiles.CatFood");
const Named<Chick, Tile, DestructionBasedGoalObject> namedChick("Zoror3.Game.Gameplay.Tiles.Chick");
const Named<ChickenNest, Tile> namedChickenNest("Zoror3.Game.Gameplay.Tiles.ChickenNest");
const Named<Louie, Tile> namedLouie("Zoror3.Game.Gameplay.Tiles.Louie");
const Named<Mole, Tile, DestructionBasedGoalObject> namedMole("Zoror3.Game.Gameplay.Tiles.Mole");
const Named<Rabbit, Tile, DestructionBasedGoalObject> namedRabbit("Zoror3.Game.Gameplay.Tiles.Rabbit");
