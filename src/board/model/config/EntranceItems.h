#pragma once

#include <vector>

#include "board/model/config/BaseItemConfig.h"

class CellAttachment;

// The items through which new tiles enter the board.

// Lets in beads, lemonades if canMugEnter is set, and the special tiles that the level generates by itself.
struct EntranceItemConfig : BaseItemConfig {
    ItemType GetItemType() const override { return ItemType::EntranceItem; }
    void Describe(Fields& field) override;
    void AddToFloor(CellStack& cellStack, const BuildingSite& site) const override;

    bool canMugEnter = false;
};

// An entrance with sources of its own.
class EntranceConfig : public BaseItemConfig {
  public:
    ItemType GetItemType() const override { return ItemType::EntranceItem; }
    void AddToFloor(CellStack& cellStack, const BuildingSite& site) const override;

    virtual std::vector<CellAttachment*> TileSources(CellAttachmentFactory& factory) const = 0;
};

struct ButterflyEntranceConfig : EntranceConfig {
    std::vector<CellAttachment*> TileSources(CellAttachmentFactory& factory) const override;
};
struct EightBallEntranceConfig : EntranceConfig {
    std::vector<CellAttachment*> TileSources(CellAttachmentFactory& factory) const override;
};
struct GasCylinderAndColoredTileEntranceConfig : EntranceConfig {
    std::vector<CellAttachment*> TileSources(CellAttachmentFactory& factory) const override;
};
struct RocketBoxAndColoredBeadEntranceConfig : EntranceConfig {
    std::vector<CellAttachment*> TileSources(CellAttachmentFactory& factory) const override;
};
struct RocketBoxOnlyEntranceConfig : EntranceConfig {
    std::vector<CellAttachment*> TileSources(CellAttachmentFactory& factory) const override;
};

// Has sources for the kinds of tiles that the level lists for this square.
struct TileSourceCreatorConfig : BaseItemConfig {
    ItemType GetItemType() const override { return ItemType::TileSourceCreator; }
    void AddToFloor(CellStack& cellStack, const BuildingSite& site) const override;
};
