#include "board/model/config/AttachmentItems.h"

#include <fmt/format.h>
#include <stdexcept>

#include "board/model/CellStack.h"
#include "board/model/factories/CellAttachmentFactory.h"
#include "kit/ValueType.h"

void MugExitItemConfig::AddToFloor(CellStack& cellStack, const BuildingSite& site) const {
    cellStack.Attach(site.cellAttachmentFactory.CreateLemonadeSink());
}

void Wall_HoriazontalConfig::AddToFloor(CellStack& cellStack, const BuildingSite& site) const {
    cellStack.Attach(site.cellAttachmentFactory.CreateWall(GridPlacement::Left));
}

void Wall_VerticalConfig::AddToFloor(CellStack& cellStack, const BuildingSite& site) const {
    cellStack.Attach(site.cellAttachmentFactory.CreateWall(GridPlacement::Down));
}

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

void LilyPadBudConfig::Describe(Fields& field) { field("initalGrowthLevel", initalGrowthLevel); }
void LilyPadBudConfig::AddToFloor(CellStack& cellStack, const BuildingSite& site) const {
    cellStack.Attach(site.cellAttachmentFactory.CreateLilyPadBud(initalGrowthLevel));
}
