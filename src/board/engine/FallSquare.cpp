#include "board/engine/FallSquare.h"

#include <algorithm>

#include "board/engine/QueryUtilities.h"
#include "board/model/components/PhysicalProperties.h"
#include "board/model/kinds/Portals.h"
#include "board/model/kinds/TileSources.h"

namespace {

bool DoAllTilesLetFallThrough(const TileStack& tileStack) {
    return std::ranges::all_of(tileStack.Stack(), [](const Tile& tile) {
        const Ptr<TilePhysicalProperties> properties = tile.componentCache.tilePhysicalProperties;
        return !properties || properties->allowTileFallThrough;
    });
}

}  // namespace

FallSquare::FallSquare(CellStack& cellStack)
    : cellStack(cellStack),
      hasTileSource(cellStack.HasAttachment<TileSource>()),
      isPortalExit(cellStack.HasAttachment<PortalExit>()) {}

bool FallSquare::IsCrossable() const {
    const Cell& cell = cellStack.Top();
    return cell.CanContainTile() || cell.GetComponent<CellPhysicalProperties>()->allowTileFallThrough;
}

bool FallSquare::HasBlockingTile() const {
    return QueryUtilities::HasAnyTile(cellStack) &&
           !QueryUtilities::TopTile(cellStack).componentCache.tilePhysicalProperties->isAffectedByGravity;
}

bool FallSquare::CanTileFallThrough() const {
    return (!HasTileStack() || DoAllTilesLetFallThrough(*cellStack.CurrentTileStack())) && closedFeederCount == 0 &&
           QueryUtilities::IsFree(cellStack) && IsCrossable();
}

bool FallSquare::IsValidForMoving() const {
    return !HasTileStack() && QueryUtilities::IsFree(cellStack) && cellStack.Top().CanContainTile();
}
