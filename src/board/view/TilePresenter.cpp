/*
 * Ties a pooled view to one tile at a time. `Setup()` binds the tile and its stack's view, and
 * `Destroy()` undoes the binding before it hands the view to the destroy action. `PresenterOf()`
 * relies on that binding to tell a current view from a stale one.
 */
#include "board/view/TilePresenter.h"

#include "board/model/CompositeTile.h"
#include "board/view/TileStackPresenter.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<TilePresenter, Base> named("Zoror3.Presentation.Gameplay.Tiles.TilePresenter");

void TilePresenter::Setup(Tile& newTile, TileStackPresenter& newOwner) {
    tile = newTile;
    owner = newOwner;
    if (const auto large = As<CompositeTile>(newTile)) {
        // A tile of 2 by 3 squares gets a node 2 cells wide and 3 high, placed by the middle of
        // that area.
        const IntVector2 squares = large->GetSize().internalSize;
        GetNode().SetPosition(BoardDimensions::MiddleOf(squares));
        GetNode().SetSize(Vector2(float(squares.x), float(squares.y)) * BoardDimensions::CellSize);
    }
    Show(newTile);
    // Runs last, so that overrides find the tile and owner already set.
    InternalSetup();
}

void TilePresenter::MoveTo(TileStackPresenter& newOwner) {
    owner = newOwner;
    GetNode().SetParent(newOwner.Content());
}

void TilePresenter::PlayHitAnimation(Delegate<> onCompleted) { PlayHit(tile->IsDestroyed(), std::move(onCompleted)); }

void TilePresenter::Destroy() {
    Forget();
    // Cleared before the action runs, because the action may pass the view on for reuse.
    tile = nullptr;
    destroyAction(*this);
}

TileStackPresenter& TilePresenter::Owner() const { return *owner; }

void TilePresenter::Describe(Fields& field) {
    PiecePresenter::Describe(field);
    field("asGoal", asGoal);
}

Ptr<TilePresenter> PresenterOf(const Tile& tile) {
    const Ptr<TilePresenter> view = tile.GetComponentFromEnd<TilePresenter>();
    // Finding a component is not enough: a view that was given back shows no tile, or by now
    // another one.
    return view && view->Shows(tile) ? view : nullptr;
}
