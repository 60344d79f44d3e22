/*
 * Registers type names for the composite cell and its slave.
 */
#include "board/model/CompositeCell.h"

#include "kit/Type.h"

const Named<CompositeCell, Cell> namedCompositeCell("Zoror3.Game.Gameplay.Cells.CompositeCell");
const Named<SlaveCell, Cell> namedSlaveCell("Zoror3.Game.Gameplay.Cells.SlaveCell");
