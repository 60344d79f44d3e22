/*
 * Ties the hose pieces to Hose and their names. Only the tail is a goal, so a hose counts once.
 */
#include "board/model/kinds/Hose.h"

#include "kit/Type.h"

const Named<Hose, Tile> namedHose("Zoror3.Game.Gameplay.Tiles.Hose");
const Named<HoseBody, Hose> namedHoseBody("Zoror3.Game.Gameplay.Tiles.HoseBody");
const Named<HoseHead, Hose> namedHoseHead("Zoror3.Game.Gameplay.Tiles.HoseHead");
const Named<HoseTail, Hose, DestructionBasedGoalObject> namedHoseTail("Zoror3.Game.Gameplay.Tiles.HoseTail");
