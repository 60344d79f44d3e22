/*
 * Ties the growth cells to their bases and name strings.
 */
#include "board/model/kinds/Growths.h"

#include "kit/Type.h"

const Named<GrassCell, Cell> namedGrassCell("Zoror3.Game.Gameplay.Cells.GrassCell");
const Named<HedgeCell, Cell, DestructionBasedGoalObject> namedHedgeCell("Zoror3.Game.Gameplay.Cells.HedgeCell");
// Lists both goal types, though the class itself names only SpreadingGoalObject.
const Named<IvyRootCell, Cell, DestructionBasedGoalObject, SpreadingGoalObject> namedIvyRootCell(
    "Zoror3.Game.Gameplay.Cells.IvyRootCell");
