#include "board/view/pieces/CakeTilePresenter.h"

#include <fmt/format.h>

#include "board/model/kinds/ColorCollectors.h"
#include "board/view/PieceDetail.h"
#include "board/view/PieceState.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<CakeTilePresenter, TilePresenter> named("Zoror3.Presentation.Gameplay.Tiles.CakeTilePresenter");

void CakeTilePresenter::InternalSetup() {
    pendingToRemoveCakeSlices.clear();
    removed = As<Cake>(GetTile())->onColorRemoved.Connect(
        *this, [this](TileColor color) { pendingToRemoveCakeSlices.push_back(color); });
}

std::vector<PieceDetail> CakeTilePresenter::Details() const {
    const OrderedSet<TileColor>& colors = As<Cake>(GetTile())->RemainingColors();
    std::vector<PieceDetail> slices;
    for (const TileColor color : colors)
        slices.push_back({.drawing = fmt::format("board/cake-slice-{}-{}", LowerNameOf(color), colors.size()),
                          .angle = -360.f * float(slices.size()) / float(colors.size())});
    return slices;
}

Ptr<Node> CakeTilePresenter::GetPendingToRemoveCakeSlice() {
    if (pendingToRemoveCakeSlices.empty()) return nullptr;
    leavingSlice->SetSprite("board/cake-slice-" + LowerNameOf(pendingToRemoveCakeSlices.front()) + "-3");
    pendingToRemoveCakeSlices.pop_front();
    return leavingSlice->GetNode();
}

void CakeTilePresenter::Describe(Fields& field) {
    TilePresenter::Describe(field);
    field("leavingSlice", leavingSlice);
}
