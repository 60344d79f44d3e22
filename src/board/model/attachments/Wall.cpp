/*
 * Defines the constant that ties Wall and its base to a type name.
 */
#include "board/model/attachments/Wall.h"

#include "kit/Type.h"

const Named<Wall, CellAttachment> named("Zoror3.Game.Gameplay.CellAttachments.Wall");
