/*
 * Registers type names for both attachment classes, the hitable one with CellAttachment as its
 * base.
 */
#include "board/model/CellAttachment.h"

#include "kit/Type.h"

const Named<CellAttachment> namedCellAttachment("Zoror3.Game.Gameplay.Core.CellAttachment");
const Named<HitableCellAttachment, CellAttachment> namedHitableCellAttachment(
    "Zoror3.Game.Gameplay.Core.HitableCellAttachment");
