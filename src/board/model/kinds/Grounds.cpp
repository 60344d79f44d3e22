/*
 * Ties the ground cells to Cell and their name strings. UntouchedCell, the C++ base of three of
 * them, has no entry.
 */
#include "board/model/kinds/Grounds.h"

#include "kit/Type.h"

const Named<EmptyCell, Cell> namedEmptyCell("Zoror3.Game.Gameplay.Cells.EmptyCell");
const Named<GroundCell, Cell> namedGroundCell("Zoror3.Game.Gameplay.Cells.GroundCell");
const Named<RiverCell, Cell> namedRiverCell("Zoror3.Game.Gameplay.Cells.RiverCell");
const Named<CatPathCell, Cell> namedCatPathCell("Zoror3.Game.Gameplay.Cells.CatPathCell");
