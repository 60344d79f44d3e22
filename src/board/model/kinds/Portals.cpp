/*
 * Ties the two ends of a portal to their name strings, as cell attachments.
 */
#include "board/model/kinds/Portals.h"

#include "kit/Type.h"

const Named<PortalEntrance, CellAttachment> namedPortalEntrance("Zoror3.Game.Gameplay.CellAttachments.PortalEntrance");
const Named<PortalExit, CellAttachment> namedPortalExit("Zoror3.Game.Gameplay.CellAttachments.PortalExit");
