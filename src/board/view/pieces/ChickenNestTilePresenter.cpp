#include "board/view/pieces/ChickenNestTilePresenter.h"

void ChickenNestTilePresenter::PlayHitAnimation(Delegate<> onCompleted) {
    if (GetTile().IsDestroyed() || GetTile().CurrentLevel() < 1) return onCompleted();
    PlayHit(false, std::move(onCompleted));
}
