/*
 * Declares floor items, each with a fixed ItemType that IsCellLayer accepts and an AddToFloor that
 * adds its layer to the square. Those with a setting also override Describe to name it. The type
 * alone does not tell grounds apart, because a river and a block are both PrimaryItem.
 */
#pragma once

#include "board/model/config/BaseItemConfig.h"

// The items that become layers of a square's floor.

enum class PrimaryItemType { Ground = 0, Block = 1, River = 2, River_Crossable = 3, Block_Crossable = 4 };

// The ground of a square. Every square has one, and artifacts and mushrooms lie right above it.
struct PrimaryItemConfig : BaseItemConfig {
    ItemType GetItemType() const override { return ItemType::PrimaryItem; }
    void Describe(Fields& field) override;
    void AddToFloor(CellStack& cellStack, const BuildingSite& site) const override;

    // Selects the cell that AddToFloor creates. Since the item type stays the same, the editor
    // replaces one ground with another instead of stacking them.
    PrimaryItemType primaryType = PrimaryItemType::Ground;
};

struct GrassItemConfig : BaseItemConfig {
    ItemType GetItemType() const override { return ItemType::GrassItem; }
    void Describe(Fields& field) override;
    void AddToFloor(CellStack& cellStack, const BuildingSite& site) const override;

    // New grass starts at level 1, whereas a new hedge starts at 0.
    int level = 1;
};

struct HedgeConfig : BaseItemConfig {
    ItemType GetItemType() const override { return ItemType::Hedge; }
    void Describe(Fields& field) override;
    void AddToFloor(CellStack& cellStack, const BuildingSite& site) const override;

    int level = 0;
};

// It has no settings, so all ivy root items build the same cell.
struct IvyRootConfig : BaseItemConfig {
    ItemType GetItemType() const override { return ItemType::IvyRoot; }
    void AddToFloor(CellStack& cellStack, const BuildingSite& site) const override;
};

struct CatPathCellConfig : BaseItemConfig {
    ItemType GetItemType() const override { return ItemType::CatPathCell; }
    void AddToFloor(CellStack& cellStack, const BuildingSite& site) const override;
};
