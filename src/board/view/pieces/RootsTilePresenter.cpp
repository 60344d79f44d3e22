/*
 * Plays the clips with which a piece of root grows, goes away and idles. The clip names are
 * patterns from the piece's data that are filled in from the tile.
 */
#include "board/view/pieces/RootsTilePresenter.h"

#include "board/view/PieceState.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<RootsTilePresenter, TilePresenter> named("Zoror3.Presentation.Gameplay.Tiles.RootsTilePresenter");

void RootsTilePresenter::PlayGrowAnimation(Delegate<> onCompleted) {
    Play(FillIn(GrowAnimation, GetTile()), std::move(onCompleted));
    GoOnIdling();
}

void RootsTilePresenter::PlayDestroyAnimation(Delegate<> onCompleted) {
    Play(FillIn(DestroyAnimation, GetTile()), std::move(onCompleted));
}

void RootsTilePresenter::PlayIdleAnimation() {
    // Without this, whatever the rig still holds would come before the idling.
    GetRig()->Clear();
    GoOnIdling();
}

void RootsTilePresenter::Describe(Fields& field) {
    TilePresenter::Describe(field);
    field("GrowAnimation", GrowAnimation);
    field("DestroyAnimation", DestroyAnimation);
}
