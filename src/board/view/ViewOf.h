#pragma once

#include <concepts>

#include "board/model/CellStack.h"
#include "board/model/Tile.h"
#include "board/model/TileStack.h"
#include "board/view/CellStackPresenter.h"
#include "board/view/TilePresenter.h"
#include "board/view/TileStackPresenter.h"

// The node that shows a square, a stack or a tile. These throw for a piece without a view.
inline Node& ViewOf(const CellStack& cellStack) { return cellStack.GetComponent<CellStackPresenter>()->GetNode(); }
inline Node& ViewOf(const TileStack& tileStack) { return tileStack.GetComponent<TileStackPresenter>()->GetNode(); }
inline Node& ViewOf(const Tile& tile) { return PresenterOf(tile)->GetNode(); }
// The view of a tile, as the class that its kind has.
template <std::derived_from<TilePresenter> View>
View& ViewOf(const Tile& tile) {
    return *As<View>(PresenterOf(tile));
}
