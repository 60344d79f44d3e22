/*
 * Draws the slices left on a cake and hands out the removed ones in order. Setup remembers the
 * whole set of colours; the cake's signal queues each colour taken, and
 * GetPendingToRemoveCakeSlice empties that queue one by one.
 */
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
    Cake& cake = *As<Cake>(GetTile());
    removed =
        cake.onColorRemoved.Connect(*this, [this](TileColor color) { pendingToRemoveCakeSlices.push_back(color); });
    slices = cake.RemainingColors();
    Refresh();
}

std::vector<PieceDetail> CakeTilePresenter::Details() const {
    std::vector<PieceDetail> remaining;
    // Walks the remembered set rather than the remaining one, so a taken slice leaves a gap. In a
    // cake of 4, place 2 stays at -180 degrees whichever others are gone.
    for (std::size_t place = 0; place < slices.size(); ++place)
        if (As<Cake>(GetTile())->RemainingColors().contains(slices[place]))
            remaining.push_back(
                {.drawing = fmt::format("board/cake-slice-{}-{}", LowerNameOf(slices[place]), slices.size()),
                 .angle = -360.f * float(place) / float(slices.size())});
    return remaining;
}

// One image serves every call, so copy the returned node before asking for the next slice, which
// changes its sprite.
Ptr<Node> CakeTilePresenter::GetPendingToRemoveCakeSlice() {
    if (pendingToRemoveCakeSlices.empty()) return nullptr;
    // Whatever cake it comes from, it is drawn as a slice of a cake with three.
    leavingSlice->SetSprite("board/cake-slice-" + LowerNameOf(pendingToRemoveCakeSlices.front()) + "-3");
    pendingToRemoveCakeSlices.pop_front();
    return leavingSlice->GetNode();
}

void CakeTilePresenter::Describe(Fields& field) {
    TilePresenter::Describe(field);
    field("leavingSlice", leavingSlice);
}
