/*
 * Provides the fallbacks for an item used in a role its type does not override: the problem is
 * recorded with the square and the item's id, and building goes on without a floor part or tile.
 */
#include "board/model/config/BaseItemConfig.h"

#include "board/model/building/BoardProblems.h"

void BaseItemConfig::AddToFloor(CellStack&, const BuildingSite& site) const {
    site.problems.Add(site.cellIndex, "Cell Type {} is not supported yet", id);
}

Ptr<Tile> BaseItemConfig::CreateTile(const BuildingSite& site) const {
    site.problems.Add(site.cellIndex, "Tile {} in {} Not Supported", id, site.cellIndex);
    return nullptr;
}
