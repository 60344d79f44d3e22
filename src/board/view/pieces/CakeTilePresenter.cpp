#include "board/view/pieces/CakeTilePresenter.h"

#include "board/model/kinds/ColorCollectors.h"

void CakeTilePresenter::InternalSetup() {
    pendingToRemoveCakeSlices.clear();
    removed = As<Cake>(GetTile())->onColorRemoved.Connect(
        *this, [this](TileColor color) { pendingToRemoveCakeSlices.push_back(color); });
}

TileColor CakeTilePresenter::GetPendingToRemoveCakeSlice() {
    if (pendingToRemoveCakeSlices.empty()) return TileColor::None;
    const TileColor first = pendingToRemoveCakeSlices.front();
    pendingToRemoveCakeSlices.erase(pendingToRemoveCakeSlices.begin());
    return first;
}
