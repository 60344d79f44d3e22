/*
 * Puts the fixed extras of a square in place: each AddToFloor here asks the site's
 * CellAttachmentFactory for one attachment and hands it to the CellStack of the square being
 * built. The configs hold only what was read through Describe, such as a rope's placement and
 * level, and AddToFloor is const, so one config can serve many squares. The Named constants above
 * the methods tie each config type to a string.
 */
#include "board/model/config/AttachmentItems.h"

#include <fmt/format.h>
#include <stdexcept>

#include "board/model/CellStack.h"
#include "board/model/factories/CellAttachmentFactory.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

// The string is written by hand and does not follow from the type name: LilyPadBudConfig has the
// prefix "Zoror3.", MugExitItemConfig has none. Renaming a struct therefore leaves its string as
// it is.
const Named<MugExitItemConfig, BaseItemConfig> namedMugExitItemConfig("MugExitItemConfig");
const Named<MugEnterItemConfig, BaseItemConfig> namedMugEnterItemConfig("MugEnterItemConfig");
const Named<PortalEnterItemConfig, BaseItemConfig> namedPortalEnterItemConfig("PortalEnterItemConfig");
const Named<PortalExitItemConfig, BaseItemConfig> namedPortalExitItemConfig("PortalExitItemConfig");
const Named<Wall_HoriazontalConfig, BaseItemConfig> namedWall_HoriazontalConfig("Wall_HoriazontalConfig");
const Named<Wall_VerticalConfig, BaseItemConfig> namedWall_VerticalConfig("Wall_VerticalConfig");
const Named<RopeConfig, BaseItemConfig> namedRopeConfig("RopeConfig");
const Named<Forbidden_RainbowItemConfig, BaseItemConfig> namedForbidden_RainbowItemConfig(
    "Forbidden_RainbowItemConfig");
const Named<LadyBugPreventerItemConfig, BaseItemConfig> namedLadyBugPreventerItemConfig(
    "Zoror3.LadyBugPreventerItemConfig");
const Named<LilyPadBudConfig, BaseItemConfig> namedLilyPadBudConfig("Zoror3.LilyPadBudConfig");

void MugExitItemConfig::AddToFloor(CellStack& cellStack, const BuildingSite& site) const {
    cellStack.Attach(site.cellAttachmentFactory.CreateLemonadeSink());
}

void Wall_HoriazontalConfig::AddToFloor(CellStack& cellStack, const BuildingSite& site) const {
    cellStack.Attach(site.cellAttachmentFactory.CreateWall(GridPlacement::Left));
}

void Wall_VerticalConfig::AddToFloor(CellStack& cellStack, const BuildingSite& site) const {
    cellStack.Attach(site.cellAttachmentFactory.CreateWall(GridPlacement::Down));
}

// The type follows from the edge on which the rope lies: a rope on the bottom edge runs
// horizontally, one on the left edge vertically. The walls above pair the words the other way
// round, so don't carry one mapping over to the other. A new RopeConfig has the placement None and
// throws here until Describe has filled in Down or Left.
ItemType RopeConfig::GetItemType() const {
    if (placement == GridPlacement::Down) return ItemType::Rope_Horizontal;
    if (placement == GridPlacement::Left) return ItemType::Rope_Vertical;
    throw std::logic_error(fmt::format("Direction {} is not supported", NameOf(placement)));
}
void RopeConfig::Describe(Fields& field) {
    field("placement", placement);
    field("level", level);
}
void RopeConfig::AddToFloor(CellStack& cellStack, const BuildingSite& site) const {
    cellStack.Attach(site.cellAttachmentFactory.CreateRope(placement, level));
}

void Forbidden_RainbowItemConfig::AddToFloor(CellStack& cellStack, const BuildingSite& site) const {
    cellStack.Attach(site.cellAttachmentFactory.CreateRainbowPreventer());
}

void LadyBugPreventerItemConfig::AddToFloor(CellStack& cellStack, const BuildingSite& site) const {
    cellStack.Attach(site.cellAttachmentFactory.CreateLadyBugPreventer());
}

// The key is spelled like the member, "inital" included. Correcting the spelling of the key alone
// would change the name under which the value is looked up.
void LilyPadBudConfig::Describe(Fields& field) { field("initalGrowthLevel", initalGrowthLevel); }
void LilyPadBudConfig::AddToFloor(CellStack& cellStack, const BuildingSite& site) const {
    cellStack.Attach(site.cellAttachmentFactory.CreateLilyPadBud(initalGrowthLevel));
}
