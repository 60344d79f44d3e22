/*
 * Defines the constant that ties Rope and its base to a type name.
 */
#include "board/model/attachments/Rope.h"

#include "kit/Type.h"

const Named<Rope, HitableCellAttachment> named("Zoror3.Game.Gameplay.CellAttachments.Rope");
