/*
 * Ties both lily pad types to their name strings, with CellAttachment as base.
 */
#include "board/model/kinds/LilyPads.h"

#include "kit/Type.h"

const Named<LilyPad, CellAttachment> namedLilyPad("Zoror3.Game.Gameplay.CellAttachments.LilyPad");
const Named<LilyPadBud, CellAttachment> namedLilyPadBud("Zoror3.Game.Gameplay.CellAttachments.LilyPadBud");
