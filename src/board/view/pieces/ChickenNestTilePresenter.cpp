/*
 * Plays the hit clip only while the nest stands at level 1 or more; otherwise it completes at
 * once, and PlayDestroyingAnimation shows the end later.
 */
#include "board/view/pieces/ChickenNestTilePresenter.h"

#include "kit/Type.h"

const Named<ChickenNestTilePresenter, TilePresenter> named(
    "Zoror3.Presentation.Gameplay.Tiles.ChickenNestTilePresenter");

void ChickenNestTilePresenter::PlayHitAnimation(Delegate<> onCompleted) {
    if (GetTile().IsDestroyed() || GetTile().CurrentLevel() < 1) return onCompleted();
    PlayHit(false, std::move(onCompleted));
}
