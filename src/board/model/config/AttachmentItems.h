#pragma once

#include "board/model/Direction.h"
#include "board/model/config/BaseItemConfig.h"

// The items that become fixed extras of a square, except entrances.

struct MugExitItemConfig : BaseItemConfig {
    ItemType GetItemType() const override { return ItemType::MugExitItem; }
    void AddToFloor(CellStack& cellStack, const BuildingSite& site) const override;
};

// Has no effect any more, but old levels may contain it.
struct MugEnterItemConfig : BaseItemConfig {
    ItemType GetItemType() const override { return ItemType::MugEnterItem; }
};

// The exit is the square's portalExitIndex. The portal itself is created when all squares exist.
struct PortalEnterItemConfig : BaseItemConfig {
    ItemType GetItemType() const override { return ItemType::PortalEnterItem; }
    void AddToFloor(CellStack&, const BuildingSite&) const override {}
};

// Only shows the designer where a portal leads.
struct PortalExitItemConfig : BaseItemConfig {
    ItemType GetItemType() const override { return ItemType::PortalExitItem; }
    void AddToFloor(CellStack&, const BuildingSite&) const override {}
};

// In spite of its name, it closes the left edge of its square.
struct Wall_HoriazontalConfig : BaseItemConfig {
    ItemType GetItemType() const override { return ItemType::Wall_HorizontalIem; }
    void AddToFloor(CellStack& cellStack, const BuildingSite& site) const override;
};

// In spite of its name, it closes the bottom edge of its square.
struct Wall_VerticalConfig : BaseItemConfig {
    ItemType GetItemType() const override { return ItemType::Wall_VerticalItem; }
    void AddToFloor(CellStack& cellStack, const BuildingSite& site) const override;
};

// Lies on the bottom or the left edge. For any other placement, GetItemType throws.
struct RopeConfig : BaseItemConfig {
    ItemType GetItemType() const override;
    void Describe(Fields& field) override;
    void AddToFloor(CellStack& cellStack, const BuildingSite& site) const override;

    GridPlacement placement = GridPlacement::None;
    int level = 0;
};

// Keeps rainbows away from its square. This also works if it is listed among the tiles.
struct Forbidden_RainbowItemConfig : BaseItemConfig {
    ItemType GetItemType() const override { return ItemType::Forbidden_Rainbow; }
    void AddToFloor(CellStack& cellStack, const BuildingSite& site) const override;
};

struct LadyBugPreventerItemConfig : BaseItemConfig {
    ItemType GetItemType() const override { return ItemType::LadyBug_Preventer; }
    void AddToFloor(CellStack& cellStack, const BuildingSite& site) const override;
};

struct LilyPadBudConfig : BaseItemConfig {
    ItemType GetItemType() const override { return ItemType::LilyPadBud; }
    void Describe(Fields& field) override;
    void AddToFloor(CellStack& cellStack, const BuildingSite& site) const override;

    int initalGrowthLevel = 0;
};
