/*
 * Builds the floor of a square by pushing cells from the CellFactory onto its CellStack. Each item
 * here normally adds one layer, so the order in which items are applied decides the order of the
 * layers. PrimaryItemConfig chooses among several cells by its primaryType, and for a river it
 * also looks at the square's CellConfig.
 */
#include "board/model/config/FloorItems.h"

#include "board/model/CellStack.h"
#include "board/model/config/BoardConfig.h"
#include "board/model/factories/CellAttachmentFactory.h"
#include "board/model/factories/CellFactory.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<PrimaryItemConfig, BaseItemConfig> namedPrimaryItemConfig("PrimaryItemConfig");
const Named<GrassItemConfig, BaseItemConfig> namedGrassItemConfig("GrassItemConfig");
const Named<HedgeConfig, BaseItemConfig> namedHedgeConfig("HedgeConfig");
const Named<IvyRootConfig, BaseItemConfig> namedIvyRootConfig("IvyRootConfig");
const Named<CatPathCellConfig, BaseItemConfig> namedCatPathCellConfig("CatPathCellConfig");

void PrimaryItemConfig::Describe(Fields& field) { field("primaryType", primaryType); }
void PrimaryItemConfig::AddToFloor(CellStack& cellStack, const BuildingSite& site) const {
    switch (primaryType) {
        case PrimaryItemType::Ground:
            return cellStack.Push(site.cellFactory.CreateGroundCell());
        case PrimaryItemType::Block:
        case PrimaryItemType::Block_Crossable:
            // Both kinds of block share one cell and differ in its flag: Block passes false and
            // Block_Crossable passes true.
            return cellStack.Push(site.cellFactory.CreateEmptyCell(primaryType == PrimaryItemType::Block_Crossable));
        case PrimaryItemType::River:
        case PrimaryItemType::River_Crossable:
            cellStack.Push(site.cellFactory.CreateRiverCell(primaryType == PrimaryItemType::River_Crossable));
            // haveBoat is read for the two river types alone and has no effect on other ground.
            // The pad is an attachment and not a layer, and follows the river cell. An index
            // outside cells makes at() throw std::out_of_range.
            if (site.boardConfig.cells.at(site.cellIndex).haveBoat)
                cellStack.Attach(site.cellAttachmentFactory.CreateLilyPad());
            return;
    }
    // Each case above returns, so this is reached only with a value that the enumeration does not
    // name. The base class then decides what happens.
    BaseItemConfig::AddToFloor(cellStack, site);
}

void GrassItemConfig::Describe(Fields& field) { field("level", level); }
void GrassItemConfig::AddToFloor(CellStack& cellStack, const BuildingSite& site) const {
    cellStack.Push(site.cellFactory.CreateGrassCell(level));
}

void HedgeConfig::Describe(Fields& field) { field("level", level); }
void HedgeConfig::AddToFloor(CellStack& cellStack, const BuildingSite& site) const {
    cellStack.Push(site.cellFactory.CreateHedge(level));
}

void IvyRootConfig::AddToFloor(CellStack& cellStack, const BuildingSite& site) const {
    cellStack.Push(site.cellFactory.CreateIvyRootCell());
}

void CatPathCellConfig::AddToFloor(CellStack& cellStack, const BuildingSite& site) const {
    cellStack.Push(site.cellFactory.CreateCatPathCell());
}
