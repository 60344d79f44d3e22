/*
 * Keeps one pool of views for each class of tile. `CreateFor()` finds the pool by the tile's type,
 * puts a view under the requested parent and gives it a destroy action that leads back to the same
 * pool. When the view is destroyed, that action runs `Release()`, which resets the node before the
 * view can be lent again.
 */
#include "board/view/TilePresenterFactory.h"

#include "board/model/Tile.h"
#include "board/model/factories/TileFactory.h"
#include "board/view/MoldeDatabases.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"

const Named<TilePresenterFactory, Base> named("Zoror3.Presentation.Gameplay.TilePresenterFactory");

void TilePresenterFactory::Setup() {
    TileFactory& tiles = ServiceLocator::Find<TileFactory>();  // makes tiles only to tell PoolFor their class
    PoolFor(tiles.CreateCleanColoredBeadTile(TileColor::Blue)).Reserve(reserveCount);
    PoolFor(tiles.CreateRocketTile()).Reserve(3);
    PoolFor(tiles.CreateBombTile()).Reserve(3);
    PoolFor(tiles.CreateDynamiteTile()).Reserve(2);
    PoolFor(tiles.CreateTNTBarrelTile()).Reserve(1);
}

TilePresenterFactory::Pool& TilePresenterFactory::PoolFor(const Tile& tile) {
    const Type& kind = TypeOf(tile);
    const auto known = pools.find(&kind);
    if (known != pools.end()) return known->second;
    // The pool is made on the first request for its class. Growth of an `unordered_map` leaves
    // references to its elements valid, so the `&pool` that `CreateFor()` captures survives later
    // insertions.
    return pools
        .try_emplace(&kind, ServiceLocator::Find<TileMoldeDatabase>().PresenterMoldeFor(kind), *poolingContainer)
        .first->second;
}

TilePresenter& TilePresenterFactory::CreateFor(Tile& tile, Node& parent) {
    Pool& pool = PoolFor(tile);
    TilePresenter& view = pool.Acquire();
    view.GetNode().SetParent(parent);
    view.SetDestroyAction({*this, [&pool](TilePresenter& returned) { Release(returned, pool); }});
    return view;
}

void TilePresenterFactory::Release(TilePresenter& view, Pool& pool) {
    Node& node = view.GetNode();
    // Motion stops before the resets below, since a tween still running could overwrite them.
    StopMotion(node);
    if (view.GetRig()) view.GetRig()->Rest();
    node.SetPosition({});
    node.SetRotation({});
    node.SetScale(1);
    pool.Release(view);
}

void TilePresenterFactory::Describe(Fields& field) {
    Base::Describe(field);
    field("reserveCount", reserveCount);
    field("poolingContainer", poolingContainer);
}
