#include "board/model/config/BaseItemConfig.h"

#include "board/model/building/BoardLog.h"

void BaseItemConfig::AddToFloor(CellStack&, const BuildingSite&) const {
    LogBoardError("Cell Type {} is not supported yet", id);
}

Ptr<Tile> BaseItemConfig::CreateTile(const BuildingSite& site) const {
    LogBoardError("Tile {} in {} Not Supported", id, site.cellIndex);
    return nullptr;
}
