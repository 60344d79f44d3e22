/*
 * Draws a connector towards each tile that a stitch box is joined to. One flag decides whether
 * Details returns connectors or an empty list: setup clears it, HideAllConnectors sets it, and
 * both refresh afterwards so that the change is seen.
 */
#include "board/view/pieces/StitchBoxTilePresenter.h"

#include "board/model/kinds/StitchBox.h"
#include "board/view/BoardDimensions.h"
#include "board/view/PieceDetail.h"
#include "board/view/PieceState.h"
#include "kit/Type.h"

const Named<StitchBoxTilePresenter, TilePresenter> named("Zoror3.Presentation.Gameplay.Tiles.StitchBoxTilePresenter");

void StitchBoxTilePresenter::InternalSetup() {
    hidesConnectors = false;
    Refresh();
}

std::vector<PieceDetail> StitchBoxTilePresenter::Details() const {
    std::vector<PieceDetail> connectors;
    if (hidesConnectors) return connectors;
    const StitchBox& box = *As<StitchBox>(GetTile());
    for (const auto& [tile, direction] : box.connectedTiles) {
        const IntVector2 offset = OffsetOf(direction);
        // The board's y runs against the view's, hence the minus. An offset of (1, 0) gives a
        // place half a cell to the right at angle 0; (0, 1) gives half a cell down at angle 90.
        connectors.push_back({.drawing = "board/stitch-box-" + LowerNameOf(box.GetColor()) + "-connector",
                              .place = Vector2(float(offset.x), float(-offset.y)) * (BoardDimensions::CellSize / 2),
                              .angle = offset.x == 0 ? 90.f : 0.f});
    }
    return connectors;
}

void StitchBoxTilePresenter::HideAllConnectors() {
    hidesConnectors = true;
    Refresh();
}

// The last hit is not shown here: all boxes that are sewn together disappear one after the other.
void StitchBoxTilePresenter::PlayHitAnimation(Delegate<> onCompleted) {
    if (GetTile().CurrentLevel() < 1) return onCompleted();
    TilePresenter::PlayHitAnimation(std::move(onCompleted));
}
