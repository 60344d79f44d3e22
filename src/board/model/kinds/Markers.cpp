/*
 * Ties the marker types to their name strings; they add no members, so the type is all that tells
 * them apart.
 */
#include "board/model/kinds/Markers.h"

#include "kit/Type.h"

const Named<LadyBugPreventer, CellAttachment> namedLadyBugPreventer(
    "Zoror3.Game.Gameplay.CellAttachments.LadyBugPreventer");
const Named<LemonadeSink, CellAttachment> namedLemonadeSink("Zoror3.Game.Gameplay.CellAttachments.LemonadeSink");
const Named<RainbowPreventer, CellAttachment> namedRainbowPreventer(
    "Zoror3.Game.Gameplay.CellAttachments.RainbowPreventer");
